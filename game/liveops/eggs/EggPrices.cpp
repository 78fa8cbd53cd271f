/*
 * Keeps the prices and the remaining draws beside the cranks up to date. show chooses the box, and
 * RefreshAdsNum draws everything and remembers in isForVideo_ whether a video was on offer.
 * onFrame compares this with the present state and draws again only when it differs. isForVideo
 * and perEgg keep their initial values until a known box has been shown.
 */
#include "game/liveops/eggs/EggPrices.h"

#include "game/activities/Festival.h"
#include "game/platform/consent/Advertisements.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<EggPrices> registered{"EggPrices"};

Fields EggPrices::fields() {
    using Me = EggPrices;
    return Fields{child("oneEggNum", &Me::onePrice_),
                  child("tenEggNum", &Me::tenPrice_),
                  child("ads", &Me::ads_),
                  child("ads/redotSp", &Me::redotSp),
                  child("ads/adsEggBtnLabel", &Me::adsText_),
                  child("ads/lastNum", &Me::lastNum),
                  child("ads/eggNum", &Me::adsNote_),
                  child("ads/coinNum", &Me::coinPrice_),
                  child("ads/coinNum/num", &Me::coinEggNum_)};
}

/// Places the picture of an egg coin behind the number.
static void setPrice(Label& price, int coins) {
    constexpr float gap = 4;
    price.setText(std::to_string(coins) + text("times"_tid));
    // The text must be set first, because its new width places the coin: a text 80 wide puts it at
    // x = 84.
    Transform& coin = price.object().at("coin").transform();
    coin.setPosition({price.textSize().x + gap, coin.position().y, 0});
}

void EggPrices::show(int box) {
    box_ = box;
    RefreshAdsNum();
}

// Needs a known box; both callers test box() before they come here.
bool EggPrices::hasVideo() const { return box()->advNum >= 1 && Advertisements::Instance()->IsRewardVideoAvailable(); }

/// Videos may become available or run out at any time.
void EggPrices::onFrame() {
    if (box() && hasVideo() != isForVideo_) RefreshAdsNum();
}

void EggPrices::RefreshAdsNum() {
    constexpr float spent = 0.5f;
    const BoxEggActivityVarItem* now = box();
    // An unknown box leaves the texts and the mode as they were.
    if (!now) return;
    const BoxLimitDicItem& terms = *now->GetBoxLimitDicItem();
    perEgg_ = terms.costEggNums;
    setPrice(*onePrice_, perEgg_);
    setPrice(*tenPrice_, perEgg_ * ActivityConstant::EGG_ACTIVITY_NUM_TEN);

    isForVideo_ = hasVideo();
    // Counts only the way that is open now: with 2 videos and 3 coin draws left, but no video
    // ready, it shows 3.
    const int left = isForVideo_ ? now->advNum : now->coinNum;
    ads_->setActive(terms.adcLimitNum >= 1);
    // A used-up crank is only dimmed to half; it stays active. The line above hides it entirely
    // for boxes whose adcLimitNum is below 1.
    ads_->transform().setAlpha(left > 0 ? 1 : spent);
    adsText_->setText(text(isForVideo_ ? "ads_capsule"_tid : "gold_capsule"_tid));
    lastNum->setText(text("remain"_tid) + std::to_string(left));
    adsNote_->setActive(isForVideo_);
    coinPrice_->setActive(!isForVideo_);
    coinEggNum_->setText(std::to_string(terms.coinEggNum) + text("time_to_gang"_tid));
    redotSp->setActive(Festival::of(box_).isWeekly && BoxEggActivityVarSystem::Instance()->HasAdvAndCoinNums());
}
