#pragma once
#include "engine/object/Signal.h"
#include "game/liveops/eggs/EggDraw.h"

/// Shows what the eggs held, one after the other, until the player has seen all and taps it away or wants more.
class EggReveal : public Component {
public:
    static auto fields() {
        return Fields{child("oneGo", &EggReveal::oneGo), child("tenGo", &EggReveal::tenGo),
                      child("seen", &EggReveal::seen_)};
    }
    static auto actions() {
        return Actions{action("CloseRewardPanel", &EggReveal::CloseRewardPanel),
                       action("AgainOneEggLogic", &EggReveal::AgainOneEggLogic),
                       action("AgainEggTenLogic", &EggReveal::AgainEggTenLogic)};
    }

    void RefreshRewardPanel(const std::vector<EggPrize>& prizes);

    Signal<> closed;
    Signal<int> again;  ///< after it was closed: so many more are wanted

private:
    void AddCloseRewardBtnEventLogic();
    void CloseRewardPanel();
    void AgainOneEggLogic() { drawAgain(ActivityConstant::EGG_ACTIVITY_NUM_ONE); }
    void AgainEggTenLogic() { drawAgain(ActivityConstant::EGG_ACTIVITY_NUM_TEN); }
    void drawAgain(int count);

    Ref<Object> oneGo, tenGo, seen_;
    int hero_ = 0;  // that came out; 0: none
};
