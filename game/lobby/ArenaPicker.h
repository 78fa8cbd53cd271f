#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/controls/Slider.h"
#include "game/core/mode/ModeManager.h"

/// Lets the player step through the four arenas. The lobby stands on the ground of the one that is shown; one that is
/// still locked says how far the player is from opening it; who leaves the picker there is back in the one before.
class ArenaPicker : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{
            action("OnButtonLeft", &ArenaPicker::OnButtonLeft), action("OnButtonRight", &ArenaPicker::OnButtonRight),
            action("ShowLevelArea", &ArenaPicker::ShowLevelArea), action("HideLevelArea", &ArenaPicker::HideLevelArea)};
    }

    int arenaIndex = eLow;  ///< the arena that is shown; matches take it from here
    static constexpr int minArenaIndex = eLow, arenaMaxIndex = eDark;

    void OnButtonLeft() { step(-1); }
    void OnButtonRight() { step(1); }
    void ShowLevelArea() { open(true); }
    void HideLevelArea();

    void updateChangeAreanLeftRightButton();  ///< the arena's name
    void updateUILockState();                 ///< its ground and icon, and whether it is locked
    /// Takes the arena of the profile.
    void onUpdateUI();

    static void DebugArenaData();  ///< the records of all arenas, into the log

    void onBegin() override;

private:
    void refresh();
    void step(int way);
    void open(bool opens);
    void showBgByIndex(int index);
    void showLock();
    void showNew();
    void showNext();

    Ref<Object> titleBG, icons_;  // a child for each arena
    Ref<Object> menuBg, unlockobj, areaContainer;
    Ref<Object> curBg, curArena;
    Ref<Label> label_arenaname, cardName_;
    Ref<Sprite> cardIcon_;
    Ref<Object> cardNext_, cardPrize_;  // how far the next arena is; and there is none any more
    Ref<Object> cardNew_;               // an arena has opened that was not looked at yet
    Ref<Label> cardNewName_;
    Ref<Sprite> cardUnit_;
    Ref<Label> cardReached_;
    Ref<Slider> cardProgress_;
    Ref<Object> left_, right_;  // only where there is another one
    Ref<Object> lockobj, backButton, rightAction;
    Ref<Object> raised_;  // where the arena is seen above its lock
    vec3 stands_{0};      // and where without one
    Ref<Label> lock_con, nextArenaUnlockSkillLabel;
    Ref<Slider> progress_;
};
