#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/activities/NianShouDataManager.h"

/// The chest that all hunters open together, above the bar that shows how many beasts have fallen.
class NianShouGlobalReward : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("open", &NianShouGlobalReward::open)}; }

    void SetData(const NianShouRewardDicItem& row);
    void InitUI();

private:
    void open();
    Routine take();

    NianShouRewardDicItem rewardDicData;
    Ref<Button> noReceiveIcon;
    Ref<Object> haveReceivedIcon, boxEffect;
    Ref<Sprite> progressPoint;
    Ref<Label> condition;
};
