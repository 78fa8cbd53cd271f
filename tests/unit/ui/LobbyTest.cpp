#include <gtest/gtest.h>

#include "engine/widget/Grid.h"
#include "engine/widget/Panels.h"
#include "engine/widget/TextInput.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Language.h"
#include "game/core/NativeDataManager.h"
#include "game/lobby/LoginPanelManager.h"
#include "game/lobby/TopButtonRow.h"
#include "game/ui/CommonTips.h"
#include "game/ui/LanguageManager.h"
#include "game/ui/TeamTipsSelected.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/gamenet/Visit.h"

namespace {

/// A player without a server, in the lobby.
struct LobbyTest : testing::Test {
    const Folder player;
    Visit visit{player};
    Game& game = visit.game;

    void wait(float seconds) {
        for (int left = static_cast<int>(seconds * Game::stepsPerSecond); left > 0; --left) {
            game.step();
            game.part<Panels>().refresh();
        }
    }
    std::string tap(std::string_view path) { return finger::tap(game, path); }
    static LoginPanelManager& lobby() { return *UIManager::find<LoginPanelManager>(UI_Start); }
};

// What stands still costs nothing: only the hero and the air are drawn anew, and no text is among that.

/// The panel of every text that is shown, and how often that was filled.
std::map<const Panel*, std::uint32_t> filled() {
    std::map<const Panel*, std::uint32_t> panels;
    for (const Seen& seen : seenWidgets())
        if (seen.kind == "label")
            if (const Panel* panel = seen.object->getInParents<Panel>()) panels[panel] = panel->batch().revision();
    return panels;
}

TEST_F(LobbyTest, NothingIsWrittenAnewWhileThePlayerThinks) {
    wait(1);
    const auto before = filled();
    ASSERT_FALSE(before.empty());
    wait(2);
    EXPECT_EQ(filled(), before);
    profile().setCoinNum(1234);
    wait(0.1f);
    EXPECT_NE(filled(), before);
}

}  // namespace
