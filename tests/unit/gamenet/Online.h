#pragma once
#include <thread>

#include "game/data/UserDataManager.h"
#include "game/net/NetManager.h"
#include "game/platform/DeviceHelper.h"
#include "tests/server/GameServer.h"
#include "tests/unit/platform/Phone.h"

/// Plays on until it is so. The limit only ends a test that has failed.
template <class So>
bool playUntil(Game& game, So so) {
    using namespace std::chrono_literals;
    const auto end = std::chrono::steady_clock::now() + 60s;
    while (!so()) {
        if (std::chrono::steady_clock::now() > end) return false;
        game.step();
        std::this_thread::sleep_for(1ms);
    }
    return true;
}

/// A scripted phone with a game server, which knows the player, and with nothing of the game but its network.
struct Online : Phone {
    GameServer server{"report key"};
    NetManager& net = *NetManager::Instance();
    std::vector<NetData> replies;
    NetRequests::EventHandler keep = [this](const NetData& reply) { replies.push_back(reply); };

    Online() {
        settings("server = " + server.http() + "\nbattle server = " + server.ws() + "\nreport key = report key");
        UserDataManager::Instance()->setUserId(
            server.setAccount(DeviceHelper::getDeviceId(), GameServer::Json::object())["user"]);
    }
    int user() { return UserDataManager::Instance()->UserId(); }

    void frames(int count) {
        for (int i = 0; i < count; ++i) {
            game.step();
            net.onUpdate();
        }
    }
    template <class So>
    bool until(So so) {
        return playUntil(game, [&] {
            net.onUpdate();
            return so();
        });
    }
    bool untilReplies(std::size_t count) {
        return until([&] { return replies.size() >= count; });
    }
};
