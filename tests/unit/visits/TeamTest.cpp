#include <gtest/gtest.h>

#include "game/core/NativeDataManager.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/net/battle/NetDataCache.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/InRoom.h"

namespace {

/// A player on the way into a match of five against five.
struct TeamTest : InRoom {
    static constexpr int often = 100'000;
    Team5v5Manager& team = *Team5v5Manager::Instance();

    TeamTest() {
        profile().setNickName("Bo");
        server.setRooms({{"finds_mates", 0}, {"finds_rivals", 0}, {"counts_down", 0}, {"spread", 9}, {"level", 3}});
    }

    bool untilTop(UIType panel) {
        return visit.until([=] { return UIManager::GetStackTopUIType() == panel; });
    }
    void gather() {
        Entrance::find("Team5v5")->start();
        ASSERT_TRUE(untilTop(UI_Team5V5Panel));
    }
    void meet() {
        Entrance::find("TeamBattle")->start();
        ASSERT_TRUE(untilTop(UI_CreateTeam));
    }
    void makeParty() {
        meet();
        ASSERT_TRUE(visit.until([&] {  // with an impatient thumb
            finger::tap(visit.game, "make");
            return UIManager::GetStackTopUIType() == UI_Team;
        }));
    }
    void seek() {
        server.setRooms({{"finds_rivals", often}});
        gather();
        team.startPair({});
        ASSERT_TRUE(untilTop(UI_Team5V5Pre));
    }
    void fight() {
        gather();
        team.startPair({});
        ASSERT_TRUE(visit.until([&] { return match.isInRoom() && PlayerEvent::own() && match.serverTime != 0; }));
    }
    void endMatch() {
        NativeDataManager::Instance()->SetGiftBoxCountsDay(0);  // no box stands before the result
        closeRoom();
    }
    /// As soon as it can be reached.
    void press(std::string_view button) {
        EXPECT_TRUE(visit.until([&] { return finger::tap(visit.game, button).empty(); })) << button;
    }
    /// As a player leaves, who is asked whether he wants to.
    bool untilLeft() {
        return visit.until([&] {
            if (UIManager::GetStackTopUIType() == UI_Start) return true;
            constexpr std::array ways{"Confirm_button", "corner/close", "CreateTeamPanelManager(Clone)/close"};
            std::ranges::find_if(ways, [&](const char* way) { return finger::tap(visit.game, way).empty(); });
            return false;
        });
    }
};

TEST_F(TeamTest, EachScreenHasAWayOutWhateverBecomesOfItsRequests) {
    constexpr std::array requests{10, 15, 16, 17, 30, 31, 32, 33, 34, 36};
    struct Screen {
        const char* name;
        void (TeamTest::*enter)();
        const char* next;  // what one presses there
    };
    for (const char* fault : {"missing", "dropped", "refused", "not json", "late", "doubled", "repeated"})
        for (const auto& [name, enter, next] : {Screen{"room", &TeamTest::gather, "right/buttons/start"},
                                                {"matching", &TeamTest::seek, ""},
                                                {"way to a party", &TeamTest::meet, "make"},
                                                {"party", &TeamTest::makeParty, "right/buttons/start"}}) {
            SCOPED_TRACE(std::string(fault) + " in the " + name);
            (this->*enter)();
            ASSERT_FALSE(HasFatalFailure());
            for (const int request : requests) server.fault(request, fault, often, 300);
            finger::tap(visit.game, next);
            EXPECT_TRUE(untilLeft());
            EXPECT_EQ(team.Team_State(), Team5v5Manager::TEAM_STATE_None);
            EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "");
            for (const int request : requests) server.fault(request, fault, 0);
        }
}

TEST_F(TeamTest, ARoomInWhichNothingChangesWritesNothingAnew) {
    for (const auto& [enter, question] : {std::pair(&TeamTest::gather, 31), {&TeamTest::makeParty, 15}}) {
        SCOPED_TRACE(question);
        (this->*enter)();
        EXPECT_GT(laid(120), 0u);
        const auto asked = [&] { return server.seen("what=request&key=" + std::to_string(question)).size(); };
        EXPECT_EQ(laid([&, before = asked()] { return asked() > before + 3; }), 0u);
        EXPECT_TRUE(untilLeft());
    }
}

TEST_F(TeamTest, WhoDropsOutOfTheMatchComesBackToTheSameHero) {
    fight();
    const auto entity = match.entityId;
    const int room = match.roomId;
    const auto isBack = [&] {
        const auto time = match.serverTime.load();
        return visit.until([&] { return match.isInRoom() && PlayerEvent::own() && match.serverTime > time + 200; }) &&
               match.entityId == entity && match.roomId == room;
    };
    for (const char* fault : {"status", "last", "huge"}) {
        SCOPED_TRACE(fault);
        server.fault("frame", fault);
        ASSERT_TRUE(untilTop(UI_Team5V5Return));
        press("frame/back");
        EXPECT_TRUE(isBack());
    }
    // Home, and from there by the button of such matches
    server.fault("frame", "last");
    ASSERT_TRUE(untilTop(UI_Team5V5Return));
    press("frame/home");
    ASSERT_TRUE(untilTop(UI_Start));
    set(static_cast<int>(entity), {{"entered", 0}, {"health", 0}});  // it falls meanwhile, and comes back
    Entrance::find("Team5v5")->start();
    ASSERT_TRUE(untilTop(UI_Team5V5Return));
    press("frame/back");
    EXPECT_TRUE(isBack());

    endMatch();
    EXPECT_TRUE(untilTop(UI_Team5V5Over));
    EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "");
}

TEST_F(TeamTest, ALinkThatIsLostWithTheLastWordLeadsToTheResult) {
    fight();
    endMatch();
    ASSERT_TRUE(visit.until([] { return NetDataCache::Instance()->getTimeTriaEnd() == NetDataCache::isOver; }));
    server.fault("frame", "last");
    EXPECT_TRUE(untilTop(UI_Team5V5Over));
}

}  // namespace
