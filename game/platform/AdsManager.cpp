/*
 * Keeps the day's ad counters and spaces out the ads that interrupt the game. initData loads or
 * renews the counters, and the setters write each change to the saved data at once, so memory and
 * storage agree. An interruption goes from endGameAndCheckInsert through ShowInterstitial to
 * InterstitialClosed, whose time stamp holds back the next one. The timing values can be replaced
 * by a configuration.
 */
#include "game/platform/AdsManager.h"

#include "game/core/AtConfig.h"
#include "game/core/Day.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Player.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/platform/AndroidNativeUtils.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/consent/Advertisements.h"
#include "game/platform/consent/QvnGDPRUtils.h"

template class Singleton<AdsManager>;

static const Registered<AdsManager> registered{"AdsManager"};

namespace {
struct Timing {
    int insertScreenValidTime = 0, insertScreenInterval = 0, insertScreenAdOverTime = 0;  ///< 0: as before
    WIRE(insertScreenValidTime, insertScreenInterval, insertScreenAdOverTime)
};

// Each value is taken by itself: 0, 5, 0 changes only insertScreenInterval. A value can therefore
// not be set to 0 this way.
void takeTiming(const Timing& told) {
    AdsManager& ads = *AdsManager::Instance();
    if (told.insertScreenValidTime != 0) ads.insertScreenValidTime = told.insertScreenValidTime;
    if (told.insertScreenInterval != 0) ads.insertScreenInterval = told.insertScreenInterval;
    if (told.insertScreenAdOverTime != 0) ads.insertScreenAdOverTime = told.insertScreenAdOverTime;
}

const AtConfig timing{takeTiming};
}  // namespace

void AdsManager::onCreate() {
    Advertisements& ads = *Advertisements::Instance();
    if (!ads.UserConsentWasSet()) {
        ads.SetUserConsent(true);
        DeviceHelper::InsertScreenAdShowInformed(true);
    }
    ads.Initialize();
    QvnGDPRUtils::Initialize();
}

void AdsManager::onBegin() {
    isExistGoogleMarket = AndroidNativeUtils::Instance()->isExistGoogleMarket();
    curVideoChannel = ID_Supersonic;
    curInsertChannel = ID_InsertScreen;
}

// The key for the number of videos left before the last renewal. initData writes it and
// takeDayBack reads it.
static constexpr std::string_view videosBefore = "LoginVideoCount before";

void AdsManager::initData() {
    // With <= and not ==, a clock that was set back to an earlier day loads the saved counters too
    // and does not hand out new ones.
    if (Day::Instance()->today() <= saved().getFistActivateDate()) {
        setCurVideoNum(saved().GetLoginVideoCount());
        setCurInsertNum(saved().GetInsertScreenCount());
        setCurInsertValidNum(saved().GetInsertScreenValidNum());
        Debugger::Log("AdsManager today curInsertNum is " + std::to_string(curInsertNum_));
        return;
    }
    constexpr int videosOfADay = 5;
    // Must come before setCurVideoNum, which overwrites the saved count that is being kept here.
    saved().save(videosBefore, saved().GetLoginVideoCount());
    setCurVideoNum(videosOfADay);
    setCurInsertNum(insertScreenMax);
    setCurInsertValidNum(0);
    Debugger::Log("AdsManager new day, curInsertNum  is " + std::to_string(curInsertNum_) + " insertScreenMax is " +
                  std::to_string(insertScreenMax));
    // Sent last, so that listeners already find the new counters. Loading the same day again does
    // not send it.
    renewed();
}

void AdsManager::takeDayBack() {
    const int before = saved().getIntValue(videosBefore, curVideoNum_);
    // Takes the smaller count, so videos used since the renewal stay used. With 2 left before, 5
    // after and one watched, min(4, 2) leaves 2; with 3 before and 1 now, 1 remains. If no earlier
    // count was saved, the current one stays.
    setCurVideoNum(std::min(curVideoNum_, before));
}

bool AdsManager::useVideo(int day) {
    // A video from another day counts as valid but leaves the counter alone.
    if (day != Day::Instance()->today()) return true;
    if (curVideoNum_ < 1) return false;  // another video has used up the last one
    setCurVideoNum(curVideoNum_ - 1);
    return true;
}

void AdsManager::setCurVideoNum(int count) {
    curVideoNum_ = count;
    saved().SetLoginVideoCount(count);
}

void AdsManager::setCurInsertNum(int count) {
    curInsertNum_ = count;
    saved().SetInsertScreenCount(count);
}

void AdsManager::setCurInsertValidNum(int count) {
    curInsertValidNum_ = count;
    saved().SetInsertScreenValidNum(count);
}

void AdsManager::gameStart() { startGameTime = game().clock().unixSeconds(); }

void AdsManager::endGameAndCheckInsert(int) {
    if (Player::shared().isLearning()) return;
    ShowInterstitial();
    startGameTime = 0;
}

void AdsManager::ShowInterstitial() {
    // If the last ad closed at 100 seconds, 129 is too early and 130 is allowed. The stamp starts
    // at 0, so the first 30 seconds of the game are free of these ads as well.
    if (game().clock().real() - interstitialShownTime < adsInterval) return;
    // The ad may close after this object is gone, so the callback holds a Ref and checks it first.
    Advertisements::Instance()->ShowInterstitial([who = Ref<AdsManager>(this)] {
        if (who) who->InterstitialClosed();
    });
}

void AdsManager::InterstitialClosed() {
    // Stamped on closing and not on showing, so a long ad does not use up the pause that follows
    // it.
    interstitialShownTime = game().clock().real();
    Debugger::Log("Interstitial Show Completed");
}

bool AdsManager::loginVideoIsCanShow() const { return Advertisements::Instance()->IsRewardVideoAvailable(); }

void AdsManager::showOpenScreenAds(int scene) {
    if (DeviceHelper::openScreenAdCanShow(scene, isNewPlayer)) DeviceHelper::openScreenAdShow();
}

Routine AdsManager::DelayGetCloudData(int time) {
    // Waits in steps of one second; 0 or a negative number returns without waiting.
    for (; time > 0; --time) co_await seconds(1);
}
