#pragma once
#include "game/match/Entrance.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/InRoom.h"

/// A player who taps the way into a match between two sides.
struct InSides : InRoom {
    static constexpr int often = 100'000;

    InSides() {
        profile().setNickName("Bo");
        server.setRooms({{"finds_mates", 0}, {"finds_rivals", 0}, {"counts_down", 0}, {"spread", 9}, {"level", 3}});
    }

    /// Taps a button as soon as it can be reached.
    void press(std::string_view button) {
        EXPECT_TRUE(visit.until([&] { return finger::tap(visit.game, button).empty(); })) << button;
    }
    /// Keeps tapping the first of these buttons that can be reached, until the player is home.
    bool untilLeft(std::initializer_list<std::string_view> ways) {
        return visit.until([&] {
            if (UIManager::GetStackTopUIType() == UI_Start) return true;
            std::ranges::find_if(ways, [&](std::string_view way) { return finger::tap(visit.game, way).empty(); });
            return false;
        });
    }
    bool untilFighting() {
        return visit.until([&] { return match.isInRoom() && PlayerEvent::own() && match.serverTime != 0; });
    }

    /// Breaks the link of the match, and expects that the player can return to the same hero: from the arena, and from
    /// the lobby through this entrance.
    void dropOutAndComeBack(std::string_view entrance) {
        const auto entity = match.entityId;
        const int room = match.roomId;
        const auto comesBack = [&] {
            const auto time = match.serverTime.load();
            return visit.until([&] {
                finger::tap(visit.game, "frame/back");  // again, if the server has failed
                return match.isInRoom() && PlayerEvent::own() && match.serverTime > time + 200;
            }) && match.entityId == entity &&
                   match.roomId == room;
        };
        for (const char* fault : {"status", "last", "huge"}) {
            SCOPED_TRACE(fault);
            server.fault("frame", fault);
            ASSERT_TRUE(visit.untilTop(UI_Team5V5Return));
            EXPECT_TRUE(comesBack());
        }
        server.fault("frame", "last");
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Return));
        press("frame/home");
        ASSERT_TRUE(visit.untilTop(UI_Start));
        beat(entity);  // the hero falls meanwhile, and is revived
        Entrance::find(entrance)->start();
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Return));
        EXPECT_TRUE(comesBack());
    }
};
