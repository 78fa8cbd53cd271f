#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/controls/Slider.h"
#include "game/core/mode/MatchPlan.h"

/// Lets the player step through the four arenas. The lobby shows the ground of the selected arena. A locked one says
/// how far the player is from opening it; leaving the picker there returns to the arena chosen before.
class ArenaPicker : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{
            action("OnButtonLeft", &ArenaPicker::OnButtonLeft), action("OnButtonRight", &ArenaPicker::OnButtonRight),
            action("ShowLevelArea", &ArenaPicker::ShowLevelArea), action("HideLevelArea", &ArenaPicker::HideLevelArea)};
    }

    int arenaIndex = eLow;  ///< the arena that is shown; matches are played there
    static constexpr int minArenaIndex = eLow, arenaMaxIndex = eDark;

    void OnButtonLeft() { step(-1); }
    void OnButtonRight() { step(1); }
    void ShowLevelArea() { open(true); }
    void HideLevelArea();

    void updateChangeAreanLeftRightButton();  ///< the arena's name
    void updateUILockState();                 ///< its ground and icon, and whether it is locked
    /// Shows the arena that the profile has chosen.
    void onUpdateUI();

    void onBegin() override;

    // Kept for others: the game itself calls none of these
    static void DebugArenaData();  ///< logs the records of all arenas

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
    Ref<Object> cardNext_, cardPrize_;  // the progress towards the next arena, or a prize when all are open
    Ref<Label> cardElsewhere_;          // what opens the next arena, if that counts only in another one
    Ref<Object> cardNew_;               // announces a new arena that the player has not looked at yet
    Ref<Label> cardNewName_;
    Ref<Sprite> cardUnit_;
    Ref<Label> cardReached_;
    Ref<Slider> cardProgress_;
    Ref<Object> left_, right_;  // hidden where there is no further arena
    Ref<Object> lockobj, backButton, rightAction;
    Ref<Object> raised_;  // the place of the arena's icon above its lock
    vec3 stands_{0};      // its place without a lock
    Ref<Label> lock_con, nextArenaUnlockSkillLabel;
    Ref<Slider> progress_;
};
