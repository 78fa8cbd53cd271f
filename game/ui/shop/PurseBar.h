#pragma once
#include "engine/widget/Label.h"

/// The player's coins and diamonds at the top of a panel that fills the screen, `prefab/store/PurseBar`. The numbers
/// always follow the profile. New money must be in there already, and `gain` only shows it: pieces fly from where it
/// was won, the number counts up, and a badge shows the amount.
///
///     profile().addDiamonds(50);
///     purse_->gain(ActivityConstant::PROP_DIAMOND_ID, 50, cell.at("sell_bg"));
class PurseBar : public Component {
public:
    /// Shows money that has come. Ignores props that are not a currency.
    void gain(int prop, int count, const Object& from);
    /// Hides money that the player already has but should not see yet: the number is lower by this much until `gain`
    /// shows it.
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
        int coming = 0;  // already in the profile, but not yet counted on the screen
        int keptBack = 0;
    };
    Routine StartRewardAddAnim(Purse& purse, int addCount);
    static Routine PlayAutoNum(Purse& purse, int addCount);
    void PlayAddNumAnimation(Purse& purse, int count);

    Purse coins_, diamonds_;
};
