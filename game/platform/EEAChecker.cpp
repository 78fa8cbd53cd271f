/*
 * Asks a web service whether consent rules apply to the player, blocking the caller until the
 * reply is there, and keeps the result in `Answer` for later calls. A failed request is remembered
 * like any other answer.
 */
#include "game/platform/EEAChecker.h"

#include "engine/base/Parse.h"
#include "engine/net/HttpLoop.h"
#include "game/core/Settings.h"

namespace {
struct Answer : Shared<Answer> {
    std::optional<bool> m_isGDPRApplicable;
};

HttpLoop::Reply fetch(const std::string& url) {
    HttpLoop loop;
    std::optional<HttpLoop::Reply> reply;
    loop.run();
    loop.send({.url = url}, [&](HttpLoop::Reply came) { reply = std::move(came); });
    // The callback writes to a local variable, so this must not return before the reply has come.
    for (loop.pump(); !reply; loop.pump()) loop.rest(std::chrono::seconds(1));
    return std::move(*reply);
}

bool ask() {
    constexpr std::string_view key = "is_request_in_eea_or_unknown\":";
    const HttpLoop::Reply reply = fetch(Settings::shared().text("consent query"));
    if (!reply.ok) Game::current().log().error("nobody says whether the player is in the EEA: " + reply.error);
    const auto found = reply.ok ? reply.body.find(key) : std::string::npos;
    // Only an explicit `false` after the key gives false.
    return found == std::string::npos ||
           !trimmed(std::string_view(reply.body).substr(found + key.size())).starts_with("false");
}
}  // namespace

bool EEAChecker::IsGDPRApplicable() {
    std::optional<bool>& answer = Answer::shared().m_isGDPRApplicable;
    if (!answer) answer = ask();
    return *answer;
}
