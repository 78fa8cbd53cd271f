#pragma once
#include "game/activities/SevenLogin.h"
#include "game/liveops/gifts/GiftCard.h"

/// The gift for one of the seven days, on its step of the stairs.
class SevenLoginRewardItem : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("take", &SevenLoginRewardItem::OnGetRewardClick),
                       action("eggs", &SevenLoginRewardItem::TurnToEggActivity)};
    }

    void SetRewardData(const GetSevenActivityRewardReturn& row);
    /// The gift's state after this many days.
    GiftCard::State stateAfter(int days) const;
    /// `isNext` is true for the first gift that can be claimed.
    void SetReceiveSate(GiftCard::State state, bool isNext);

    void OnGetRewardClick() { run(take()); }
    void TurnToEggActivity();

private:
    Routine take();

    GetSevenActivityRewardReturn row_;
    int day_ = 0, heroId_ = 0;
    Ref<GiftCard> card_;
    Ref<Sprite> step_;
    Ref<Label> number_;
    Ref<Object> button_turn;
};
