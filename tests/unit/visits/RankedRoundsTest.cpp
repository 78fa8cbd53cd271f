/*
 * Drives the ranked mode with random taps and faults and compares the game with the server's
 * account after each round. A round runs play(), which mixes taps, faults and steps, then
 * untilHome(), then takes back the faults and syncs before anything is compared. Every random
 * choice comes from one generator, so a seed repeats the same sequence of throws, while did
 * records what was done for the failure message. The visit can be replaced in the middle of a
 * round, when the game is killed, while the player and the server live on.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/base/Parse.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/InRoom.h"

namespace {

/// Ranked rounds of a player who taps at random, while the server fails, the link breaks and the game is killed now and
/// then. Taps alone must lead each round back to the lobby, where the player must have what the server has. By default
/// only a few rounds are played. For more:
///     VANTRA_ROUNDS=100 VANTRA_SEED=2 build/play/tests/test-visits --gtest_filter=RankedRounds*
class RankedRoundsTest : public testing::Test {
protected:
    // Text that is no number becomes 0 by atoi, which as a number of rounds means that none is
    // played.
    static int wanted(const char* name, int usual) {
        const char* value = std::getenv(name);
        return value ? std::atoi(value) : usual;
    }
    // Yields 0 to sides - 1. There must be at least one side, so callers with a list have to rule
    // out an empty one first.
    int roll(int sides) { return std::uniform_int_distribution(0, sides - 1)(dice_); }

    // Also called after the server has begun anew, so that the rounds after it run with the same
    // settings.
    void beQuick() {
        server_.setRooms(
            {{"finds_mates", 1}, {"finds_rivals", 1}, {"counts_down", 3}, {"spread", 9}, {"open_time", 6}});
    }
    void open() {
        // The old game ends before the next one starts for the same player, so this serves both as
        // the first start and as the new start after a kill.
        visit_.reset();
        visit_.emplace(player_, &server_);
        profile().setNickName("Bo");
        EXPECT_TRUE(visit_->untilSynced());
    }
    static bool isHome() {
        // The lobby on top is not enough, as a search may still be running behind it.
        return UIManager::GetStackTopUIType() == UI_Start && !BattleStartNet::Instance()->isSeeking();
    }
    /// Taps a random button that can be reached on the screens of the ranked mode.
    void tapAbout() {
        std::vector<std::string> buttons;
        for (const Seen& seen : seenWidgets())
            if (seen.kind == "button" && aimAt(*seen.object).fault.empty()) buttons.push_back(seen.object->path());
        // Nothing is tapped in the lobby, or the random taps would wander off into other parts of
        // the game. The check for an empty list also protects roll().
        if (buttons.empty() || UIManager::GetStackTopUIType() == UI_Start) return;
        const std::string& button = buttons[static_cast<std::size_t>(roll(static_cast<int>(buttons.size())))];
        did += button + "\n";
        finger::tap(visit_->game, button);
    }
    void fail() {
        constexpr std::array kinds{"missing", "dropped", "cut", "refused", "late", "half", "500", "doubled"};
        constexpr std::array requests{90, 91, 92, 93, 94, 95, 40, 61};
        const int request = requests[static_cast<std::size_t>(roll(std::size(requests)))];
        const char* kind = kinds[static_cast<std::size_t>(roll(std::size(kinds)))];
        did += std::to_string(request) + " " + kind + "\n";
        // The fault strikes one or two times, and its last value lies between 100 and 999.
        server_.fault(request, kind, 1 + roll(2), 100 + roll(900));
    }
    void breakSomething() {
        // Of twelve throws five have a special break, and the other seven spoil a single request.
        switch (roll(12)) {
            case 0: did += "the link breaks\n"; return void(server_.fault("frame", "last"));
            case 1: did += "the socket is refused\n"; return void(server_.fault("socket", "refuse"));
            case 2:
                did += "the server begins anew\n";
                server_.vanish();
                server_.comeBack();
                return beQuick();
            case 3: did += "the game is killed\n"; return open();
            case 4:
                // Takes the remaining time from every open room, so a match may end at any moment.
                for (const auto& room : server_.rooms()) server_.setRoom({{"room", room["number"]}, {"open_time", 0}});
                return;
            default: return fail();
        }
    }
    void play() {
        finger::tap(visit_->game, "online/ranked");
        // Forty turns of 0 to 59 steps make about 1180 steps, with something breaking in about
        // every sixth turn.
        for (int i = 0; i < 40; ++i) {
            if (roll(6) == 0) breakSomething();
            if (roll(2) == 0) tapAbout();
            // A player who has come home early starts again now and then, so one round may hold
            // several searches or matches.
            if (isHome() && roll(4) == 0) finger::tap(visit_->game, "online/ranked");
            for (int steps = roll(60); steps > 0; --steps) step();
        }
    }
    void step() {
        visit_->game.step();
        // Game and server exchange their messages in real time, so the pause gives these a chance
        // to arrive between the turns.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        server_.takeTurn();
    }
    /// Taps what a player would who wants to get out.
    bool untilHome() {
        // The order matters: the first button that can be hit ends the pass, and the others wait
        // for the next one.
        constexpr std::array ways{"Confirm_button", "frame/home",    "card/close",  "right/buttons/cancel",
                                  "corner/close",   "buttons/again", "next/button", "reward/close",
                                  "box/button",     "frame/close"};
        // A match that is still running has no button for this list, so its time is taken away and
        // it ends by itself.
        for (const auto& room : server_.rooms()) server_.setRoom({{"room", room["number"]}, {"open_time", 0}});
        return visit_->until([&] {
            if (isHome()) return true;
            for (const char* way : ways)
                if (finger::tap(visit_->game, way).empty()) break;
            // Gives the tapped screen time to react before the next button is tried.
            for (int i = 0; i < 20; ++i) step();
            return false;
        });
    }
    GameServer::Json account() { return server_.account(profile().UserId())["profile"]; }

    const LearntPlayer player_;
    GameServer server_;
    // Declared after the player and the server that it refers to, so it is destroyed before them.
    std::optional<Visit> visit_;
    std::mt19937 dice_{static_cast<unsigned>(wanted("VANTRA_SEED", 1))};
    std::string did;
};

TEST_F(RankedRoundsTest, EachRoundEndsInTheLobbyWithWhatTheServerHas) {
    beQuick();
    open();
    const int rounds = wanted("VANTRA_ROUNDS", 3);
    for (int round = 1; round <= rounds; ++round) {
        did.clear();
        // About every fourth round begins with the end of a season, whose reward then has to
        // arrive as well.
        if (roll(4) == 0)
            server_.setAccount(Player::deviceId(),
                               {{"profile", {{"canReceiveSeasonReward", 1}, {"qualifyingScore", 2700}}}});
        play();
        ASSERT_TRUE(untilHome()) << "round " << round << " ends at " << UIManager::GetStackTopUIType() << " after\n"
                                 << did;
        // A count of 0 takes back what is left of a fault. The list must name the same requests as
        // fail(), or a late fault would disturb the comparison.
        for (const int request : {90, 91, 92, 93, 94, 95, 40, 61}) server_.fault(request, "cut", 0);
        server_.fault("socket", "refuse", 0);
        server_.fault("frame", "last", 0);
        // The first syncs may still meet the results of earlier faults, so up to three are tried.
        for (int tries = 0; tries < 3 && visit_->sync() != AccountSync::synced; ++tries)
            EXPECT_TRUE(visit_->untilAnswered());
        AccountSync::Instance()->syncUserData();
        EXPECT_TRUE(visit_->untilSynced());
        EXPECT_TRUE(visit_->untilAnswered());
        // Read after the last sync, when the game has had its chance to learn the final state.
        const auto there = account();
        EXPECT_EQ(profile().CoinNum(), there["gamedata"]["coin"]) << "round " << round << ", after\n" << did;
        EXPECT_EQ(profile().DiamondNum(), there["gamedata"]["diamond"]) << "round " << round << ", after\n" << did;
        EXPECT_EQ(QualifyingDataManager::Instance()->QualifyingScore(), there["qualifyingScore"])
            << "round " << round << ", after\n"
            << did;
        // The heroes come as one text separated by commas. Each must be a number and unlocked in
        // the game too.
        for (const std::string_view hero : split(there["gamedata"]["skinList"].get_ref<const std::string&>(), ',')) {
            int id = 0;
            EXPECT_TRUE(parse(hero, id) && profile().getIsUnlockSkinId(id)) << hero;
        }
        // A later round would start from the wrong state and only repeat the failure.
        if (HasFailure()) break;
    }
}

}  // namespace
