/*
 * Opens a gift box with the coins of the last match and may let a video raise them. After a short
 * pause `onCreate` leads to `OpenGiftBox`, which shows the coins and then lets `ShowVideoButton`
 * choose the buttons. A completed video comes back through `OnVideoAdComplete`. `finalReward`
 * holds the amount on show, and `OnCloseClick` sets `isTaken_`, after which a video can no longer
 * change it.
 */
#include "game/match/panels/GiftBoxPanelManager.h"

#include "engine/motion/Clips.h"
#include "engine/widget/Tweens.h"
#include "game/arena/AgeManager.h"
#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/match/Match.h"
#include "game/match/end/GameOverGiftManager.h"
#include "game/match/end/Settlement.h"
#include "game/platform/AdsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/consent/Advertisements.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<GiftBoxPanelManager> registered{"GiftBoxPanelManager"};

Fields GiftBoxPanelManager::fields() {
    using Me = GiftBoxPanelManager;
    return Fields{child("returnContainer/Return", &Me::closeButton),
                  child("boxContainer/box/box1", &Me::mCommonBox),
                  child("boxContainer/fx_open", &Me::fx_open),
                  child("boxContainer/coin_num", &Me::coin_num),
                  child("boxContainer/gem_num", &Me::gem_num),
                  child("boxContainer/coin_num/all/sum/Number", &Me::coinText),
                  child("boxContainer/scaleContainer/Button_Play", &Me::mVedioBtn),
                  child("boxContainer/scaleContainer/Button_Play/multiple", &Me::multiple_),
                  child("boxContainer/scaleContainer/receiveLabel", &Me::receiveLabel),
                  child("boxContainer/scaleContainer/take", &Me::m_btnGetReward),
                  child("boxContainer/scaleContainer/BestScore", &Me::bestScore),
                  child("boxContainer/scaleContainer/BestScore/title_bg", &Me::titlebg_),
                  child("boxContainer/scaleContainer/BestScore/title_Label", &Me::maxScoreTips1),
                  child("boxContainer/scaleContainer/BestScore/score_Label", &Me::labelMaxScore)};
}

void GiftBoxPanelManager::onCreate() {
    constexpr float anticipation = 0.5f;
    AdsManager::Instance()->ShowBannerAd();
    Match::Instance()->resetAndPause();  // the box may stay open for long
    showWhy();
    after(anticipation, &GiftBoxPanelManager::OpenGiftBox);
}

/// Says why there is a box: a good score, luck, or just the match.
void GiftBoxPanelManager::showWhy() {
    const bool isBest = GameOverGiftManager::Instance()->isDaysBest;
    const bool isLucky = GameOverGiftManager::Instance()->isRandomProbability;
    // Luck goes before a best score in the text. If both hold, the lucky text appears together
    // with the score, because the score depends on `isBest` alone.
    maxScoreTips1->setText(text(isLucky ? "open_chest_super_luck"_tid : "best_score_today"_tid));
    if (isLucky) titlebg_->setTint(Colour::hex(0x61A951));
    for (Object* part : {&titlebg_->object(), &maxScoreTips1->object()}) part->setActive(isBest || isLucky);
    labelMaxScore->object().setActive(isBest);
    // Leaves out the arena's factor: at a factor of 2, a score of 1200 is shown as 600.
    labelMaxScore->setNumber(Outcome::last().score / AgeManager::Instance()->getArenaTimes());
}

void GiftBoxPanelManager::tell(TextId what) {
    TipsManager::Instance()->showTipOfTID(what, true);
    // Lets the player leave when no video can be shown, without waiting for the delay in
    // `ShowVideoButton`.
    closeButton->show();
}

void GiftBoxPanelManager::OpenGiftBox() {
    if (!DeviceHelper::isNetworkReady()) {
        tell("no_network_connection"_tid);
        // This also hides the close button that `tell` has just shown.
        return OnCloseClick();
    }
    finalReward = Settlement::Instance()->worth();
    if (finalReward <= 0) return OnCloseClick();

    saved().SetGiftBoxClick();
    bestScore->hide();
    mCommonBox->get<Clips>()->play("open"_clip);
    fx_open->show();
    showCoinGiftNum(finalReward);
    ShowVideoButton();
}

void GiftBoxPanelManager::show(Object& sum, int count) {
    sum.show();
    sum.at<Label>("all/sum/Number").setNumber(count);
}

/// While a video can multiply the coins, the button that closes the panel appears only after a few seconds. When the
/// day does not allow as many, the button says how many come.
void GiftBoxPanelManager::ShowVideoButton() {
    constexpr float tempting = 10;
    // `most` is the worth with a video and `finalReward` the worth without one; a video is offered
    // only if it brings more.
    const int times = profile().videoGetCoinMultiple(), most = Settlement::worth(true);
    const bool hasVideo = most > finalReward && Advertisements::Instance()->IsRewardVideoAvailable();
    mVedioBtn->setActive(hasVideo);
    receiveLabel->setActive(hasVideo);
    m_btnGetReward->setActive(!hasVideo);
    // With 30 coins and a multiple of 3, a `most` of 90 gives "X3". If `most` is only 60, that is
    // below 90 and the text is "+30".
    multiple_->setText(most < finalReward * times ? "+" + std::to_string(most - finalReward)
                                                  : "X" + std::to_string(times));
    if (hasVideo) after(tempting, &GiftBoxPanelManager::ShowCloseButtonLogic);
}

void GiftBoxPanelManager::OnVedioClick() {
    if (!DeviceHelper::isNetworkReady()) return tell("no_network_connection"_tid);
    if (!Advertisements::Instance()->IsRewardVideoAvailable()) return tell("ads_free_goldencoins_tips2"_tid);
    // The video may outlast the panel, so the callback holds a `Ref` and does nothing once the
    // panel is gone.
    Advertisements::Instance()->ShowRewardedVideo([box = Ref<GiftBoxPanelManager>(this)](bool completed) {
        if (box) box->OnVideoAdComplete(completed);
    });
}

/// Only one video counts; its button goes away afterwards.
void GiftBoxPanelManager::OnVideoAdComplete(bool completed) {
    Settlement& match = *Settlement::Instance();
    // Leaves the coins alone if the video was not completed, if the player has already taken them,
    // or if an earlier video counted for this match.
    if (!completed || isTaken_ || match.watchTheVideo) return;
    // Set before `owe` and `worth`, so that both are called with the video counted.
    match.watchTheVideo = true;
    match.owe();
    // `std::exchange` stores the new worth and returns the old one, which the count below needs
    // for its length.
    const int before = std::exchange(finalReward, match.worth());
    constexpr float coinsPerSecond = 180;
    // The time follows from the gain: 90 more coins at 180 a second take 0.5 seconds. Linear
    // easing keeps that speed even.
    countTo(*coinText, finalReward, static_cast<float>(finalReward - before) / coinsPerSecond).ease = Ease::linear;
    mVedioBtn->hide();
    receiveLabel->hide();
    m_btnGetReward->show();
}

/// The panel stays open, without buttons, until the server has answered for the match.
void GiftBoxPanelManager::OnCloseClick() {
    isTaken_ = true;
    cancelAll();
    // The counterpart of `ShowBannerAd` in `onCreate`.
    AdsManager::Instance()->DestroyBannerAd();
    for (const Ref<Object>& way : {closeButton, mVedioBtn, receiveLabel, m_btnGetReward}) way->hide();
}
