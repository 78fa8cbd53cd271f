/*
 * Checks two layers of configuration: text settings, where the player's file wins over the
 * release, and switches, which a reply of the server may fix for as long as it names them.
 */
#include "game/core/Settings.h"

#include <fstream>

#include "engine/base/Assets.h"
#include "game/core/sound/SoundManager.h"
#include "game/data/GameConfig.h"
#include "game/net/Ask.h"
#include "tests/unit/platform/Phone.h"

using SettingsTest = Phone;

TEST_F(SettingsTest, SettingsInThePlayersFolderOverrideTheRelease) {
    const Folder release;
    std::ofstream(release / "settings.txt")
        << "# server = none\nserver = http://a = b\n report key = 1\r\nad key = x\n";
    game.provide<Assets>(std::make_unique<Assets>(release.path()));
    settings("server = http://localhost:1\nad key =\n");
    const Settings& all = Settings::shared();
    EXPECT_EQ(all.text("server"_tid), "http://localhost:1");
    // Stands only in the release, with spaces around it and a carriage return after it, which are
    // trimmed.
    EXPECT_EQ(all.text("report key"), "1");
    // An empty value counts as given: it hides the "x" of the release.
    EXPECT_FALSE(all.isOn("ad key"));
    EXPECT_EQ(all.text("message server", all.text("server"_tid)), "http://localhost:1");
}

const Switch shaking{"cameraShake", true, Switch::serverMayFix}, blinking{"blink", false, Switch::serverMayFix};

TEST_F(SettingsTest, TheServerFixesOnlySwitchesThatAskForIt) {
    // Only the 0 for `cameraShake` takes effect: "fast" is no number, and `music` does not let the
    // server decide.
    GameConfig::take(GameConfig::Reply(R"({"code":0,"data":{"cameraShake":0,"blink":"fast","music":0}})"));
    // Stored although the switch is fixed, and it shows once a reply no longer names the switch.
    shaking.set(true);
    EXPECT_TRUE(!shaking && shaking.isFixed());
    EXPECT_TRUE(!blinking && !blinking.isFixed());
    EXPECT_TRUE(SoundManager::music && !SoundManager::music.isFixed());
    GameConfig::take(GameConfig::Reply(R"({"code":0,"data":{}})"));
    EXPECT_TRUE(shaking) << "as the player has chosen";
}
