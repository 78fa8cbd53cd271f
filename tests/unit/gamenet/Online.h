/*
 * Puts a player online for a test: the settings point the game at the server, an account is made
 * for this device, and its user number becomes the player's. Tests then ask through net, pass keep
 * as the handler and run frames until the replies are there.
 */
#pragma once
#include "game/data/UserDataManager.h"
#include "game/net/NetManager.h"
#include "game/platform/DeviceHelper.h"
#include "tests/server/PlayUntil.h"
#include "tests/unit/platform/Phone.h"

/// A scripted phone and a game server that knows the player. Of the game, only the network runs.
struct Online : Phone {
    GameServer server{"report key"};
    NetManager& net = *NetManager::Instance();
    std::vector<NetData> replies;
    // Holds this, so it must not be called after the fixture is gone.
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
        return playUntil(game, &server, [&] {
            net.onUpdate();
            return so();
        });
    }
    // Counts what has gathered since replies was last cleared, so a second wait without clearing
    // has to ask for 2.
    bool untilReplies(std::size_t count) {
        return until([&] { return replies.size() >= count; });
    }
};
