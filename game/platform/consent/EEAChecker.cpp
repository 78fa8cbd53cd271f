/*
 * Searches the reply to a web query for a flag and keeps the result in a shared optional, so later
 * calls return it without asking again, even when it came from a failed request.
 */
#include "game/platform/consent/EEAChecker.h"

#include <optional>

#include "engine/base/Parse.h"
#include "engine/net/Get.h"
#include "game/core/Settings.h"

namespace {
struct Answer : Shared<Answer> {
    std::optional<bool> m_isGDPRApplicable;
};

bool ask() {
    constexpr std::string_view key = "is_request_in_eea_or_unknown\":";
    Get query(Settings::shared().text("consent query"));
    const HttpLoop::Reply& reply = query.reply();
    if (!reply.ok) {
        Game::current().log().error("nobody says whether the player is in the EEA: " + reply.error);
        return true;
    }
    const auto found = reply.body.find(key);
    // A body without the key counts as true, and so does a value that does not start with "false".
    return found == std::string::npos ||
           !trimmed(std::string_view(reply.body).substr(found + key.size())).starts_with("false");
}
}  // namespace

bool EEAChecker::IsGDPRApplicable() {
    std::optional<bool>& answer = Answer::shared().m_isGDPRApplicable;
    if (!answer) answer = ask();
    return *answer;
}
