/*
 * Checks a running game through what a player does and sees, and notes what is wrong instead of
 * stopping. A match is begun, its hero, bots and food are tried, and then it is ended and its
 * score followed through the result into the lobby. Sights gather in `now` and are compared with
 * `usual`. Scores and purse are also held against what the visitor and the server know.
 */
#include "tests/interplay/Inspection.h"

#include <fmt/format.h>

#include "engine/device/AudioSource.h"
#include "engine/device/Sticks.h"
#include "engine/object/World.h"
#include "engine/space/Collider.h"
#include "game/arena/AgeManager.h"
#include "game/arena/GuideManager.h"
#include "game/core/GameValues.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/hero/Shot.h"
#include "game/match/Tutorial.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"

void Inspection::compareScores() {
    // Nothing is compared for a newcomer or while another panel lies on top of the lobby.
    if (one_.isNewcomer || UIManager::GetStackTopUIType() != UI_Start) return;
    const int last = Visitor::numberOn("scores/currentScore"), best = Visitor::numberOn("scores/bestScore");
    if (!one_.knowsScore(last)) one_.note("the lobby shows a last score that nobody has seen");
    if (best < Visitor::bestScore) one_.note("the lobby has lost the best score");
}

// A match

void Inspection::playMatch() {
    // `beginMatch` has already noted why it failed.
    if (!beginMatch()) return;
    GuideManager::Instance()->wudi = true;  // nobody disturbs the look around
    one_.pass(0.5);
    // Taken before the hero is tried, so that the time this takes is also the time in which the
    // bots must have walked.
    const Places before = rivals();
    tryHero();
    tryRivals(before);
    tryFood();
    if (const Places alive = rivals(); !alive.empty()) {
        // The Ref turns false when the bot is gone, which is what the wait below looks for; a
        // plain pointer could not tell.
        const Ref<PlayerEvent> rival = alive.front().first;
        rival->playFellGround();
        if (!one_.until([&] { return !rival; }, 5)) one_.note("a fallen bot stays");
    }
    lookAtMatch();
    GuideManager::Instance()->wudi = false;
    endMatch();
}

/// Lessons come before the first match, which is a guided one.
bool Inspection::beginMatch() {
    constexpr int mostLessons = 3;
    // An empty text from `tap` means success. Otherwise `leave` is called and the comma makes the
    // answer false, so `until` tries again.
    const auto isOpen = [this] { return one_.tap("matches/offline").empty() || (one_.leave(), false); };
    const auto fail = [this](const char* what) { return one_.note(what), false; };
    for (int matches = 0; matches < mostLessons; ++matches) {
        if (!one_.until(isOpen)) return fail("there is no way into a match");  // a panel may open just now
        one_.until([] { return PlayerEvent::own() != nullptr; }, 3);
        // The only way out of the loop that leaves a match running; lessons are learnt and then
        // left through `goHome`.
        if (!Tutorial::now() && GuideManager::Instance()->guideStep == None) break;
        one_.learn();
        if (GuideManager::Instance()->guideStep == StepThird) one_.press("SkillOffer/skill1");
        one_.pass(1);
        one_.goHome();
    }
    if (Tutorial::now()) one_.note("the lessons are still alive in a later match");
    if (GuideManager::Instance()->guideStep != None) one_.note("a later match is still a guided one");
    return Whereabouts::now().isAtHome() || fail("no match against bots begins");
}

// Pairs each living bot with its place at this moment, so a later look can measure how far it has
// come.
Inspection::Places Inspection::rivals() {
    Places all;
    for (PlayerEvent* hero : one_.game().world().findAll<PlayerEvent>())
        if (hero->playerType == eAI && !hero->getIsDead()) all.emplace_back(*hero, hero->transform().position());
    return all;
}

void Inspection::tryHero() {
    Sticks& sticks = one_.game().part<Sticks>();
    const Ref<PlayerEvent> own = *PlayerEvent::own();
    const vec3 from = own->transform().position();
    float walked = 0;
    // The greatest distance from the start counts, not the last: walking right and then left may
    // end where it began, and one way may be blocked.
    for (const vec2 way : {vec2(1, 0), {-1, 0}, {0, 1}}) {
        sticks.lean(Sticks::move, way);
        one_.pass(0.4);
        // The hero may be gone after any of these waits.
        if (own) walked = std::max(walked, distance(from, own->transform().position()));
    }
    if (walked < 0.3f) one_.note("the hero does not walk");
    sticks.letGo(Sticks::move);
    sticks.lean(Sticks::aim, {1, 0});
    one_.pass(0.3);
    sticks.letGo(Sticks::aim);
    // Bots shoot too, so only a shot owned by this hero counts.
    const auto hasShot = [&] {
        return std::ranges::any_of(one_.game().world().findAll<Shot>(),
                                   [&](const Shot* shot) { return shot->owner == own; });
    };
    if (!one_.until(hasShot, 2)) one_.note("the hero does not shoot");
}

void Inspection::tryRivals(const Places& before) {
    // A bot that is gone by now does not count as walking. One that is more than 0.3 from its
    // earlier place is enough.
    const auto hasWalked = [](const auto& rival) {
        return rival.first && distance(rival.second, rival.first->transform().position()) > 0.3f;
    };
    if (before.size() < 4) one_.note("there are only " + std::to_string(before.size()) + " bots");
    if (std::ranges::none_of(before, hasWalked)) one_.note("no bot walks");
}

void Inspection::tryFood() {
    const LevelManager& level = *LevelManager::Instance();
    const Ref<PlayerEvent> own(PlayerEvent::own());
    // A copy, while `level` is a reference, so the comparisons below see the running count move
    // away from it.
    const int score = level.totalCount;
    // One piece may fail to count, so up to five are tried, each for at most a second.
    for (int meals = 0; meals < 5 && own && level.totalCount == score; ++meals) {
        const auto& pieces = GameValues::Instance()->ExpObjects->children();
        // Pieces whose collider is off are passed over, as the hero could not touch them.
        const auto food = std::ranges::find_if(pieces, [](Object* one) { return one->get<Collider>()->isEnabled(); });
        if (food == pieces.end()) break;
        const vec3 at = (*food)->transform().position();
        // Only x and z come from the food; the hero keeps the height for players.
        own->transform().setPosition({at.x, PlayerEvent::playerY, at.z});
        one_.until([&] { return level.totalCount > score; }, 1);
    }
    if (level.totalCount <= score) one_.note("food brings no score");
}

void Inspection::lookAtMatch() {
    const PlayerEvent* own = PlayerEvent::own();
    const UIType front = UIManager::GetStackTopUIType();
    if (front != UI_Null) one_.note(Visitor::nameOf(front) + " is open in a match");
    // The circumstances go in as one sight before the comparison, so an unusual mode, arena, hero
    // or music is noted like an unexpected object.
    now.match.insert(fmt::format("mode {}, arena {}, hero {}, music {}", ModeRules::now().name,
                                 static_cast<int>(AgeManager::Instance()->arenaType), own ? own->skinId : 0,
                                 std::string_view(GameValues::Instance()->music->clip)));
    lookAround(now.match, usual.match);
}

/// The hero falls, and the result and the lobby must show its score.
void Inspection::endMatch() {
    if (PlayerEvent* own = PlayerEvent::own()) own->playFellGround();
    // Panels that cover the match are left one by one, with a little game time between the tries,
    // until the result is there.
    const auto hasResult = [this] {
        if (UIManager::GetUI(UI_GameOver)) return true;
        if (UIManager::GetStackTopUIType() != UI_Null) one_.leave();
        one_.pass(0.3);
        return false;
    };
    const bool isTold = one_.until(hasResult, 30);
    const int final = profile().getFinalScore();
    one_.pass(3);  // until it has counted up
    const int shown = Visitor::numberOn("card/finalscore");
    if (!isTold)
        one_.note("the match has no result");
    else if (shown != final || final < LevelManager::Instance()->totalCount)
        one_.note("the result shows " + std::to_string(shown) + " instead of " + std::to_string(final));
    one_.goHome();
    now.lobby.insert("music " + std::string(std::string_view(GameValues::Instance()->music->clip)));
    lookAround(now.lobby, usual.lobby);
    if (Visitor::numberOn("scores/currentScore") != final)
        one_.note("the lobby shows another last score than the result");
    if (Visitor::numberOn("scores/bestScore") < final) one_.note("the lobby shows a best score below the last one");
}

/// What the lobby and heroes show depends on too much.
void Inspection::lookAround(std::set<std::string>& here, const std::set<std::string>& usually) {
    constexpr double longestToast = 5;  // a late answer may have brought it
    one_.until([] { return GameValues::Instance()->UITipsPanel->children().empty(); }, longestToast);
    for (const Seen& seen : seenWidgets())
        if (const std::string path = seen.object->path();
            !path.starts_with("UI/LoginPanel") && !path.starts_with("UI/HpSlider"))
            here.insert(path);
    // With nothing usual to compare with, the call only collects. Otherwise only additional sights
    // are noted, not missing ones.
    if (usually.empty()) return;
    for (const std::string& sight : here)
        if (!usually.contains(sight)) one_.note("in sight: " + sight);
}

// What is left in the end

void Inspection::comparePurse() {
    const auto isAnswered = [] { return ProtocolDataManage::shared().GetAllOnlySendCount() == 0; };
    // Without a connection there is no server to agree with, so only the lower bound at the end is
    // checked.
    if (!one_.isCutOff) {
        int result = 0;
        // Requests still under way could change the purse, so they are waited for before the sync
        // and again after it.
        one_.until(isAnswered);
        const auto sync = [&] {
            result = 0;
            AccountSync::Instance()->checkAccountSync([&](int how) { result = how; });
        };
        const auto isSynced = [&] {
            // Zero means no answer yet. Only an answer other than `synced` starts another sync, so
            // repeated calls while waiting do not pile up requests.
            if (result != 0 && result != AccountSync::synced) sync();
            return result == AccountSync::synced;
        };
        constexpr double longest = 70;  // an unanswered purchase holds each sync up for a minute
        sync();
        if (!one_.until(isSynced, longest)) one_.note("the account cannot be synced");
        one_.until(isAnswered);
        const Visitor::Json there = one_.server.account(profile().UserId())["profile"]["gamedata"];
        if (there["coin"] != profile().CoinNum() || there["diamond"] != profile().DiamondNum())
            one_.note("the purse is not the server's");
    }
    // Holds for a cut-off player too: neither coins nor diamonds may fall below the fewest that
    // the visitor allows for.
    if (profile().CoinNum() < one_.fewest.coins || profile().DiamondNum() < one_.fewest.diamonds)
        one_.note("money is lost");
}

// Counts what remains once the map is cleared, so that its obstacles do not blur a comparison of
// counts. The step in between lets the destroyed objects go first.
std::size_t Inspection::objects() {
    GameValues::Instance()->ObstacleObjects->destroyChildren();  // the map lies there until the next match
    one_.pass(Game::stepTime);
    return one_.game().world().objectCount();
}
