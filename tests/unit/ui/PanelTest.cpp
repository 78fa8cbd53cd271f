/*
 * Checks how panels are stacked, opened, closed and answered, by calling UIManager and tapping
 * buttons. Most tests compare open(), which reads the stack from the children of UIRoot, with the
 * expected types from back to front. Two tests go through panelKinds(), so a newly added kind is
 * covered without a change here, unless the back key may not close it at once. The fixture starts
 * each test with the lobby as the only open panel.
 */
#include <gtest/gtest.h>

#include "engine/widget/controls/BackKey.h"
#include "game/core/GameValues.h"
#include "game/core/debug/Debugger.h"
#include "game/core/sound/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/CommonTips.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player without a server, in the lobby.
struct PanelTest : testing::Test {
    const LearntPlayer player;
    Visit visit{player};
    Game& game = visit.game;

    /// Waits until what was opened has sprung into place.
    void settle() {
        for (int i = 0; i < 20; ++i) game.step();
    }
    /// Types of the open panels, the front one last.
    static std::vector<UIType> open() {
        std::vector<UIType> types;
        // The order of the children is the order of the stack. A panel is recognized by the name
        // of its template with "(Clone)" added, so children with other names are left out.
        for (const Object* panel : GameValues::Instance()->UIRoot->children())
            for (const PanelKind& kind : panelKinds())
                if (panel->name() == std::string(kind.panelTemplate) + "(Clone)") types.push_back(kind.type);
        return types;
    }
};
using Types = std::vector<UIType>;

TEST_F(PanelTest, PanelsFormAStack) {
    EXPECT_EQ(open(), Types{UI_Start});
    EXPECT_FALSE(UIManager::CreateUI(UI_Start)) << "twice by a double tap";
    const UIClass* trouble = UIManager::CreateUI(UI_NetBadTips);
    ASSERT_TRUE(trouble);
    ASSERT_TRUE(UIManager::open<CommonTips>(UI_CommonTips));
    // The lobby is already open at the bottom, but a dialog is in front, so a second one is
    // allowed; right after the first it was refused.
    ASSERT_TRUE(UIManager::CreateUI(UI_Start)) << "only what lies in front is compared";
    EXPECT_EQ(trouble->obj, UIManager::GetUI(UI_NetBadTips)) << "entries stay where they are";

    UIManager::RemoveUI(UI_CommonTips);
    // Removing a type that is not open must leave the others alone.
    UIManager::RemoveUI(UI_CommonTips);  // already closed
    EXPECT_EQ(open(), (Types{UI_Start, UI_NetBadTips, UI_Start}));
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
    // Closes the named panel together with everything in front of it, here the second lobby.
    UIManager::PopUI(UI_NetBadTips);
    EXPECT_EQ(open(), Types{UI_Start});
    UIManager::PopUI(UI_Team5V5Panel);  // not open, so all panels close
    EXPECT_EQ(open(), Types{});
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Null);
    // Must also be harmless on an empty stack.
    UIManager::PopUI();
}

// Built before any test runs, and thereby listed among panelKinds(), which is how open() can
// recognize it.
const OwnPanel identity{"UIPanels/ViewRealNamePanel"_template};

TEST_F(PanelTest, AFeatureOpensAPanelOfItsOwn) {
    ASSERT_TRUE(UIManager::CreateUI(identity));
    EXPECT_FALSE(UIManager::CreateUI(identity)) << "twice by a double tap";
    EXPECT_EQ(open(), (Types{UI_Start, identity}));
    UIType named = UI_Null;
    EXPECT_TRUE(parse("ViewRealNamePanel", named) && named == identity) << "templates know it, too";
    UIManager::PopUI();
    EXPECT_EQ(open(), Types{UI_Start});
}

/// Closes its panel later, as one does that waits for an answer.
struct Closing : Component {
    void close() { UIManager::close(*this); }
};

TEST_F(PanelTest, APanelClosesItselfAndNoOther) {
    // The component sits on a part of the panel, not on its root, so close() has to find the panel
    // it belongs to.
    Object& below = UIManager::open<CommonTips>(UI_CommonTips)->object().at("frame");
    below.add<Closing>().after(0.1f, &Closing::close);
    // By the time the delayed call comes, this panel is in front. Closing simply the front one
    // would hit the wrong panel.
    UIManager::CreateUI(UI_NetBadTips);
    settle();
    EXPECT_EQ(open(), (Types{UI_Start, UI_NetBadTips}));
    EXPECT_FALSE(UIManager::GetUI(UI_CommonTips));
    EXPECT_EQ(finger::tap(game, "ok"), "");
    EXPECT_EQ(open(), Types{UI_Start});
}

TEST_F(PanelTest, NothingCoversTheRoomWherePlayersMeet) {
    for (const UIType below : {UI_Start, UI_GameOver}) {
        UIManager::PopAll();
        // The room for five removes the panel opened just before it, but keeps the one at the
        // bottom, be it the lobby or the result of a match.
        for (const UIType next : {below, UI_DoubleDenierPanel, UI_Team5V5Panel}) UIManager::CreateUI(next);
        EXPECT_EQ(open(), (Types{below, UI_Team5V5Panel}));
    }
}

TEST_F(PanelTest, EveryPanelOpens) {
    Debugger::shared().ifLog = true;
    std::string told;
    game.log().listen([&told](Log::Level level, std::string_view line) {
        if (level == Log::Level::error) told.append(line).append("\n");
    });
    Player::shared().isFirstGame = false;  // newcomers do not see how a season ended
    for (const PanelKind& kind : panelKinds()) {
        SCOPED_TRACE(kind.name);
        UIManager::PopAll();
        // The lobby lies below each panel except itself, because a second one directly on top
        // would be refused and look like a failure.
        if (kind.type != UI_Start) UIManager::CreateUI(UI_Start);
        const FaultCatcher faults;
        told.clear();
        // A kind without a template cannot open; it must return null and be named in an error,
        // while every other kind must open without such a line.
        EXPECT_EQ(UIManager::CreateUI(kind.type) != nullptr, !kind.panelTemplate.empty());
        settle();
        EXPECT_EQ(faults.all(), "");
        EXPECT_EQ(told.find(kind.name) != std::string::npos, kind.panelTemplate.empty()) << told;
    }
}

TEST_F(PanelTest, TheBackKeyLeavesThePanelInFront) {
    // Some panels can be left only after a while, and a dialog only by the buttons that its opener gives it.
    constexpr std::array patient{UI_Start,    UI_Team5V5Pre,  UI_RelivePanel, UI_RelivePanel2,
                                 UI_GIFT_BOX, UI_QualifyInfo, UI_CommonTips,  UI_QualifyingSeasonSettlement};
    Player::shared().isFirstGame = false;
    for (const PanelKind& kind : panelKinds()) {
        UIManager::goHome();
        if (kind.panelTemplate.empty() || !UIManager::CreateUI(kind.type)) continue;
        for (int i = 0; i < 60; ++i) game.step();
        // Such a panel has closed itself again, so the back key would act on another one.
        if (UIManager::GetStackTopUIType() != kind.type) continue;  // had nothing to show
        // Leaving must succeed for every kind that is not in the list of patient ones, and must
        // fail for those that are.
        EXPECT_EQ(BackKey::leave(), std::ranges::find(patient, kind.type) == patient.end()) << kind.name;
    }
}

TEST_F(PanelTest, ADialogReportsThePressedButtonToItsOpener) {
    std::vector<TpisClickType> pressed;
    CommonTips& dialog = *UIManager::open<CommonTips>(UI_CommonTips);
    const auto press = [&](std::string_view button) { return finger::tap(game, "frame/" + std::string(button)); };
    dialog.SetTips(DOUBLE_BUTTON, "Is it so?", {});
    dialog.SetDoubleButtonText("No", "Yes");
    settle();
    // The middle button belongs to dialogs with a single button.
    EXPECT_EQ(press("center"), "is not there");
    EXPECT_EQ(press("right"), "");  // nobody waits for the answer yet
    // Setting the tips again replaces the empty callback. Only the right button closes the dialog,
    // so it is still there for the second tap after "No".
    dialog.SetTips(DOUBLE_BUTTON, "Is it so?", [&](TpisClickType button) {
        pressed.push_back(button);
        if (button == RIGHT_BUTTON) UIManager::PopUI();
    });
    // Forgets the sound of the earlier unanswered press, so that only the two below are counted.
    visit.phone.heard.clear();
    EXPECT_EQ(finger::tap(game, findText("No")), "");
    EXPECT_EQ(finger::tap(game, findText("Yes")), "");
    EXPECT_EQ(pressed, (std::vector{LEFT_BUTTON, RIGHT_BUTTON}));
    EXPECT_EQ(open(), Types{UI_Start});
    EXPECT_EQ(visit.phone.heard.size(), 2u) << "every press sounds once";
}

TEST_F(PanelTest, APressMakesOneSoundHoweverOftenItIsPlayed) {
    CommonTips& dialog = *UIManager::open<CommonTips>(UI_CommonTips);
    dialog.SetTips(SINGLE_BUTTON, "Listen", [](TpisClickType) {
        // Together with the sound of the press itself this asks for the same sound several times,
        // yet only one may be heard.
        AudioManager::Instance()->playButton();
        AudioManager::Instance()->playButton();
    });
    settle();
    visit.phone.heard.clear();
    EXPECT_EQ(finger::tap(game, "frame/center"), "");
    EXPECT_EQ(visit.phone.heard.size(), 1u);
    EXPECT_NE(finger::tap(game, "CommonTipsPanel(Clone)/dark"), "");
    EXPECT_EQ(visit.phone.heard.size(), 1u) << "the ground of a dialog is no button";
}

}  // namespace
