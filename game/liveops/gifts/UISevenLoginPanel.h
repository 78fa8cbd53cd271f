#pragma once
#include "game/liveops/gifts/SevenLoginRewardItem.h"
#include "game/ui/shop/PurseBar.h"

/// A newcomer's gifts for seven days, arranged as stairs.
class UISevenLoginPanel : public Component {
public:
    static Fields fields();
    static Actions actions();

    /// Opens after a tap, or tells the player why that is not possible.
    static bool GetSevenLoginActivityData();

    /// Updates which gifts can be claimed.
    void SetItemsState();
    PurseBar& purse() const { return *purse_; }
    /// Celebrates a new hero, and offers to go and choose it.
    void welcome(int heroId);

    void onCreate() override;
    void onBegin() override;

private:
    static constexpr int m_ActivityDaysNum = 7;
    void ShowNiuEggEffect();

    std::vector<Ref<SevenLoginRewardItem>> m_RewardItems;  // only for days with a gift
    Ref<Object> stairs_, skin_, eggs_;
    Ref<Label> label_day;
    Ref<PurseBar> purse_;
};
