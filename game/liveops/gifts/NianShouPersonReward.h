/*
 * The widget for one row of reward data, with a member for the row and references to the sprites,
 * labels and button that present it.
 */
#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/activities/NianShouDataManager.h"

/// A reward for the beasts that the player has beaten alone.
class NianShouPersonReward : public Component {
public:
    static Fields fields();
    // The action named "take" runs claim(), not the routine of that name.
    static auto actions() { return Actions{action("take", &NianShouPersonReward::claim)}; }

    void SetData(const NianShouRewardDicItem& row);
    void InitUi();

private:
    void claim();
    Routine take();

    NianShouRewardDicItem rewardDicData;
    Ref<Sprite> outsideBg, insideBg, rewardSprite;
    Ref<Label> killNumLabel, killLabel, numLabel, description;
    Ref<Object> piece, mask;
    Ref<Button> achieveBtn;
};
