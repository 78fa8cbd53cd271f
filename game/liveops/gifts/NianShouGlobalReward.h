#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/activities/NianShouDataManager.h"

/// A chest that all hunters open together. It stands above the bar with the number of beaten beasts.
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
