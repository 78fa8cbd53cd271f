#pragma once
#include "engine/widget/Label.h"
#include "game/activities/BoxEggActivityVarSystem.h"

/// What stands beside the cranks of the egg machine: what an egg costs in the open box, and how many there still are
/// for a video or, without one, for coins. It always says what a press on that crank does now.
class EggPrices : public Component {
public:
    static Fields fields();

    void show(int box);
    void refresh();
    /// The crank beside it brings an egg for a video, otherwise for coins.
    bool isForVideo() const { return isForVideo_; }

    void onFrame() override;

private:
    const BoxEggActivityVarItem* box() const {
        return BoxEggActivityVarSystem::Instance()->GetBoxEggActivityVarItemOfBoxId(box_);
    }
    bool hasVideo() const;

    int box_ = 0;
    bool isForVideo_ = false;
    Ref<Label> onePrice_, tenPrice_, adsText_, lastNum, coinEggNum_;
    Ref<Object> ads_, adsNote_, coinPrice_, redotSp;
};
