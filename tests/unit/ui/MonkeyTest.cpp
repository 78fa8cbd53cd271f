/*
 * Plays the game with random input and checks after each action that it has not broken. Monkey
 * picks from the widgets that can be reached and adds turns of the phone, interruptions, changes
 * of language and the back key; Online adds failing requests and entries into random modes. After
 * every act the test collects caught faults and asks trouble() whether a panel is open twice or
 * the player is stuck. Online runs end by comparing the money of the server with that of the
 * profile. All choices come from one seeded generator, so the seed and the last actions describe a
 * failure.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/device/Keys.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Touches.h"
#include "game/core/GameValues.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A child with the phone: presses whatever it can reach, with one finger or two, and the back key.
class Monkey {
public:
    Monkey(Game& game, unsigned seed) : game_(game), dice_(seed) {}

    // Gives 0 to sides - 1. There must be at least one side, as 0 would make an invalid range;
    // act() therefore presses nothing when no button is reachable.
    int roll(std::size_t sides) { return std::uniform_int_distribution(0, static_cast<int>(sides) - 1)(dice_); }

    static std::vector<std::pair<std::string, vec2>> reachable() {
        std::vector<std::pair<std::string, vec2>> all;
        for (const Seen& seen : seenWidgets()) {
            // These kinds only show or cover something; whatever else can be aimed at without a
            // fault counts as a button.
            if (seen.kind == "label" || seen.kind == "sprite" || seen.kind == "cover") continue;
            if (const Aim aim = aimAt(*seen.object); aim.fault.empty()) all.emplace_back(seen.object->path(), aim.at);
        }
        return all;
    }
    void act() {
        Touches& touches = game_.part<Touches>();
        std::array<vec2, 2> places{};
        // The list is a copy, so names and places stay valid even if a press changes the widgets.
        const auto buttons = reachable();
        // One act in four uses two fingers, which may also land on the same button.
        const int fingers = buttons.empty() ? 0 : roll(4) == 0 ? 2 : 1;
        for (int finger = 0; finger < fingers; ++finger) {
            const auto& [name, place] = buttons[static_cast<std::size_t>(roll(static_cast<int>(buttons.size())))];
            did.push_back(name);
            touches.press(finger, places[static_cast<std::size_t>(finger)] = place);
        }
        // Two times in three the press and the release arrive without a step between them, as from
        // a hasty finger.
        if (roll(3) == 0) game_.step();
        for (int finger = 0; finger < fingers; ++finger)
            touches.release(finger, places[static_cast<std::size_t>(finger)]);
        if (roll(6) == 0) pressBack();
        if (roll(25) == 0) turn();
        if (roll(25) == 0) leave();
        if (roll(40) == 0) speak();
        // Usually 0 to 11 steps pass, and in one case of five up to 89, so that input hits panels
        // both in motion and at rest.
        for (int steps = roll(roll(5) == 0 ? 90 : 12); steps > 0; --steps) game_.step();
    }

    std::vector<std::string> did;

private:
    /// The phone is turned, or the window resized.
    void turn() {
        constexpr std::array<ivec2, 4> sizes{{{1280, 720}, {960, 720}, {1560, 720}, {720, 1280}}};
        did.emplace_back("turn");
        game_.part<Panels>().setScreen(sizes[static_cast<std::size_t>(roll(4))]);
    }
    /// A call interrupts the game for a while.
    void leave() {
        did.emplace_back("leave");
        game_.world().pause(true);
        // Half of the interruptions take no time at all; in the others the clock jumps while the
        // world is paused. The cast requires that the game runs on a SetClock.
        if (roll(2) == 0) static_cast<SetClock&>(game_.clock()).step(roll(2) == 0 ? 30 : 7200);
        game_.world().pause(false);
    }
    void speak() {
        constexpr std::array codes{10, 22, 30, 40};  // numbers of languages
        did.emplace_back("speak");
        LanguageManager& languages = *LanguageManager::Instance();
        languages.setLanguageType(codes[static_cast<std::size_t>(roll(4))]);
        languages.updateUILanguage();
    }

    /// Seldom presses twice in a row, which would end the game.
    void pressBack() {
        constexpr double quits = 2.1;
        // After a press at 10.0, one at 11.5 is left out in 39 cases of 40 because 11.5 < 12.1,
        // while one at 12.5 goes through.
        if (game_.time() < back_ + quits && roll(40) != 0) return;
        back_ = game_.time();
        did.emplace_back("back");
        Keys& keys = game_.part<Keys>();
        keys.press(Key::escape);
        // The step lets the game see the key held down before it is released.
        game_.step();
        keys.release(Key::escape);
    }

    Game& game_;
    std::mt19937 dice_;
    double back_ = 0;
};

/// What is wrong with the game, if anything: no panel may be open twice, and there must be a way on.
std::string trouble(Visit& visit) {
    std::set<std::string> panels;
    // Children without an OpenPanel are passed over. The insertion fails for a name that is
    // already in the set, which reveals the second copy.
    for (const Object* panel : GameValues::Instance()->UIRoot->children())
        if (panel->get<OpenPanel>() && !panels.insert(panel->name()).second) return panel->name() + " is open twice";
    // During a match the player figure is enough, even if no button can be reached.
    const auto goesOn = [] { return GameValues::Instance()->player || !Monkey::reachable().empty(); };
    return visit.until(goesOn) ? "" : "there is no way on";  // the game may be waiting for a server
}

/// A server that fails now and then.
class Online {
public:
    Online() {
        server.setRooms(
            {{"finds_mates", 1}, {"finds_rivals", 2}, {"counts_down", 1}, {"gathers", 1}, {"open_time", 6}});
    }

    void fail(Monkey& monkey) const {
        constexpr std::array kinds{"500", "dropped", "missing", "doubled", "empty", "cut", "refused", "repeated"};
        server.fault(requests[static_cast<std::size_t>(monkey.roll(std::size(requests)))],
                     kinds[static_cast<std::size_t>(monkey.roll(std::size(kinds)))]);
    }
    /// Enters a random mode, which random taps would seldom do.
    static void enter(Monkey& monkey) {
        constexpr std::array modes{"Team5v5", "TeamBattle", "BattleRoyale", "TimeLimited", "Ranked"};
        // Modes are entered from the lobby only; with another panel in front, or during a match,
        // the call does nothing.
        if (UIManager::GetStackTopUIType() == UI_Start)
            Entrance::find(modes[static_cast<std::size_t>(monkey.roll(std::size(modes)))])->start();
    }
    /// Whatever went wrong, the server and the player must have the same money in the end.
    void expectAgreement(Visit& visit) const {
        // A count of 0 ends the faults that are still set. This comes first, or the sync below
        // could fail for a reason that the test itself has planted.
        for (const int request : requests) server.fault(request, "missing", 0);
        Match::Instance()->resetAndPause();
        UIManager::goHome();
        visit.pass(12);  // until lost requests have been repeated
        EXPECT_TRUE(visit.untilAnswered());
        EXPECT_EQ(visit.sync(), AccountSync::synced);
        // Read only after the sync, when both sides should hold the same amounts.
        const auto held = server.account(profile().UserId())["profile"]["gamedata"];
        EXPECT_EQ(held["coin"], profile().CoinNum());
        EXPECT_EQ(held["diamond"], profile().DiamondNum());
    }

    const GameServer server;

private:
    static constexpr int requests[]{10, 12, 15, 16, 17, 29, 30, 31, 32,  33, 34,
                                    36, 37, 40, 62, 63, 80, 81, 84, 203, 213};
};

TEST(MonkeyTest, NothingThatIsPressedBreaksTheGame) {
    for (unsigned seed = 1; seed <= 4; ++seed) {
        SCOPED_TRACE(seed);
        const LearntPlayer player;
        // Seeds 2 and 4 play online, 1 and 3 without a server. The server is created before the
        // visit that points to it, and so outlives it.
        const auto online = seed % 2 == 0 ? std::make_unique<Online>() : nullptr;
        Visit visit{player, online ? &online->server : nullptr};
        profile().setNickName("Ada");
        const FaultCatcher faults;
        Monkey monkey{visit.game, seed};
        std::string wrong;
        // Stops at the first trouble, so that the last actions in the report are those that led to
        // it.
        for (int i = 0; i < 200 && wrong.empty() && !visit.game.isQuitting(); ++i) {
            if (online && i % 10 == 0) online->fail(monkey);
            if (online && i % 25 == 0) online->enter(monkey);
            monkey.act();
            wrong = faults.all() + trouble(visit);
        }
        std::string last;
        // Starts at 30 for 50 actions and at 0 for fewer than 20, where the unsigned subtraction
        // would wrap around.
        for (std::size_t i = monkey.did.size() < 20 ? 0 : monkey.did.size() - 20; i < monkey.did.size(); ++i)
            last += monkey.did[i] + "\n";
        EXPECT_EQ(wrong, "") << "after:\n" << last;
        if (online && !visit.game.isQuitting()) online->expectAgreement(visit);
    }
}

}  // namespace
