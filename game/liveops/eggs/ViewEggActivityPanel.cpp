/*
 * Runs the screen of the egg machine: it offers the open boxes as tabs, takes a wish for a draw,
 * sends it and plays the answer until the eggs have burst. Draws for egg coins, coins or videos
 * meet in begin, which sets isDrawing_ and starts the routine draw. A draw ends in rest, which
 * clears the flag and then starts the next owed video draw or lets follow catch up with what
 * changed meanwhile. The purse holds the prizes before their eggs burst, so keepBack lowers the
 * shown amounts and showGiven raises them again, egg by egg.
 */
#include "game/liveops/eggs/ViewEggActivityPanel.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/activities/Festival.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Notices.h"
#include "game/core/TimeHelper.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/news/LocalEmailManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/liveops/eggs/ViewEggActivityBtnItem.h"
#include "game/liveops/eggs/ViewMakeEggItem.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/platform/channels/KqCdnManager.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/WaitingSign.h"
#include "game/ui/shop/FreeVideo.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<ViewEggActivityPanel> registered{"ViewEggActivityPanel"};

using Id = ActivityConstant;

Fields ViewEggActivityPanel::fields() {
    using Me = ViewEggActivityPanel;
    // Members are bound by their path in the panel's tree, so an object that is renamed or moved
    // there needs its new path here.
    return Fields{child("land", &Me::land_),
                  child("LockPanel", &Me::lockPanel),
                  child("purse", &Me::purse_),
                  child("home_eggCoin/eggCoin_label", &Me::eggCoin_label),
                  child("buyEggNumsPanel", &Me::buyEggNumsPanel),
                  child("activityDes", &Me::activityDes),
                  child("AllGo/allEggType", &Me::tabs_),
                  child("AllGo/activityTimeTip", &Me::activityTimeTip),
                  child("AllGo/broadCast/describe", &Me::broadCast),
                  child("AllGo/egg_rate_des", &Me::egg_rate_des),
                  child("AllGo/machine/body", &Me::body_),
                  child("AllGo/machine/window", &Me::window_),
                  child("AllGo/machine/eggPanel", &Me::gameAllBall),
                  child("AllGo/machine/eggAni", &Me::gameAni),
                  child("AllGo/machine/lightmanager", &Me::lights_),
                  child("AllGo/machine/sign/titleLabel", &Me::title_),
                  child("AllGo/machine/revealed", &Me::revealed_),
                  child("AllGo/machine/buttons/OneEggBtn", &Me::oneEggBtn),
                  child("AllGo/machine/buttons/TenEggBtn", &Me::tenEggBtn),
                  child("AllGo/machine/buttons/ads/AdsEggBtn", &Me::adsEggBtn),
                  child("AllGo/machine/buttons", &Me::prices_)};
}

Actions ViewEggActivityPanel::actions() {
    using Me = ViewEggActivityPanel;
    return Actions{action("OneEggClcikLogic", &Me::OneEggClcikLogic),
                   action("TenEggClickLogic", &Me::TenEggClickLogic),
                   action("LookAdsCilckLogic", &Me::LookAdsCilckLogic),
                   action("rates", &Me::showRates),
                   action("hideRates", &Me::hideRates),
                   action("close", &Me::close)};
}

void ViewEggActivityPanel::onCreate() {
    egg_rate_des->setActive(KqCdnManager::Instance()->getCdnData().show_egg_rate_des);
    activityDes->at<Label>("frame/Label")
        .setText(LanguageManager::Instance()->getLanguageByTIDWithLine("egg_rate_des"_tid));
    RefreshNiuEggNum();
    // Taking the wanted box also sets it back to 0, so a wish for a certain box counts for one
    // opening of the panel and not for the next.
    InitBoxType(std::exchange(ActivityConstant::shared().wanted, 0));
}

void ViewEggActivityPanel::onBegin() {
    // A purchase leads straight on to the draw. The count goes through drawForEggCoins again, so
    // the network, the box and the balance are checked anew.
    buyEggNumsPanel->bought.add(*this, [this](int count) {
        RefreshNiuEggNum();
        drawForEggCoins(count);
    });
    AccountSync::Instance()->ended.add(*this, &ViewEggActivityPanel::follow);
    // A draw that was given up may still be answered.
    EventDispatcher::shared().AddEventListener(eEventActivityEggBtnRefresh, *this, &ViewEggActivityPanel::follow);
    isThere();
}

/// Closes the panel and returns false if a sync has removed the box meanwhile.
bool ViewEggActivityPanel::isThere() {
    if (box()) return true;
    tellPlayer("board_expired_tips"_tid);
    UIManager::close(*this);
    return false;
}

/// A player who has watched a video gets the egg even if the panel closes before it is drawn.
void ViewEggActivityPanel::onDestroy() {
    if (game().world().isClosing()) return;
    // A draw whose crank is still turning is in this list too. It leaves the list just before draw
    // sends it, so no video is paid out twice.
    for (const EggDraw& draw : owed_) draw.send();
}

// The open box

const BoxEggActivityVarItem* ViewEggActivityPanel::box() const {
    // Looked up anew at each call, because a sync can take the box away and the result is null
    // then. RefreshActivityTime and terms() use the result without a check, so isThere() has to be
    // asked before them.
    return BoxEggActivityVarSystem::Instance()->GetBoxEggActivityVarItemOfBoxId(eggNumType);
}

static std::vector<int> openBoxes() {
    std::vector<int> numbers;
    for (const BoxEggActivityVarItem& box : BoxEggActivityVarSystem::Instance()->GetAllBoxVarItems())
        numbers.push_back(box.boxId);
    return numbers;
}

/// Begins with that box, if it is open.
void ViewEggActivityPanel::InitBoxType(int first) {
    // The tab at position i stands for boxes_[i], both when it is filled and when it is clicked.
    // The list is kept as it was when the tabs were made, and follow compares it with the current
    // one.
    boxes_ = openBoxes();
    // With the open boxes 3, 5 and 8, a wish for 5 gives tab 1. A wish for 4, or for a box that
    // has closed, finds nothing and gives tab 0.
    const auto wanted = std::ranges::find(boxes_, first);
    tabs_->show(
        "prefab/eggs/ViewEggActivityBtnItem"_template, boxes_.size(),
        [this](Object& tab, std::size_t i) {
            tab.get<ViewEggActivityBtnItem>()->SetCurBtnDesc(
                *BoxEggActivityVarSystem::Instance()->GetBoxEggActivityVarItemOfBoxId(boxes_[i]));
        },
        [this](std::size_t i) { ClickBoxTypeLogic(boxes_[i]); },
        wanted == boxes_.end() ? 0 : static_cast<std::size_t>(wanted - boxes_.begin()));
}

/// A box may open or close while this panel is open, and its eggs come back each day. A draw is shown to its end first.
void ViewEggActivityPanel::follow() {
    // Nothing is lost by leaving here: rest calls follow again once no draw is running or owed.
    if (isDrawing_) return;
    // The tabs are rebuilt only if the list has changed. The present box is passed on as the wish,
    // so the player stays on it while it is open.
    if (boxes_ != openBoxes()) InitBoxType(eggNumType);
    if (!isThere()) return;
    RefreshActivityTime();
    RefreshNiuEggNum();
    prices_->RefreshAdsNum();
}

void ViewEggActivityPanel::ClickBoxTypeLogic(int box) {
    // Set before the check, since box() looks for the number in eggNumType.
    eggNumType = box;
    if (!isThere()) return;
    const Festival& look = Festival::of(eggNumType);
    land_->show(eggNumType);
    body_->setPicture(look.machine);
    window_->setPicture(look.window);
    broadCast->setText(text(look.eggs));
    title_->setText(text("{box_limit_config.boxName}"_tids(terms().boxName)));
    lights_->setLightType(look.hasBlueLamps);
    RefreshActivityTime();
    prices_->show(eggNumType);
}

void ViewEggActivityPanel::RefreshActivityTime() {
    // A weekly festival hides its dates, but the text is filled in all the same, so the box must
    // be there in either case.
    activityTimeTip->setActive(!Festival::of(eggNumType).isWeekly);
    activityTimeTip->at<Label>("Label").setText(TimeHelper::dayOf(box()->startDate) + "～" +
                                                TimeHelper::dayOf(box()->endDate));
}

// With 12 egg coins, of which 3 are in eggs that have not burst, the label reads 9. Only the label
// is lowered; drawForEggCoins compares the price with the full balance.
void ViewEggActivityPanel::RefreshNiuEggNum() { eggCoin_label->setNumber(eggCoins() - eggCoinsKeptBack_); }

// Draws

void ViewEggActivityPanel::drawForEggCoins(int count) {
    // A click during a draw is dropped. The check for the box comes before terms(), which could
    // not be read without it.
    if (isDrawing_ || !hasNetwork() || !isThere()) return;
    if (eggCoins() < count) return buyEggNumsPanel->OpenBuyEggCoinPanel(count, true, terms());
    begin({.boxId = eggNumType, .num = count});
}

void ViewEggActivityPanel::LookAdsCilckLogic() {
    if (isDrawing_ || !hasNetwork() || !isThere()) return;
    // The box is remembered from the click, because another tab may be open when the video ends.
    // If the panel itself is gone by then, the draw is sent from here without a show.
    if (prices_->isForVideo())
        return watchVideo([panel = Ref<ViewEggActivityPanel>(this), box = eggNumType] {
            if (panel) return panel->drawForVideo(box);
            EggDraw{.boxId = box, .openType = Id::EGG_ACTIVITY_ADS}.send();
        });
    // The draws left for coins are checked before the price, so the buying panel does not open for
    // a draw that could not follow.
    if (box()->coinNum <= 0) return tellPlayer("timeNum_is_over"_tid);
    if (profile().CoinNum() < terms().coinEggNum)
        return buyEggNumsPanel->OpenBuyEggCoinPanel(Id::EGG_ACTIVITY_NUM_ONE, false, terms());
    begin({.boxId = eggNumType, .openType = Id::EGG_ACTIVITY_GOLD});
}

/// If another draw is running, this one waits for its turn.
void ViewEggActivityPanel::drawForVideo(int box) {
    // Put on the list even if the machine is idle: should the panel close before the crank has
    // turned, onDestroy finds the draw there and sends it.
    owed_.push_back({.boxId = box, .openType = Id::EGG_ACTIVITY_ADS});
    if (!isDrawing_) begin(owed_.front());
}

void ViewEggActivityPanel::begin(const EggDraw& wanted) {
    isDrawing_ = true;
    // The lock covers draws of the default kind. For videos and coins, isDrawing_ alone turns
    // further draws away.
    lockPanel->setActive(wanted.openType == Id::EGG_ACTIVITY_DEFAULT);
    run(draw(wanted));
}

// The draw is taken by value, because begin may be given a reference to owed_.front(), and that
// element is erased while this routine still needs it.
Routine ViewEggActivityPanel::draw(EggDraw wanted) {
    constexpr float works = 1, patience = 10;
    lights_->runEffectAddSpeed();
    co_await turn(wanted.openType != Id::EGG_ACTIVITY_DEFAULT ? *adsEggBtn : wanted.num == 1 ? *oneEggBtn : *tenEggBtn);
    // From here on the draw is sent by this routine, so onDestroy must not find it any more. It is
    // the first on the list, since video draws start from the front and new ones join at the back.
    if (wanted.openType == Id::EGG_ACTIVITY_ADS) owed_.erase(owed_.begin());
    std::optional<WaitingSign> sign(std::in_place);
    auto answer = wanted.send();
    // After 10 seconds the wait is given up and the draw is treated as failed, although the server
    // may have made it. A late answer is followed up by the listener set in onBegin.
    waitAtMost(patience, *this, answer);
    const auto drawn = co_await answer;
    sign.reset();
    const auto prizes = drawn ? EggPrize::of(*drawn) : std::vector<EggPrize>();
    // Held back before the label is refreshed, or the new egg coins would show while their egg is
    // still closed.
    keepBack(prizes);
    RefreshNiuEggNum();
    prices_->RefreshAdsNum();
    if (!drawn) {
        const bool isOnline = DeviceHelper::isNetworkReady();
        TipsManager::Instance()->showTipOnce(
            "[ffff00]" + text(isOnline ? "net_error_check_your_net"_tid : "no_network_connection"_tid));
        lights_->runEffectReset();
        // An answer that refuses the draw hints that the account here is out of date. The end of
        // the sync calls follow, which rebuilds the tabs if a box has gone.
        if (drawn.isAnswered()) AccountSync::Instance()->syncUserData();  // the box may have closed
        co_return rest();
    }
    gameAllBall->hide();
    gameAni->show();
    co_await seconds(works);
    gameAni->hide();
    lockPanel->hide();
    // Without prizes no reveal opens whose closing could call rest, so it is called here;
    // otherwise isDrawing_ would stay set and the machine would take no more draws. With prizes,
    // the flag stays set past the end of this routine until the reveal is closed.
    if (prizes.empty()) co_return rest();
    reveal().setPrice(prices_->perEgg());
    reveal().RefreshRewardPanel(prizes);
    lights_->runEffectOfFlash();
}

Routine ViewEggActivityPanel::turn(const Object& crank) const {
    constexpr float turning = 0.3f, back = 0.2f;
    constexpr vec3 quarter{0, 0, -90};
    Object& handle = crank.at("handle");
    AudioManager::Instance()->playNote("crank"_sound);
    co_await tweenEnd(turnTo(handle, quarter, turning));
    // Not waited for: the draw goes on while the handle swings back.
    turnTo(handle, vec3(0), back);
}

/// This part is as large as the rest of the panel, so it is created with the first eggs, not with the panel.
EggReveal& ViewEggActivityPanel::reveal() {
    // Later draws use the same copy, so the signals below are connected once and no prize is
    // counted twice.
    if (rewardPanel) return *rewardPanel;
    rewardPanel =
        game().part<Templates>().copy("UIPanels/getOneRewardPanel"_template, revealed_.get())->get<EggReveal>();
    rewardPanel->closed.add(*this, &ViewEggActivityPanel::rest);
    rewardPanel->again.add(*this, &ViewEggActivityPanel::drawAgain);
    for (ViewMakeEggItem* place : rewardPanel->object().allInChildren<ViewMakeEggItem>())
        place->shown.add(*this, [this, place](const PropVarDataItem& given) { showGiven(place->object(), given); });
    return *rewardPanel;
}

/// The prizes are already in the purse. This holds them back on the screen until their egg has burst.
void ViewEggActivityPanel::keepBack(const std::vector<EggPrize>& prizes) {
    // What was given counts, not what was drawn, as the two can differ. Egg coins are also added
    // up here because their label is separate from the purse bar: eggs with 2, 1 and 2 of them
    // hold back 5.
    for (const auto& [drawn, given] : prizes) {
        purse_->keepBack(given.propId, given.propNum);
        if (given.propId == Id::PROP_ID_EGG_NIU) eggCoinsKeptBack_ += given.propNum;
    }
}

// Releases the same amounts that keepBack added for this prize, so the two must change together.
void ViewEggActivityPanel::showGiven(const Object& place, const PropVarDataItem& given) {
    purse_->gain(given.propId, given.propNum, place);
    if (given.propId == Id::PROP_ID_EGG_NIU) eggCoinsKeptBack_ -= given.propNum;
    RefreshNiuEggNum();
}

/// Makes the machine ready for the next draw.
void ViewEggActivityPanel::rest() {
    lockPanel->hide();
    gameAni->hide();
    gameAllBall->show();
    // Cleared before begin and follow, since follow returns at once while it is set.
    isDrawing_ = false;
    // The reveal can be closed before each prize was shown. Dropping what is still held back
    // brings the numbers up to the real balance.
    purse_->keepNothingBack();
    eggCoinsKeptBack_ = 0;
    RefreshNiuEggNum();
    // Owed videos go first, each for the box it was watched for, which need not be the open tab.
    // follow gets its turn after the last of them.
    if (!owed_.empty()) return begin(owed_.front());
    follow();
}

void ViewEggActivityPanel::drawAgain(int count) {
    // A box with an unknown number is drawn from all the same, only without a report.
    if (const Festival* known = Festival::find(eggNumType))
        KqTK::TKEvent(count == Id::EGG_ACTIVITY_NUM_ONE ? known->reports.egg : known->reports.tenEggs);
    drawForEggCoins(count);
}

void ViewEggActivityPanel::close() {
    UIManager::close(*this);
    EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
    LocalEmailManager::Instance()->TrySyncNewEamil();
}
