/*
 * Sets up a complete game in its own folder, steps it until the main scene is there, and then
 * keeps it going from match to match. step() advances the game and twice a second lets press()
 * react to the panel on top. The queries enter this game through a Presence first, since they read
 * shared instances and may be called while another game is present.
 */
#include "tests/meeting/TestPlayer.h"

#include <fstream>

#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Panels.h"
#include "engine/widget/controls/BackKey.h"
#include "game/boot/Start.h"
#include "game/core/GameValues.h"
#include "game/core/debug/Debugger.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/TempNetData.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"

TestPlayer::TestPlayer(const std::string& server, int number)
    : game_(std::make_unique<SetClock>(2026, 3, 1), static_cast<std::uint64_t>(number)),
      phone_(ScriptedPhone::in(game_)) {
    phone_.id += std::to_string(number);
    game_.part<Panels>().setScreen({1280, 720});
    {
        // The block closes the store before startGame() is given the same folder.
        Store store(folder_ / "store.db");
        store.setInt("guide", 1);  // the tutorial is finished
        store.setInt("test", 1);
        store.setText("nickname", "Test");
    }
    std::ofstream(folder_ / "settings.txt") << "server = " << server << "\n";
    startGame(game_, folder_.path());
    Debugger::shared().ifStartUIShowTesting = true;
    while (game_.world().sceneName() != "Main") game_.step();
}

void TestPlayer::step() {
    const Game::Presence here(game_);
    game_.step();
    constexpr std::uint64_t pause = Game::stepsPerSecond / 2;
    if (game_.steps() % pause != 0) return;
    press();
    phone_.heard.clear();  // nobody reads them, and a long match is full of sounds
    phone_.calls.clear();
}

/// Does what the hero cannot: begins the first match, and leaves each result and whatever greets it in the lobby.
void TestPlayer::press() {
    switch (UIManager::GetStackTopUIType()) {
        case UI_Start:
            // Counted only at a later press, once the lobby is on top, so the scene has had at
            // least half a second since the result was left.
            if (std::exchange(isBack_, false)) comeHome();
            if (!GameValues::Instance()->isTesting) finger::tap(game_, "everybody");
            break;
        case UI_GIFT_BOX: finger::tap(game_, "scaleContainer/take"); break;
        case UI_GameOver:
            // A tap returns the reason why it failed. The match is then not counted yet, and the
            // next press tries again.
            if (!finger::tap(game_, "buttons/home").empty()) break;
            ++matches_;
            isBack_ = true;
            break;
        default:  // a greeting covers the lobby
            // Without a lobby underneath, as in a match, or while a match is being sought, nothing
            // is pressed.
            if (UIManager::GetUI(UI_Start) && !BattleStartNet::Instance()->isSeeking()) BackKey::leave();
    }
}

void TestPlayer::comeHome() { left_ = {game_.world().objectCount(), game_.world().findAll<PlayerEvent>().size()}; }

// Null without a hero or when it is dead, so callers must test the result each time.
const PlayerEvent* TestPlayer::hero() {
    const Game::Presence here(game_);
    const PlayerEvent* own = PlayerEvent::own();
    return own && !own->getIsDead() ? own : nullptr;
}

double TestPlayer::seconds() {
    const Game::Presence here(game_);
    return game_.time() - GameValues::Instance()->enterGameTime;
}

std::pair<int, std::int64_t> TestPlayer::seat() {
    const Game::Presence here(game_);
    return {TempNetData::Instance()->roomId, TempNetData::Instance()->entityId};
}
