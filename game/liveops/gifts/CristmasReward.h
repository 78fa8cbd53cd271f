#pragma once
#include "game/activities/ChristmasLogin.h"
#include "game/liveops/gifts/GiftCard.h"

/// What so many days of Christmas bring on top.
class CristmasReward : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("take", &CristmasReward::GetReward)}; }

    void SetRewardData(const ChristmasTotleAwardConfig& reward);
    /// Whether it can be had. What the server says nothing of counts as not taken.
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
