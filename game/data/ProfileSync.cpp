/*
 * Sends the player's state to the server and spreads the reply over the game's managers. The
 * request comes from createUserData; exchange waits for the reply and sorts it into taken,
 * unreachable or refused. A good reply goes through takeReply in a fixed order: money, heroes and
 * records, then the news that the sync is done, then cards, gifts, tutorial, ranked mode and
 * activities. That order matters, because later steps read what earlier ones stored and may open
 * panels.
 */
#include "game/data/ProfileSync.h"

#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/core/Utils.h"
#include "game/data/LoadSkill.h"
#include "game/data/NetForNotice.h"
#include "game/data/PropVarDataManger.h"
#include "game/data/UserDataContent.h"
#include "game/data/UserDataManager.h"
#include "game/liveops/AvoidAdActivity.h"
#include "game/liveops/BoxEggActivityVarSystem.h"
#include "game/liveops/BuyHeroActivitiesDataManager.h"
#include "game/lobby/LoginPanelManager.h"
#include "game/modes/QualifyingDataManager.h"
#include "game/modes/QualifyingPollingStatusProxy.h"
#include "game/net/Ask.h"
#include "game/net/TempNetData.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/platform/KqTimeManage.h"
#include "game/ui/UIManager.h"

namespace {
constexpr const char* syncWatch = "HttpTaskType_SyncData";

UserDataManager& profile() { return *UserDataManager::Instance(); }
NativeDataManager& saved() { return *NativeDataManager::Instance(); }
void raise(EventNameList event) { EventDispatcher::shared().InvokeEvent(event); }

// Pieces that are no number are left out without notice: 1, 2,x,4 gives 1, 2 and 4.
std::vector<int> numbersIn(std::string_view list) {
    std::vector<int> numbers;
    for (const auto piece : split(list, ','))
        if (int number; parse(trimmed(piece), number)) numbers.push_back(number);
    return numbers;
}

// Takes over what came.
template <class Target, class Value>
void take(Target& target, const std::optional<Value>& value) {
    // A value that the server left out keeps the one already held.
    if (value) target = *value;
}
// For values wrapped in InText, whose content is in the member value. Overload resolution prefers
// this one as the more specialised.
template <class Target, class Value>
void take(Target& target, const std::optional<record::InText<Value>>& value) {
    if (value) target = value->value;
}
// The first argument is the NativeDataManager setter to call; when the field is absent it is not
// called and the saved number stays.
void save(void (NativeDataManager::*save)(int), const std::optional<int>& value) {
    if (value) (saved().*save)(*value);
}

// Fields that came in an unusable form are logged as errors, absent ones as plain notes. Neither
// stops the sync.
void tellMissed(const record::Missed& missed) {
    for (const auto name : missed.unfit) Debugger::LogError("profile sync: unusable " + std::string(name));
    for (const auto name : missed.absent) Debugger::Log("profile sync: no " + std::string(name));
}

void takeArenas(const std::vector<ServerUserArenaItemData>& arenas) {
    int offline = 0, online = 0;
    // Arenas are matched by position, so the shorter list sets the limit: with 5 sent and 3 held,
    // the last two are ignored.
    const auto count = std::min(arenas.size(), profile().arenaData().arenaList.size());
    for (std::size_t i = 0; i < count; ++i) {
        const UserArenaOne& merged = profile().createArenaData(static_cast<int>(i), arenas[i]);
        offline = std::max(offline, merged.maxofflineScore);
        online = std::max(online, merged.maxonlineScore);
    }
    profile().setAIBestScore(offline);
    profile().setBattleBestScore(online);
    // The overall best is the higher of the two: 120 offline and 90 online give 120.
    profile().setBestScore(std::max(offline, online));
    profile().SaveArenaData();
}

void takeBoxesAndCards(const RecvUserDataContent& content) {
    save(&NativeDataManager::SetGiftBoxCountsDay, content.boxTimeOver);
    save(&NativeDataManager::SetGiftBoxCountsVideoDay, content.videoTimeOver);
    save(&NativeDataManager::SetGiftBoxLevel, content.levelLimit);
    // PlayerOffers reads the bits of this number to tell which lasting cards the player has.
    save(&NativeDataManager::setWeekCardPerpetual, content.perpetual);
    save(&NativeDataManager::setWeekCardCommon, content.common);
    save(&NativeDataManager::setWeekCardCommonRemain, content.commonRemain);
    save(&NativeDataManager::setWeekCardAdvance, content.advance);
    save(&NativeDataManager::setWeekCardAdvanceRemain, content.advanceRemain);
}

void takeRevivesAndGifts(const RecvUserDataContent& content) {
    TempNetData& net = *TempNetData::Instance();
    take(net.battleReviveType, content.battleReviveType);
    take(net.reviveBaseCoin, content.reviveBaseCoin);
    take(net.revieviveBaseDiamoud, content.reviveBaseDiamond);
    take(net.revivePow, content.revivePow);
    net.summerOpen = 0;

    take(net.userSevenLoginCount, content.userSevenLoginCount);
    take(net.userSevenDrawLoginCount, content.userSevenDrawLoginCount);
    take(net.sevenloginAwardConfig, content.sevenLoginConfigs);
    if (!content.userSevenDrawLoginRecord) return;
    net.userSevenDrawRecord.clear();
    // The lowest bit is the first day: 5, binary 101, becomes 1010000. HeroGifts looks days up by
    // index in this text, so the digits must keep this order. The text is cleared first, or the
    // seven digits would be added to the old ones.
    for (int day = 0; day < 7; ++day)
        net.userSevenDrawRecord += *content.userSevenDrawLoginRecord >> day & 1 ? '1' : '0';
}

/// The player's tier is reported once a day.
void reportRank(int score) {
    if (!profile().sendQualifyScore()) return;
    const QualifyingRankData rank = QualifyingDataManager::Instance()->GetSegment(score);
    KqTK::TKEventOfValue(
        KqTK::TKE_QUALIFYING_RANK_PER_DAY,
        "排位赛段位:" + std::string(QualifyingConfig::getSegmentChinese(rank.segment)) + std::to_string(rank.index));
    // A reply without a score does not get here and leaves the day open for a later sync.
    PlayerOffers::setToday(PlayerOffers::TK_QUALIFY_SEND_DAY_SCORE);
}

void takeRanked(const RecvUserDataContent& content) {
    QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    QualifyingConfig& config = QualifyingConfig::shared();
    take(profile().mQualifyingRewardCfgList, content.qualifyingGameSeasonReward);
    take(profile().GlobalRank, content.qualifyingScoreRank);
    if (content.qualifyingScore) profile().setQualifyingScore(*content.qualifyingScore);
    // Divided by 1000 for the countdown: 30000 becomes 30.
    if (content.qualifyingGameMatchTimeOut)
        config.ShowCloseButtonCountDown = *content.qualifyingGameMatchTimeOut / 1000;
    take(config.TeamNumber, content.qualifyingUserCount);
    // The tiers are parsed before reportRank, further down, asks GetSegment for the player's own.
    ranked.ParseQualifyingRankData(content.qualifyingGameScoreDan.value_or(""));
    // Only 1 means that a reward waits; an absent field keeps the earlier answer.
    if (content.canReceiveSeasonReward) ranked.IsSeasonReward = *content.canReceiveSeasonReward == 1;
    take(ranked.WinKilledNumber, content.qualifyingKilledNum);
    take(ranked.OpenTime, content.qualifyingOpenTime);
    if (content.qualifyingScore) reportRank(*content.qualifyingScore);

    profile().mSaleActiveOpen = false;
    raise(eEventRefreshQualifyingOpenTime);
    // Either the settlement panel opens or the status polling starts, not both.
    if (ranked.IsSeasonReward) {
        UIManager::CreateUI(UI_QualifyingSeasonSettlement);
        ranked.IsReceiveNet = true;
    } else {
        QualifyingPollingStatusProxy::Instance()->OnStartCheckStatus();
    }
}

void takeEggBoxes(const RecvUserDataContent& content) {
    BoxEggActivityVarSystem& boxes = *BoxEggActivityVarSystem::Instance();
    take(boxes.boxIsActive, content.boxIsActive);
    // An entry of the list may be empty and is then skipped.
    for (const auto& box : content.boxContent)
        if (box)
            boxes.PutItemData(
                {box->isActive, box->boxId, box->startDate, box->endDate, box->coinLimit, box->advLimit, box->cost});
}

/// The lobby redraws what an event is about, so each comes after its data.
void takeActivities(const RecvUserDataContent& content) {
    BuyHeroActivitiesDataManager::Instance()->AnalysisNetData(content.limitHeroStatus);
    take(profile().doubleRechargeDataConfig, content.rechargeDouble);
    // The full list wins; the weekend entry is used only when there is no list.
    if (content.activityList)
        AllActivityVarSystem::Instance()->PutSyncedActivities(*content.activityList);
    else if (content.acitivityOfWeekend)
        AllActivityVarSystem::Instance()->PutSyncedWeekend(*content.acitivityOfWeekend);
    if (content.propAllStr) PropVarDataManger::Instance()->InitDataFromHttp40(*content.propAllStr);
    profile().mirrorMoney();
    takeEggBoxes(content);
    for (const auto event : {eEventChirsBtn, eEventWeekendActivityBtnRefresh, eEventActivityEggBtnRefresh,
                             eEventActivityMatchTitleRefresh})
        raise(event);

    // Has to follow takeTutorial and the activity data above: offerAfterSync reads the flags, the
    // double recharge and the activities to choose a panel.
    profile().GetNewPlayerCardDataLogic();
    NianShouDataManager::Instance()->activityData = content.dragonActivity;
    raise(eEventNianShouBtn);
    raise(eEventRefreshNianShouMark);
    // Called directly, so a sync looks for mail even within the 15 minutes that TrySyncNewEamil
    // leaves between two looks.
    profile().SyncNewEamil();
    raise(eEventShowDoubleRechargeRedDot);
    AvoidAdActivity::Instance()->SetCdnData();
    raise(eEventRefreshAvoidAdIcon);
}
}  // namespace

std::vector<int> RecvGameDataContent::getUnlockSkinList() const { return numbersIn(skinList); }
std::vector<int> RecvGameDataContent::getUnlockArenaList() const { return numbersIn(arenaList); }

SendUserDataContent ProfileSync::createUserData() const {
    SendUserDataContent request;
    request.userId = profile().UserId();
    request.deviceId = DeviceHelper::getDeviceId();
    parse(NetConfig::platform, request.idType);
    // Sent with 12 added: 8 goes out as 20, −5 as 7.
    request.timeZone = static_cast<int>(TimeHelper::getUtcHour()) + 12;
    request.channelId = NetForNotice::GetChannel();

    request.currentSkinId = profile().getSkinId();
    request.currentResSkinId = profile().GetSkinResID();
    request.coin = profile().CoinNum();
    request.diamond = profile().DiamondNum();
    // 0 stands for a first game and 1 for a later one. takeTutorial reads the field of the reply
    // by the same rule.
    request.isNewUser = profile().getIsFirstGame() ? 0 : 1;
    request.finalScore = profile().getFinalScore();

    request.arenaData.highFirstUnlock = profile().arenaData().heighFirstUnlock;
    // The number of an arena is the size of the list before the push plus 1, so the first arena
    // goes out as 1, although takeArenas counts positions from 0.
    for (const UserArenaOne& own : profile().arenaData().arenaList)
        request.arenaData.list.push_back({static_cast<int>(request.arenaData.list.size()) + 1, own.unlock,
                                          own.maxonlineScore, own.maxofflineScore, own.killonline, own.killoffline,
                                          own.killonlineover, own.killofflineover, own.maxHPonline, own.maxHPoffline,
                                          own.gameNumber});
    // Hero 1 is sent as owned whatever the device has saved; the others only when unlocked.
    for (const SkinItemConfig& skin : LoadSkill::getSkinConfigList())
        if (skin.id == 1 || profile().getIsUnlockSkinId(skin.id)) request.skinData.push_back({skin.id, 1});
    return request;
}

void ProfileSync::set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                               Team5v5Manager::EventHandler handler) {
    // The ids are copied, since the views may not outlive the call. A second invitation replaces
    // one that still waits for a sync.
    invitation_ = {std::string(strTeamId), std::string(strInvitaterId), std::move(handler)};
}

void ProfileSync::syncUserData() {
    // With this debug switch off nothing is sent, and an invitation set before keeps waiting.
    if (!KqDebug::shared().kq_test_protocol_SyncData) return;
    profile().run(exchange());
}

Routine ProfileSync::exchange() {
    const SendUserDataContent request = createUserData();
    Utils::saveLog("syncDataBefore:   " + profile().moneyText());
    trace("5syncUserData,");
    KqTimeManage& watches = *KqTimeManage::Instance();
    watches.addStartTime(syncWatch);
    const auto reply = co_await ask<record::InParts<RecvUserDataContent>>(NetConfig::HttpTaskType_SyncData, request);
    watches.setEndTime(syncWatch);
    // The start-up time ends here for a failed request too, and is reported before the reply is
    // looked at.
    watches.setEndTime(KqTimeManage::START_GAME_CONSUME_TIME);
    KqTK::TKEventOfValue(std::string(KqTK::TK_TIME_CONSUME_START_GAME) + (send63 ? "_+63" : "_-63"),
                         std::to_string(watches.getDiffSeconds(KqTimeManage::START_GAME_CONSUME_TIME)));

    // Without the money that the server holds, its other words would only do harm.
    if (reply && reply->value.gamedata) {
        tellMissed(reply->missed);
        takeReply(reply->value);
        Utils::saveLog("syncData:   serverResponse   serverResponseOK ");
    } else if (reply.code == ReplyHead::lost) {
        fail(unreachable, "6syncUserDatafail,");
        Utils::saveLog("syncData:   serverResponse net fail");
    } else {
        // A good reply without gamedata also ends up here and logs its own code; a failure without
        // an answer logs −1.
        const std::string code = std::to_string(reply.isAnswered() ? reply.code : -1);
        fail(refused, "8syncUserDatadataerror," + code);
        Utils::saveLog("syncData:   serverResponse  errorCode " + code);
    }
    localSyncDataIng = false;
    // A failed sync does not stop the join. The invitation is emptied before it is used, so it
    // leads to one join and not to another after the next sync.
    if (const auto invitation = std::exchange(invitation_, std::nullopt))
        Team5v5Manager::Instance()->joinTeam(invitation->team, invitation->inviter, invitation->handler);
    if (profile().mSaleActiveOpen) profile().GetChristmasActivityData(true);
}

void ProfileSync::takeReply(const RecvUserDataContent& content) {
    syncDataToLoacl(content);
    // Whoever asked for the sync hears of it as soon as money, heroes and records are in place,
    // before the steps below can open panels.
    tell(synced);
    setUserSynchroizedType(SynchronizedFinish);
    saved().saveSyncDataSucceed(1);
    trace("7syncUserDataOK,");

    takeBoxesAndCards(content);
    // Goes before takeTutorial, which asks CanAcceptGift, and that reads the login and draw counts
    // stored here.
    takeRevivesAndGifts(content);
    takeTutorial(content);
    takeRanked(content);
    takeActivities(content);
}

/// Money, heroes and records: what the asker of a sync wants to see at once.
void ProfileSync::syncDataToLoacl(const RecvUserDataContent& content) {
    // Relies on exchange, which lets only replies with gamedata through.
    const RecvGameDataContent& held = *content.gamedata;
    Utils::saveLog("syncData:   server gold: " + std::to_string(held.coin.value_or(profile().CoinNum())) +
                   "server diamond: " + std::to_string(held.diamond.value_or(profile().DiamondNum())) +
                   " heroSkin: " + held.skinList + " arenaList: " + held.arenaList);
    if (content.firstCharge) profile().setHasFirstCharge(*content.firstCharge != 0);
    if (held.coin) profile().setCoinNum(*held.coin);
    if (held.diamond) profile().setDiamondNum(*held.diamond);
    take(profile().adDiamondNum, content.adDiamondNum);
    take(profile().videoGetCoinMultiple, content.settlementCoinMultiple);
    Utils::saveLog("syncDataAfter:    " + profile().moneyText());

    takeArenas(content.arenaData);
    // This only adds heroes: one that is missing from the server's list is not locked again.
    for (const int skin : held.getUnlockSkinList()) profile().setUnlockSkinId(skin, true);

    const Object* lobby = UIManager::GetUI(UI_Start);
    // A sync can end while the lobby is not there; then these three updates are left out.
    if (LoginPanelManager* manager = lobby ? lobby->get<LoginPanelManager>() : nullptr) {
        manager->updateChangeAreanLeftRightButton();
        manager->updateUILockState();
        manager->Check5V5();
    }
    raise(eEventUpdateIdUI);
    raise(eEventRefreshSkinShopRedDot);
}

void ProfileSync::takeTutorial(const RecvUserDataContent& content) {
    // An absent field counts as not played.
    const bool wasPlayed = content.isNewUser.value_or(0) != 0;
    // The guide starts only if server and device both take this for the first game. If just the
    // server does, neither guide nor gift follows.
    if (!wasPlayed && profile().getIsFirstGame()) {
        isNewPlayer = true;
        return raise(eEventStartGuide);
    }
    if (!wasPlayed) return;
    profile().setIsFirstGame();
    // The gift panel opens by itself once a day. isNewPlayer keeps it from a player who began with
    // the guide, even when a later sync reports games played.
    if (!profile().CanAcceptGift() || isNewPlayer || !profile().isCurDayFirstInGame()) return;
    profile().GetSevenLoginActivityData();
    // offerAfterSync, started later from takeActivities, sees this flag and opens nothing else.
    KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA = true;
    profile().setCurDayFirstInGame();
}
