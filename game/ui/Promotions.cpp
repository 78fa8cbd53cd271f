#include "game/ui/Promotions.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/ChristmasLogin.h"
#include "game/activities/DoubleRecharge.h"
#include "game/activities/NianShouDataManager.h"
#include "game/activities/SevenLogin.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/sync/AccountSync.h"
#include "game/net/online/LobbyTerms.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TipsManager.h"

template class Singleton<Promotions>;

namespace {
constexpr std::string_view lastActivities = "activity_time_date";  // when the panel last opened by itself

void toast(TextId tid) { TipsManager::Instance()->showTipOfTID(tid); }
bool isLobbyFree() { return Openings::Instance()->isLobbyFree(); }
void wait(Openings::Kind kind, std::function<bool()> open) { Openings::Instance()->wait(kind, std::move(open)); }
int timesShown(std::string_view counter) { return NativeDataManager::Instance()->getIntValue(counter, 0); }
}  // namespace

void Promotions::GetNewPlayerCardDataLogic() {
    if (KqOptimization::NEW_CARD_ACTIVITY) run(offerAfterSync());
}

Routine Promotions::offerAfterSync() {
    if (!co_await NewPlayerCard::look()) co_return;
    if (AccountSync::Instance()->isNewPlayer || KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA) co_return;
    const bool mayForce = !BothNoNeedForce();
    if (!mayForce && SevenLogin::Instance()->CanAcceptGift()) co_return showGifts();
    if (IsShowActivityPanel()) co_return GetDoubleEggActivityLogic();
    if (mayForce && StartForceLogic("", LOGIN_GAME_TYPE)) co_return;
    openDoubleRecharge();
}

void Promotions::openDoubleRecharge() {
    const DoubleRecharge& offer = DoubleRecharge::shared();
    if (!DeviceHelper::hasShop() || KqOptimization::isToday(DoubleRecharge::RECHARGE_ACTIVITY_KEY) ||
        !offer.IsDoubleRechargeOpen() || !offer.IsDoubleRechagePanelOpen())
        return;
    wait(Openings::offer, [] {
        KqTK::TKEvent(KqTK::TK_OPEN_DOUBLE_RECHARGE_PANEL);
        return UIManager::CreateUI(UI_RechargeActivityPanel) != nullptr;
    });
}

// Forced offers

bool Promotions::BothNoNeedForce() const {
    if (timesShown(FOUI_NEW_PLAYER_NUM) < FOUI_FORCE_LIMIT) return false;
    return profile().HasFirstCharge() || timesShown(FOUI_FIRST_PAY_NUM) >= FOUI_FORCE_LIMIT;
}

Promotions::ForcedOffer Promotions::WhichPanel() const {
    const auto drawn = static_cast<ForcedOffer>(Game::current().random().whole(1, 3));
    if (profile().HasFirstCharge() || timesShown(FOUI_FIRST_PAY_NUM) >= FOUI_FORCE_LIMIT)
        return FORCE_NEW_PLAYER_CARD_PANEL;
    const auto& card = NewPlayerCard::Instance()->newPlayerCardDataConfig;
    const bool hadCard = card && card->cardStatus != 0;
    return hadCard || timesShown(FOUI_NEW_PLAYER_NUM) >= FOUI_FORCE_LIMIT ? FORCE_FIRST_PAY_PANEL : drawn;
}

bool Promotions::WhetherForceOtherPanel() const { return Game::current().random().whole(1, 3) == 1; }

bool Promotions::StartForceLogic(std::string_view key, int openType) {
    if (!DeviceHelper::hasShop() || hasForced_ || BothNoNeedForce()) return false;
    if (!key.empty() && KqOptimization::isToday(key)) return false;
    KqTK::TKEvent(KqTK::TKE_START_FORCE_LOGIC);
    if (Game::current().random().whole(1, 3) == 2) return false;
    ForcePanel(WhichPanel(), openType, key);
    return true;
}

void Promotions::ForcePanel(ForcedOffer panelType, int openType, std::string_view key) {
    if (panelType == FORCE_FIRST_PAY_PANEL)
        run(OpenFirstPanelLogic(std::string(key), true));
    else if (panelType == FORCE_NEW_PLAYER_CARD_PANEL && openType == NEED_POP_TYPE)
        run(NewCardOpenLogic(std::string(key)));
    else if (panelType == FORCE_NEW_PLAYER_CARD_PANEL)
        force(UI_NewPlayerPanel, FOUI_NEW_PLAYER_NUM, key);
}

/// Only counts the offer if its panel really opens.
void Promotions::force(UIType panel, std::string_view counter, std::string_view key) {
    wait(Openings::offer, [this, panel, counter, key = std::string(key)] {
        const bool isOpen = UIManager::CreateUI(panel);
        if (isOpen) ForcePanelSucces(counter, key);
        hasForced_ |= isOpen;
        return isOpen;
    });
}

void Promotions::ForcePanelSucces(std::string_view type, std::string_view key) {
    const int shown = timesShown(type) + 1;
    NativeDataManager::Instance()->save(type, shown);
    if (shown >= FOUI_FORCE_LIMIT) KqTK::TKEvent(KqTK::TKE_FORCE_TO_LIMIT);
    KqTK::TKEvent(type == FOUI_NEW_PLAYER_NUM ? KqTK::TKE_Force_New_Player_Panel : KqTK::TKE_Force_First_Pay_Panel);
    if (!key.empty()) KqOptimization::setToday(key);
}

Routine Promotions::NewCardOpenLogic(std::string key) {
    const auto card = co_await NewPlayerCard::look();
    if (!card || !isLobbyFree()) co_return;
    if (!NewPlayerCard::Instance()->ActivityNewPlayerCardIsOpen()) co_return toast("xmas_login_finish_tips"_tid);
    force(UI_NewPlayerPanel, FOUI_NEW_PLAYER_NUM, key);
}

void Promotions::openFirstCharge() {
    if (!DeviceHelper::isNetworkReady()) return toast("server_tips_signal_weak"_tid);
    run(OpenFirstPanelLogic({}, false));
}

Routine Promotions::OpenFirstPanelLogic(std::string key, bool isForced) {
    struct FirstChargeRewardRecvData {
        int skinId = 0, diamond = 0;
        WIRE(skinId, diamond)
    };
    const UIType asking = UIManager::GetStackTopUIType();
    std::optional<Openings::Hold> opening;
    if (!isForced) opening.emplace();
    const auto offer = co_await ask<FirstChargeRewardRecvData>(NetConfig::HttpTaskType_FirstCharge, OfPlayer());
    const bool isAwaited = asking == UI_Start ? isLobbyFree() : !isForced && UIManager::GetStackTopUIType() == asking;
    if (!isAwaited) co_return;
    if (!offer) co_return isForced ? void() : toast("server_tips_signal_weak"_tid);
    LobbyTerms& shown = LobbyTerms::now();  // read by the panel
    shown.m_nFirstChargeRewardSkinId = offer->skinId;
    shown.m_nFirstChargeRewardDiamond = offer->diamond;
    if (isForced) co_return force(UI_FirstCharge, FOUI_FIRST_PAY_NUM, key);
    UIManager::CreateUI(UI_FirstCharge);
}

// Gifts and activities

/// The player has seen the gifts of the day, so they need not open by themselves.
static void greeted() {
    SevenLogin::Instance()->setCurDayFirstInGame();
    KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA = true;
    Openings::Instance()->forget(Openings::gift);
}

bool Promotions::GetSevenLoginActivityData() {
    if (!DeviceHelper::isNetworkReady() || KqDebug::shared().kq_test_SHOW_SevenLogic) {
        toast("server_tips_signal_weak"_tid);
        return false;
    }
    if (SevenLogin::Instance()->sevenloginAwardConfig) {
        greeted();
        return UIManager::CreateUI(UI_SevenLoginActivity);
    }
    const auto height = static_cast<float>(GameConfigs::shared().height);
    TipsManager::Instance()->showTipOnce("正在请求，请稍后再试", {0, height / 5, 0});
    return false;
}

/// If this panel opens, it counts as the day's greeting, and no festival or offer opens by itself any more.
void Promotions::showGifts() {
    wait(Openings::gift, [] {
        const bool isReady = DeviceHelper::isNetworkReady() && SevenLogin::Instance()->sevenloginAwardConfig;
        if (!isReady || !UIManager::CreateUI(UI_SevenLoginActivity)) return false;
        greeted();
        for (const auto kind : {Openings::festival, Openings::offer}) Openings::Instance()->forget(kind);
        return true;
    });
}

void Promotions::seeActivities() { KqOptimization::setToday(lastActivities); }

bool Promotions::IsShowActivityPanel() const {
    const auto& activities = AllActivityVarSystem::Instance()->GetAllActivityVarItem();
    return !KqOptimization::isToday(lastActivities) &&
           std::ranges::any_of(activities, &AllActivityVarItem::IsExchangeIsOpen);
}

Routine Promotions::openActivities() {
    if (!co_await AllActivityVarSystem::refreshScores()) co_return;
    wait(Openings::festival, [] {
        if (!Promotions::Instance()->IsShowActivityPanel()) return false;  // the player has seen it meanwhile
        ActivityConstant::shared().FROM_WHERE_TO_OPEN = ActivityConstant::FROM_FORCE_OPEN_PANEL;
        KqTK::TKEvent(KqTK::TKE_1220_ACTIVITY_PANEL_OPEN);
        seeActivities();
        return UIManager::CreateUI(UI_DoubleDenierPanel) != nullptr;
    });
}

Routine Promotions::GetChristmasActivityData(bool isAutoOpen) {
    if (!DeviceHelper::isNetworkReady()) co_return toast("server_tips_signal_weak"_tid);
    const auto activity = co_await ChristmasLogin::Instance()->look();
    if (activity.isAnswered())
        ChristmasLogin::Instance()->ChristmasRecvData = activity.data;  // empty after most refusals
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
    if (activity.code == ChristmasLogin::isOver) {
        ActivityConstant::shared().mSaleActiveOpen = false;
        co_return toast("xmas_login_finish_tips"_tid);
    }
    if (activity && isAutoOpen) co_return CheckDataAndOpenUI();
    if (isAutoOpen || !isLobbyFree()) co_return;
    activity ? void(UIManager::CreateUI(UI_ChristmasPanel)) : tellNoAnswer();
}

void Promotions::CheckDataAndOpenUI() {
    if (Player::shared().isLearning() || !ChristmasLogin::Instance()->CheckIsHaveReward()) return;
    wait(Openings::festival, [] { return UIManager::CreateUI(UI_ChristmasPanel) != nullptr; });
}

void Promotions::OpenNianShouPanel(const Answer<NianShouData>& hunt) {
    const UIType front = UIManager::GetStackTopUIType();
    const bool isAmongHeroes = front == UI_ChooseHeroPanel || front == UI_ChooseSkinPanel;
    if (!isAmongHeroes && !isLobbyFree()) return;
    if (!hunt) return tellNoAnswer();
    NianShouDataManager::Instance()->progress = *hunt;
    if (isAmongHeroes) UIManager::PopUI();
    UIManager::CreateUI(UI_NianShouPanel);
}

// After a sync

namespace {
struct Tutorial {
    std::optional<int> isNewUser = 0;  // not 0: the tutorial was finished
    WIRE(isNewUser)
};

/// The gifts open by themselves when the game is first started on a day.
void greet(const Tutorial& reply) {
    SevenLogin& gifts = *SevenLogin::Instance();
    if (reply.isNewUser.value_or(0) == 0 || AccountSync::Instance()->isNewPlayer) return;
    if (gifts.CanAcceptGift() && gifts.isCurDayFirstInGame()) Promotions::Instance()->showGifts();
}
void promote() { Promotions::Instance()->GetNewPlayerCardDataLogic(); }

const AtSync greeting{SyncStep::greeting, greet}, promotion{SyncStep::promotion, promote};
}  // namespace

bool Promotions::offlineShowInsert() { return !KqOptimization::isToday(OFFLINE_SHOW_INTERSTITIAL_PER_DAY); }
bool Promotions::temraxShowInsert() { return !KqOptimization::isToday(TEMRAX_SHOW_INTERSTITIAL_PER_DAY); }
