/*
 * Runs the offer from its first tick to the revival or the end of the match. Opening stamps
 * `WayBack` with the time and copies its prices; then the clock ticks ten times a second until
 * zero, a choice or a pause stops it. Diamonds, coins and video all pass through `canRelive` and
 * end in `gotoRelive`, which leaves the price in `WayBack` before the match goes on. Too little
 * money leads through a dialog and perhaps the store, and `reopen` shows the panel again with the
 * time that was left.
 */
#include "game/match/panels/UIRelivePanel.h"

#include <cmath>

#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/Notices.h"
#include "game/core/text/Fill.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/match/Aftermath.h"
#include "game/net/NetUtil.h"
#include "game/net/online/WayBack.h"
#include "game/platform/AdsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/consent/Advertisements.h"
#include "game/ui/UIManager.h"
#include "game/ui/shop/StoreFront.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/CommonTips.h"

static const Registered<UIRelivePanel> registered{"UIRelivePanel"};

Fields UIRelivePanel::fields() {
    return Fields{child("bg/hint", &UIRelivePanel::m_labelReliveTips),
                  child("bg/clock/number", &UIRelivePanel::m_labelCountDown),
                  child("bg/clock/ring", &UIRelivePanel::m_spr360),
                  child("bg/diamonds/cost/price", &UIRelivePanel::m_labelReliveCost),
                  child("bg/coins/cost/price", &UIRelivePanel::m_labelReliveCoinCost3),
                  child("bg/purse/diamonds/text", &UIRelivePanel::m_labelDiamondNum),
                  child("bg/purse/coins/text", &UIRelivePanel::m_labelCoinNum),
                  child("bg/video", &UIRelivePanel::m_btnFreeRelive),
                  child("bg/diamonds", &UIRelivePanel::m_btnRelive),
                  child("bg/coins", &UIRelivePanel::m_btnReliveCoin),
                  child("bg/Return", &UIRelivePanel::returnButton)};
}

void UIRelivePanel::onCreate() {
    AdsManager::Instance()->ShowBannerAd();
    WayBack::now().offeredSince = NetUtil::GetTimeStamp() / 1000;  // anew, after a visit to the store
    setPrices();
    showPurse();
    showHint();
    showButtons();
}

void UIRelivePanel::onBegin() {
    constexpr float thinking = 5;  // before a hasty tap can give up
    after(thinking, &UIRelivePanel::ShowReturnBtn);
    startCountDown();
}

// The offer

static bool isVideoReady() { return Advertisements::Instance()->IsRewardVideoAvailable(); }
/// When the player has too little money, the store may sell more.
static bool canAfford(double price, int owned, UIType store) { return owned >= price || StoreFront::sells(store); }
static bool canPayDiamonds(double price) { return canAfford(price, profile().DiamondNum(), UI_DiamondStore); }
static bool canPayCoins(double price) { return canAfford(price, profile().CoinNum(), UI_GlodCoinStore); }

// Needs no open panel: it reads the prices from `WayBack`, not from the panel's copies. One
// possible way is enough.
bool UIRelivePanel::hasWayBack() {
    const WayBack& wayBack = WayBack::now();
    return isVideoReady() || canPayDiamonds(wayBack.diamonds()) || canPayCoins(wayBack.coins());
}

void UIRelivePanel::setPrices() {
    reviveDiamonsNew = WayBack::now().diamonds();
    reviveCoinNew = WayBack::now().coins();
    m_labelReliveCost->setText(filled("{}", reviveDiamonsNew));
    m_labelReliveCoinCost3->setNumber(reviveCoinNew);
}

void UIRelivePanel::showPurse() {
    m_labelDiamondNum->setNumber(profile().DiamondNum());
    m_labelCoinNum->setNumber(profile().CoinNum());
}

/// Tells players who were close to the next level how little was missing.
void UIRelivePanel::showHint() {
    constexpr float close = 5, points = 10;  // experience, and what each is worth
    const LevelManager& own = *LevelManager::Instance();
    // The entry under the current level holds the experience at which the next one begins. With
    // 100 needed and 97 reached, 100 <= 97 + 5 is close, and the hint names (100 - 97) * 10 = 30
    // points. At the top level, or without an entry, the general text is shown.
    const auto next = own.m_expList.find(own.getLevel());
    const bool isClose =
        own.getLevel() < own.MaxLevel() && next != own.m_expList.end() && next->second <= own.CurrentExp() + close;
    if (!isClose) return m_labelReliveTips->setText(text("revive_desc_2"_tid));
    const long missing = std::lround((next->second - own.CurrentExp()) * points);
    m_labelReliveTips->setText(filled(text("revive_desc_1"_tid), missing, "Lv" + std::to_string(own.getLevel() + 1)));
}

void UIRelivePanel::showButtons() {
    const bool hasVideo = isVideoReady();
    m_btnFreeRelive->setActive(hasVideo);
    // Video and coins exclude each other, while diamonds are offered either way.
    m_btnReliveCoin->object().setActive(!hasVideo);
    // A button stays enabled when the money is short but the store can sell more; a tap then leads
    // to `offerStore`.
    m_btnRelive->setEnabled(canPayDiamonds(reviveDiamonsNew));
    m_btnReliveCoin->setEnabled(canPayCoins(reviveCoinNew));
}

// The countdown

void UIRelivePanel::startCountDown() {
    // Begin and resume can both lead here. Without the cancel, two timers could run and the time
    // would pass twice as fast.
    cancel(&UIRelivePanel::countDown);
    every(0, 0.1f, &UIRelivePanel::countDown);
}

void UIRelivePanel::countDown() {
    --m_nCountDownTime;
    const int rest = m_nCountDownTime % 10;
    // The ring shows the tenths within the current second and the label rounds up. At 99 ticks the
    // ring is at 0.9 and the label says 10; at 91 they are 0.1 and still 10; at 90 the ring is
    // full again and the label says 9.
    m_spr360->setAmount(rest == 0 ? 1 : static_cast<float>(rest) / 10);
    if (m_nCountDownTime < 1) {
        UIManager::close(*this);
        return giveUp();
    }
    m_labelCountDown->setNumber((m_nCountDownTime + 9) / 10);
}

void UIRelivePanel::onPause() { cancel(&UIRelivePanel::countDown); }

/// The panel comes back to the front. Not after a video: its own end decides what happens.
void UIRelivePanel::onResume() {
    // Seconds that must remain of the server's limit for the offer to go on after a break. With a
    // `ReviveTimeout` of 90, coming back more than 60 seconds after the offer is too late.
    constexpr int spare = 30;
    if (isWatching_) return;
    if (!isTooLate(spare)) return startCountDown();
    tellPlayer("tips_watch_video_overtime"_tid);
    UIManager::close(*this);
    giveUp();
}

bool UIRelivePanel::isTooLate(int spare) const {
    // The division by 1000 matches the one that set `offeredSince`, so both sides are in the same
    // unit. A larger `spare` makes the offer end earlier.
    return NetUtil::GetTimeStamp() / 1000 - WayBack::now().offeredSince > WayBack::now().ReviveTimeout - spare;
}

// The player's choice

void UIRelivePanel::onClickReliveBtn() {
    cancel(&UIRelivePanel::countDown);
    // A player who owns exactly the price can pay. The store comes before `canRelive`, so the time
    // limit is checked only when the money is there.
    if (reviveDiamonsNew > profile().DiamondNum()) return offerStore(UI_DiamondStore);
    if (!canRelive()) return;
    gotoRelive(0, static_cast<int>(reviveDiamonsNew));
}

void UIRelivePanel::onClickReliveByCoin() {
    cancel(&UIRelivePanel::countDown);
    if (reviveCoinNew > profile().CoinNum()) return offerStore(UI_GlodCoinStore);
    if (!canRelive()) return;
    gotoRelive(reviveCoinNew, 0);
}

void UIRelivePanel::onClickAdVideBtn() {
    cancel(&UIRelivePanel::countDown);
    // The video may have gone since the buttons were drawn. Drawing them again then brings up the
    // coin button in its place.
    if (!isVideoReady()) {
        tellPlayer("ads_free_goldencoins_tips2"_tid);
        return showButtons();
    }
    // Must be set before the video starts, because `onResume` reads it to leave the countdown and
    // the time limit alone.
    isWatching_ = true;
    // The panel may be gone by the time the video ends, so the callback tests its reference first.
    Advertisements::Instance()->ShowRewardedVideo([panel = Ref<UIRelivePanel>(this)](bool isCompleted) {
        if (panel) panel->OnVideoAdComplete(isCompleted);
    });
}

void UIRelivePanel::OnVideoAdComplete(bool isCompleted) {
    isWatching_ = false;
    // The order matters: `canRelive` may close the panel and end the match, so it is asked only
    // after a completed video. Both prices are 0 because the video was the payment.
    if (isCompleted && canRelive()) gotoRelive(0, 0);
}

void UIRelivePanel::onClickCloseBtn() {
    WayBack::now().ReliveTimes = 0;
    UIManager::close(*this);
    giveUp();
    AdsManager::Instance()->DestroyBannerAd();
}

void UIRelivePanel::giveUp() { GameConfigs::GameOver(GameConfigs::GameOverType::GameOver); }

/// The server waits only for a limited time. After that the match is over, and nothing is charged.
bool UIRelivePanel::canRelive() {
    if (!MatchPlan::now().isOnline) return true;
    const bool tooLate = isTooLate(0);
    if (!tooLate && DeviceHelper::isNetworkReady()) return true;
    if (tooLate) tellPlayer("tips_watch_video_overtime"_tid);
    UIManager::close(*this);
    giveUp();
    return false;
}

void UIRelivePanel::gotoRelive(int coins, int diamonds) {
    WayBack& wayBack = WayBack::now();
    // The price goes into `WayBack` before `PopAll` closes the panel, and nothing after that reads
    // the panel's members. At home the payment follows the revival; for an online match this
    // method starts the return and does not pay here.
    wayBack.dueCoins = coins;
    wayBack.dueDiamonds = diamonds;
    wayBack.addReviveTime();
    UIManager::PopAll();
    GameValues::Instance()->enableSticks(true);
    if (MatchPlan::now().isOnline) return reviveInRoom();
    reviveAtHome();
    SkillManager::Instance()->showSkill();  // a player who pays may choose another skill
    payWayBack();
}

// Not enough money

void UIRelivePanel::reopen(UIType type, int countDown) {
    // The time is set after opening, so it replaces the default of 100 tenths. If the panel can't
    // be opened, nothing happens.
    if (auto* panel = UIManager::open<UIRelivePanel>(type)) panel->setCountDownTime(countDown);
}

/// The match waits until the player has decided. The dialog and the store both lead back to this panel.
void UIRelivePanel::offerStore(UIType store) {
    // The time and the panel's own type must be read before the close below, which takes the panel
    // off the stack. The callback gets them as copies and doesn't touch the closed panel.
    const int left = m_nCountDownTime;
    const UIType own = UIManager::GetStackTopUIType();
    const bool isForCoins = store == UI_GlodCoinStore;
    UIManager::close(*this);
    CommonTips* dialog = UIManager::open<CommonTips>(UI_CommonTips);
    if (!dialog) return reopen(own, left);
    GameValues::Instance()->enableSticks(false);
    dialog->SetTips(SINGLE_BUTTON, text(isForCoins ? "coins_not_enough_desc"_tid : "gems_not_enough_desc"_tid),
                    [store, own, left](TpisClickType clicked) {
                        UIManager::PopUI(UI_CommonTips);
                        // The left button cancels and never reaches the store. Otherwise the store
                        // gets the type and the time for the way back; if it doesn't open, the
                        // panel returns at once. With 63 tenths left, it goes on from 63.
                        if (clicked == LEFT_BUTTON || !StoreFront::open(store, own, left)) reopen(own, left);
                    });
    dialog->SetPicture(isForCoins ? "coin3"_picture : "gem3"_picture);
    dialog->SetSingleButtonText(text("not_enough_button_buy"_tid));
    dialog->AddLeftButton(text("button_cancel"_tid));
}
