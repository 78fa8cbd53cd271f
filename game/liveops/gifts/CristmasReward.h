#pragma once
#include "game/activities/ChristmasLogin.h"
#include "game/liveops/gifts/GiftCard.h"

/// An extra reward for a number of days at Christmas.
class CristmasReward : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("take", &CristmasReward::GetReward)}; }

    void SetRewardData(const ChristmasTotleAwardConfig& reward);
    /// Whether the reward can be claimed. If the server has not mentioned it, it counts as unclaimed.
    GiftCard::State state() const;
    void show(GiftCard::State state, bool isNext);
    void GetReward() { run(take()); }

private:
    Routine take();

    ChristmasTotleAwardConfig mData;
    Ref<GiftCard> card_;
    Ref<Sprite> ground_;
    Ref<Label> label_day, name_;
};
