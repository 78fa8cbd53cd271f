/*
 * Passes log lines to numbered listeners, and faults to a separate, global route that needs no
 * Log. A fault goes to the innermost FaultCatcher first, then, unless that one is alone, to
 * standard error and the current FaultFile. Each route has its own lock.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <ctime>
#include <fstream>
#include <iomanip>
#include <utility>

void Log::write(Level level, std::string_view line) {
    std::scoped_lock hold(lock_);
    if (!on_ && level != Level::error) return;
    const auto now = listeners_;  // a copy, since a listener may remove others
    // The lock is recursive, so a listener may log or call forget itself. One that was removed
    // meanwhile is skipped; one that was added gets the next line.
    for (const auto& [id, listener] : now)
        if (listeners_.contains(id)) listener(level, line);
}

void Log::turnOn(bool on) {
    std::scoped_lock hold(lock_);
    on_ = on;
}

int Log::listen(Listener listener) {
    std::scoped_lock hold(lock_);
    listeners_[next_] = std::move(listener);
    return next_++;
}

void Log::forget(int listener) {
    std::scoped_lock hold(lock_);
    listeners_.erase(listener);
}

static std::mutex faultLock;
static FaultCatcher* catcher = nullptr;
static const FaultFile* keeper = nullptr;

void fault(std::string_view line) {
    std::scoped_lock hold(faultLock);
    if (catcher) catcher->lines_.append(line).append("\n");
    if (catcher && catcher->alone_) return;
    std::fprintf(stderr, "vantra: %.*s\n", static_cast<int>(line.size()), line.data());
    if (!keeper) return;
    const std::time_t now = std::time(nullptr);
    std::ofstream(keeper->file_, std::ios::app) << std::put_time(std::localtime(&now), "%F %R : ") << line << "\n";
}

FaultFile::FaultFile(std::filesystem::path file) : file_(std::move(file)) {
    std::scoped_lock hold(faultLock);
    keeper = this;
}

FaultFile::~FaultFile() {
    std::scoped_lock hold(faultLock);
    // A newer FaultFile may have taken over, and must stay in place.
    if (keeper == this) keeper = nullptr;
}

FaultCatcher::FaultCatcher(bool alone) : alone_(alone) {
    std::scoped_lock hold(faultLock);
    // Catchers nest, so they must be destroyed in the reverse order of their creation.
    outer_ = std::exchange(catcher, this);
}

FaultCatcher::~FaultCatcher() {
    std::scoped_lock hold(faultLock);
    catcher = outer_;
}

std::string FaultCatcher::all() const {
    std::scoped_lock hold(faultLock);
    return lines_;
}
