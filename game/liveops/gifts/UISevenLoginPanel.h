#pragma once
#include "game/liveops/gifts/SevenLoginRewardItem.h"
#include "game/ui/shop/PurseBar.h"

/// A newcomer's gifts for seven days, each a step higher than the one before.
class UISevenLoginPanel : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("heroes", &UISevenLoginPanel::openHeroes)}; }

    /// Whichever gifts can be taken now.
    void SetItemsState();
    PurseBar& purse() const { return *purse_; }
    /// A hero has come. From here one can go and choose it.
    void welcome(int heroId);

    void onCreate() override;
    void onBegin() override;

private:
    static constexpr int m_ActivityDaysNum = 7;
    void ShowNiuEggEffect();
    void openHeroes();

    std::vector<Ref<SevenLoginRewardItem>> m_RewardItems;  // those of days that have a gift
    Ref<Object> stairs_, skin_, eggs_;
    Ref<Label> label_day;
    Ref<PurseBar> purse_;
};
