/*
 * Makes names at run time: one function fills a pattern, the other stores each distinct text once
 * per game, behind a lock.
 */
#include "engine/object/Name.h"

#include <unordered_set>

#include "engine/object/Game.h"

namespace {

struct KeptNames {
    std::mutex lock;  // the network worker makes names, too
    std::unordered_set<std::string> all;
};

}  // namespace

std::string_view naming::keep(std::string text) {
    KeptNames& kept = Game::current().part<KeptNames>();
    const std::scoped_lock hold(kept.lock);
    // The set's elements never move when it grows, so views handed out earlier stay valid.
    return *kept.all.insert(std::move(text)).first;
}

std::string naming::fill(std::string_view pattern, std::initializer_list<std::string> parts) {
    std::string text;
    for (const std::string& part : parts) {
        // For "run{1-4}" and "3" this appends "run" and "3"; then the pattern is cut past the
        // closing brace.
        text.append(pattern.substr(0, pattern.find('{'))).append(part);
        pattern.remove_prefix(std::min(pattern.find('}'), pattern.size() - 1) + 1);
    }
    return text.append(pattern);
}
