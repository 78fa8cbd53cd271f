#pragma once
#include "engine/draw/text/LaidTexts.h"
#include "engine/widget/Panels.h"
#include "game/combat/EnemyManager.h"
#include "game/match/end/Scorebook.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/TempNetData.h"
#include "tests/unit/visits/Visit.h"

/// A player who has played before, on the way into a room of the tests' server.
struct InRoom : testing::Test {
    using Json = GameServer::Json;
    const LearntPlayer player;
    GameServer server;
    Visit visit{player, &server};
    TempNetData& match = *TempNetData::Instance();

    InRoom() { EXPECT_TRUE(visit.untilAnswered()); }

    void enter(EModeType mode) {
        profile().setNickName("Bo");
        BattleStartNet::Instance()->startOnlineGame({.mode = mode});
    }
    void play(EModeType mode = eOneUnlimitedRoomNew) {
        enter(mode);
        ASSERT_TRUE(visit.until([] { return PlayerEvent::own() != nullptr; }));
        ASSERT_TRUE(visit.until([&] { return match.serverTime != 0; }));
    }
    Json me() { return hero(match.entityId); }
    Json hero(std::int64_t entity) {
        for (const Json& room : server.rooms())
            for (const Json& one : room["heroes"])
                if (room["number"] == match.roomId && one["entity"] == entity) return one;
        return {};
    }
    int add(const Json& hero) { return server.setRoom({{"room", match.roomId}, {"add", hero}})["entity"]; }
    void set(std::int64_t entity, const Json& fields) {
        server.setRoom({{"room", match.roomId}, {"hero", entity}, {"set", fields}});
    }
    /// Beats a hero, even one that has just come, whom nobody could hurt yet.
    void beat(std::int64_t entity) { set(entity, {{"entered", 0}, {"health", 0}}); }
    void lose() { beat(match.entityId); }
    /// How many texts are laid out again until the condition holds.
    std::uint64_t laid(const std::function<bool()>& isLong) {
        Panels& panels = visit.game.part<Panels>();
        panels.setHurried(true);
        const LaidTexts& texts = visit.game.part<LaidTexts>();
        const std::uint64_t before = texts.laid();
        EXPECT_TRUE(visit.until([&] {
            panels.refresh();
            return isLong();
        }));
        return texts.laid() - before;
    }
    std::uint64_t laid(int steps) {
        return laid(
            [this, end = visit.game.steps() + static_cast<std::uint64_t>(steps)] { return visit.game.steps() > end; });
    }
    /// Notes what a frame of the room might say.
    void tell(const std::vector<ScoreData>& ranks, bool isTimeUp = false) {
        HerosList frame;
        frame.timestamp = match.serverTime += 50;
        frame.ranks = std::make_shared<const std::vector<ScoreData>>(ranks);
        frame.isTimeUp = isTimeUp;
        Scorebook::shared().note(frame);
    }
    /// Ends the time of the room. To be called once the player is inside: a slow machine may take longer to enter than
    /// a short time lasts.
    void closeRoom() { server.setRoom({{"room", match.roomId}, {"open_time", 0}}); }
    PlayerEvent* copyOf(int entity) {
        for (Object* one : EnemyManager::Instance()->getAllEnemys())
            if (PlayerEvent* hero = one->get<PlayerEvent>(); hero->eid == entity) return hero;
        return nullptr;
    }
};
