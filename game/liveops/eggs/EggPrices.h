#pragma once
#include "engine/widget/Label.h"
#include "game/activities/BoxEggActivityVarSystem.h"

/// The texts beside the cranks of the egg machine: the price of an egg in the open box, and how many are left for a
/// video or, when there is none, for coins. They always show what a tap on the crank would do now.
class EggPrices : public Component {
public:
    static Fields fields();

    void show(int box);
    void RefreshAdsNum();
    /// True when a tap on the crank plays a video; false when it costs coins.
    bool isForVideo() const { return isForVideo_; }
    int perEgg() const { return perEgg_; }  ///< in egg coins

    void onFrame() override;

private:
    const BoxEggActivityVarItem* box() const {
        return BoxEggActivityVarSystem::Instance()->GetBoxEggActivityVarItemOfBoxId(box_);
    }
    bool hasVideo() const;

    int box_ = 0, perEgg_ = 0;
    bool isForVideo_ = false;
    Ref<Label> onePrice_, tenPrice_, adsText_, lastNum, coinEggNum_;
    Ref<Object> ads_, adsNote_, coinPrice_, redotSp;
};
