#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "game/liveops/eggs/EggDraw.h"

/// Shows the contents of the eggs, one after the other. Then the player closes it or draws again.
class EggReveal : public Component {
public:
    static auto fields() {
        return Fields{child("oneGo", &EggReveal::oneGo), child("tenGo", &EggReveal::tenGo),
                      child("seen", &EggReveal::seen_), child("seen/oneEggAgainBtn/cost/price", &EggReveal::onePrice_),
                      child("seen/tenEggAgainBtn/cost/price", &EggReveal::tenPrice_)};
    }
    static auto actions() {
        return Actions{action("CloseRewardPanel", &EggReveal::CloseRewardPanel),
                       action("AgainOneEggLogic", &EggReveal::AgainOneEggLogic),
                       action("AgainEggTenLogic", &EggReveal::AgainEggTenLogic)};
    }

    void RefreshRewardPanel(const std::vector<EggPrize>& prizes);
    /// Says what drawing again costs. It always takes egg coins, also after a free egg.
    void setPrice(int perEgg);

    Signal<> closed;
    Signal<int> again;  ///< the player wants to draw this many eggs again; sent after the panel has closed

private:
    void AddCloseRewardBtnEventLogic();
    void CloseRewardPanel();
    void AgainOneEggLogic() { drawAgain(ActivityConstant::EGG_ACTIVITY_NUM_ONE); }
    void AgainEggTenLogic() { drawAgain(ActivityConstant::EGG_ACTIVITY_NUM_TEN); }
    void drawAgain(int count);

    Ref<Object> oneGo, tenGo, seen_;
    Ref<Label> onePrice_, tenPrice_;
    int hero_ = 0;  // the hero that was drawn; 0: none
};
