#pragma once
#include <fstream>

#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "game/boot/Start.h"
#include "game/data/sync/AccountSync.h"
#include "game/net/ProtocolDataManage.h"
#include "game/ui/UIManager.h"
#include "tests/LearntPlayer.h"
#include "tests/unit/gamenet/Online.h"

/// The whole game on a scripted phone, as a player starts it.
class Visit {
public:
    /// Noon of a Sunday.
    static std::unique_ptr<Clock> usualClock() { return std::make_unique<SetClock>(2026, 3, 1, 12, 0, 8 * 60); }

    explicit Visit(const Folder& player, const GameServer* server = nullptr,
                   std::unique_ptr<Clock> clock = usualClock())
        : game(std::move(clock)), phone(ScriptedPhone::in(game)), server_(server) {
        if (server) std::ofstream(player / "settings.txt") << "server = " << server->http() << "\n";
        startGame(game, player.path());
        while (game.world().sceneName() != "Main") game.step();
        game.step();
    }

    template <class So>
    bool until(So so) {
        return playUntil(game, server_, so);
    }
    void pass(double seconds) {
        EXPECT_TRUE(until([&, end = game.time() + seconds] { return game.time() >= end; }));
    }
    /// Passes the time at once, without a turn for the server.
    void wait(double seconds) {
        for (long left = std::lround(seconds * Game::stepsPerSecond); left > 0; --left) game.step();
    }
    bool untilTop(UIType panel) {
        return until([=] { return UIManager::GetStackTopUIType() == panel; });
    }
    bool untilSynced() {
        return until([] { return !AccountSync::Instance()->localSyncDataIng; });
    }
    /// Waits until every request has been answered, so that no late reply disturbs what follows.
    bool untilAnswered() {
        return until([] { return ProtocolDataManage::shared().GetAllOnlySendCount() == 0; });
    }
    /// Syncs the account as a lobby button does, and returns how that ended.
    int sync() {
        int result = 0;
        AccountSync::Instance()->checkAccountSync([&](int how) { result = how; });
        EXPECT_TRUE(until([&] { return result != 0; }));
        return result;
    }
    /// Texts of the toasts on the screen.
    static std::vector<std::string> toasts() {
        std::vector<std::string> texts;
        for (const Object* toast : Game::current().world().find("Tips")->children())
            if (const Label* label = toast->get<Label>()) texts.push_back(label->text());
        return texts;
    }

    Game game;
    ScriptedPhone& phone;

private:
    const GameServer* const server_;
};
