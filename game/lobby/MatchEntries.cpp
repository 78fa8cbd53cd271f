#include "game/lobby/MatchEntries.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/arena/AgeManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/data/AccountSync.h"
#include "game/data/UserDataManager.h"
#include "game/data/Version.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/Ask.h"
#include "game/net/NetUtil.h"
#include "game/net/TempNetData.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqTK.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/TipsManager.h"
#include "game/ui/UIManager.h"

static const Registered<MatchEntries> registered{"MatchEntries"};

namespace {

GameValues& scene() { return *GameValues::Instance(); }

void setMode(EModeType mode, EArenaType arena) {
    ModeManager::current()->setModeType(mode);
    AgeManager::Instance()->arenaType = arena;
}

/// The address of a newer version, if the maker asks for one; this very version counts as old.
std::string updateUrl() {
    struct Update {
        std::optional<std::string> version, url;
        WIRE(version, url)
    };
    const std::string section = DeviceHelper::getCloudData(2, "section_update");
    const auto json = record::parse(section);
    Update update;
    if (!json || !record::read(*json, update) || !update.version || !update.url) return "";
    return Version(DeviceHelper::getVersionCode()) <= Version(*update.version) ? *update.url : "";
}

/// Asks for the update instead, if there has to be one.
bool mustUpdate() {
    const std::string url = updateUrl();
    if (url.empty()) return false;
    GameLogic::shared().SetUpdateUrl(url);
    UIManager::CreateUI(UI_UpdateTips);
    return true;
}

bool hasNetwork(bool isForced = false) {
    if (DeviceHelper::isNetworkReady()) return true;
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid, isForced);
    return false;
}

/// An activity may earn its points in these matches; the maker wants to know who comes for that.
void reportActivity(std::string_view event) {
    constexpr int timedMatches = 3;
    const auto& activities = AllActivityVarSystem::Instance()->GetAllActivityVarItem();
    if (std::ranges::find(activities, timedMatches, &AllActivityVarItem::activityGame) != activities.end())
        KqTK::TKEvent(event);
}

}  // namespace

/// Who comes home takes no part in what was asked for elsewhere.
void MatchEntries::onCreate() {
    BattleStartNet::Instance()->cancelAll();
    TempNetData::Instance()->gameState = E_Game_In_Start;
    scene().showMoveJoy(false);
    scene().showArrowJoy(false);
    if (scene().SkillObject) scene().SkillObject->hide();
}

void MatchEntries::onBegin() {
    scene().isTestPlayer = NativeDataManager::Instance()->getTesting();
    if (scene().isTesting) every(1, 1, &MatchEntries::startAgain);
}

/// A test player goes from match to match by itself.
void MatchEntries::startAgain() {
    if (!connecting_->isActive()) OnStartButtonClick();
}

void MatchEntries::onFrame() { connecting_->setActive(isSyncing_ || BattleStartNet::Instance()->isSeeking()); }

void MatchEntries::OnOfflineButton() {
    offlineButton_->setEnabled(false);  // there is no second press
    Match::Instance()->playOffline(static_cast<EArenaType>(arenas_->arenaIndex), name_->name());
}

// Online

void MatchEntries::OnStartButtonClick() {
    TempNetData& run = *TempNetData::Instance();
    run.ReliveTimes = run.ShowRevivePanelTimes = 0;
    scene().TeamBattle = false;
    if (!mustUpdate() && hasNetwork()) enter(IntoNetEntranceType::publicPorted);
}

void MatchEntries::OnTimeBattleButton() {
    reportActivity(KqTK::TKE_1220_LIMTED_ACTIVITY_CLICK);
    if (!mustUpdate() && hasNetwork()) enter(IntoNetEntranceType::TimeLimited);
}

void MatchEntries::OnTeam5V5Button() {
    reportActivity(KqTK::TKE_1220_5V5_ACTIVITY_CLICK);
    if (CheckInputname() && !mustUpdate() && hasNetwork()) enter(IntoNetEntranceType::Team5v5);
}

void MatchEntries::OnTeamButton() {
    if (CheckInputname() && !mustUpdate() && hasNetwork()) enter(IntoNetEntranceType::TeamBattle);
}

void MatchEntries::onClickBattleRoyaleBtn() {
    reportActivity(KqTK::TKE_1220_BATTEL_ACTIVITY_CLICK);
    if (!hasNetwork(true)) return;
    if (!mustUpdate() && CheckInputname()) enter(IntoNetEntranceType::BattleRoyale);
}

bool MatchEntries::CheckInputname() const {
    if (!name_->name().empty()) return true;
    TipsManager::Instance()->showTipOfTID("inputname"_tid);
    return false;
}

void MatchEntries::enter(IntoNetEntranceType entrance) {
    enterNetType = entrance;
    isSyncing_ = true;
    run(sync());
}

/// A later press takes the place of one that still waits here.
Routine MatchEntries::sync() {
    Later<int> ended;
    AccountSync::Instance()->checkAccountSync(ended.teller());
    const bool isSynced = co_await ended == AccountSync::synced;
    isSyncing_ = false;
    if (!isSynced) co_return tellPlayer("net_error_check_your_net"_tid);
    intoNetEntranceByEntrance();
    enterNetType = IntoNetEntranceType::None;
}

void MatchEntries::intoNetEntranceByEntrance() {
    const auto shown = static_cast<EArenaType>(arenas_->arenaIndex);
    switch (enterNetType) {
        case IntoNetEntranceType::publicPorted:
            setMode(TempNetData::Instance()->OneUnlimitedMode() == 1 ? eOneUnlimitedNew : eOneUnlimitedRoomNew, shown);
            return startOnlineGame();
        case IntoNetEntranceType::TimeLimited:
            setMode(eOneLimited, eHeigh);
            scene().TeamBattle = false;
            return startOnlineGame();
        case IntoNetEntranceType::TeamBattle:
            NativeDataManager::Instance()->SetTempNickName(name_->name());
            UIManager::CreateUI(UI_CreateTeam);
            return;
        case IntoNetEntranceType::Team5v5:
            NativeDataManager::Instance()->SetTempNickName(name_->name());
            return Team5v5Manager::Instance()->createTeam([](bool isMade, Team5v5Manager::ERROR_CODE) {
                if (isMade) UIManager::CreateUI(UI_Team5V5Panel);
            });
        case IntoNetEntranceType::BattleRoyale:
            run(gotoBattleRoyale());
            return;
        default:
            return;
    }
}

void MatchEntries::startOnlineGame() {
    if (!CheckInputname()) return;
    if (profile().getIsFirstGame()) return OnOfflineButton();  // the first steps are taken against bots
    scene().OnNet = true;
    NativeDataManager::Instance()->setOnline(true);
    SkillManager::Instance()->updateWeightCSV();
    std::string& name = TempNetData::Instance()->nickName;
    name = scene().isTestPlayer ? std::string(trimmed(scene().getRandomName())) : name_->name();
    Match::Instance()->clear();
    scene().isTesting = scene().isTestPlayer;
    BattleStartNet::Instance()->requestRegister(name);
}

Routine MatchEntries::gotoBattleRoyale() {
    struct Entrant {
        int userId = profile().UserId(), pairType = eBattleRoyale, skinId = profile().getSkinId();
        std::string nickName = profile().NickName();
        WIRE(userId, pairType, skinId, nickName)
    };
    struct Queue {
        int state = -1;
        WIRE(state)
    };
    enum { waits, gathers, isReady = 3 };
    const Entrant player;
    profile().setIsFirstGame();
    const auto queue = co_await ask<Queue>(NetConfig::HttpTaskType_BattleRoyale, player);
    if (queue && (queue->state == waits || queue->state == gathers)) {
        UIManager::CreateUI(UI_BattleRoyalePanel);
    } else if (queue && queue->state == isReady) {
        setMode(eBattleRoyale, eHeigh);
        SkillManager::Instance()->updateWeightCSV();
        TempNetData::Instance()->pairJsonData = record::parse(NetUtil::replaceString(queue.text));
        TempNetData::Instance()->gameState = E_Game_Paring;
        scene().OnNet = true;
        NetManager::Instance()->onConnectSocket();
    } else {
        tellPlayer("net_error_check_your_net"_tid);
    }
}
