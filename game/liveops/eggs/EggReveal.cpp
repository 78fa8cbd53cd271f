/*
 * Reveals the prizes of a draw and holds back the controls until the time for looking is over.
 * RefreshRewardPanel fills the places, remembers a new hero in hero_ and starts the timer. When it
 * ends, the controls appear and the hero is celebrated. Drawing again first closes the panel, so
 * `closed` is sent before `again`.
 */
#include "game/liveops/eggs/EggReveal.h"

#include <algorithm>

#include "game/liveops/eggs/ViewMakeEggItem.h"
#include "game/ui/heroes/HeroFeast.h"

static const Registered<EggReveal> registered{"EggReveal"};

void EggReveal::RefreshRewardPanel(const std::vector<EggPrize>& prizes) {
    constexpr float lookAtOne = 3, afterLast = 2;
    const bool isSingle = prizes.size() == 1;
    Object& places = isSingle ? *oneGo : *tenGo;
    object().show();
    seen_->hide();
    oneGo->setActive(isSingle);
    tenGo->setActive(!isSingle);
    for (ViewMakeEggItem* place : places.allInChildren<ViewMakeEggItem>()) {
        // The order among siblings decides which prize a place shows. Places beyond the last prize
        // are only reset.
        const int index = place->object().siblingIndex();
        place->reset();
        if (index < static_cast<int>(prizes.size())) place->SetCurProp(prizes[index].drawn, prizes[index].given, index);
    }
    // Only the first new hero is kept for the celebration, even if there are several.
    const auto hero = std::ranges::find_if(prizes, &EggPrize::isNewHero);
    hero_ = hero == prizes.end() ? 0 : hero->given.propId;
    // One egg gets 3, while ten get 10 + 2 = 12, so the time grows with the number of prizes.
    after(isSingle ? lookAtOne : static_cast<float>(prizes.size()) + afterLast,
          &EggReveal::AddCloseRewardBtnEventLogic);
}

void EggReveal::setPrice(int perEgg) {
    onePrice_->setNumber(perEgg);
    tenPrice_->setNumber(perEgg * ActivityConstant::EGG_ACTIVITY_NUM_TEN);
}

void EggReveal::AddCloseRewardBtnEventLogic() {
    seen_->show();
    if (hero_ != 0) HeroFeast::celebrate(hero_);
}

void EggReveal::CloseRewardPanel() {
    object().hide();
    closed();
}

void EggReveal::drawAgain(int count) {
    CloseRewardPanel();
    again(count);
}
