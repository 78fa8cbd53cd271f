#pragma once
#include "engine/widget/Label.h"

/// The player's coins and diamonds at the top of a panel that fills the screen, `prefab/store/PurseBar`. They are
/// always those of the profile. What came is in there at once, and this only shows it: pieces fly from where it was
/// won, the number counts up, and a badge tells how many.
///
///     profile().addDiamonds(50);
///     purse_->gain(ActivityConstant::PROP_DIAMOND_ID, 50, cell.at("sell_bg"));
class PurseBar : public Component {
public:
    /// So many of a currency came. Anything else that a prize may hold is left to others.
    void gain(int prop, int count, const Object& from);
    /// So many are there already, but the player is still to be surprised by them: until `gain` shows them, the number
    /// is that much lower.
    void keepBack(int prop, int count);
    void keepNothingBack() { coins_.keptBack = diamonds_.keptBack = 0; }

    void onCreate() override;
    void onFrame() override;

private:
    struct Purse;
    Purse* purseOf(int prop);
    struct Purse {
        Ref<Label> number;
        Ref<Object> target, badge;
        int coming = 0;  // is there already, but is still on its way for the eye
        int keptBack = 0;
    };
    Routine StartRewardAddAnim(Purse& purse, int addCount);
    static Routine PlayAutoNum(Purse& purse, int addCount);
    void PlayAddNumAnimation(Purse& purse, int count);

    Purse coins_, diamonds_;
};
