/*
 * Decides when one of two offers is forced on the player and puts its panel into the queue of
 * `Openings`. A sync or a closed panel reaches `StartForceLogic`, which filters by shop, limits,
 * day and chance; `WhichPanel` then chooses, and `ForcePanel` queues the panel, in some cases
 * after asking the server. Counter and day are saved only when the panel opens. A first purchase
 * offer that the player asks for uses the same routine but skips the queue and the counters.
 */
#include "game/ui/Promotions.h"

#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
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
#include "game/ui/shop/PhoneShop.h"

template class Singleton<Promotions>;

namespace {
bool isLobbyFree() { return Openings::Instance()->isLobbyFree(); }
int timesShown(std::string_view counter) { return saved().getIntValue(counter, 0); }
}  // namespace

void Promotions::GetNewPlayerCardDataLogic() {
    if (KqOptimization::NEW_CARD_ACTIVITY) run(offerAfterSync());
}

Routine Promotions::offerAfterSync() {
    const auto card = co_await NewPlayerCard::look();
    // Without an answer, `synced` is not announced here, so the other offers for that moment are
    // not asked either.
    if (!card) co_return;
    if (AccountSync::Instance()->isNewPlayer || KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA) co_return;
    Openings::Instance()->offerAt(Openings::synced);
}

// Forced offers

bool Promotions::BothNoNeedForce() const {
    if (timesShown(FOUI_NEW_PLAYER_NUM) < FOUI_FORCE_LIMIT) return false;
    return profile().HasFirstCharge() || timesShown(FOUI_FIRST_PAY_NUM) >= FOUI_FORCE_LIMIT;
}

Promotions::ForcedOffer Promotions::WhichPanel() const {
    // As numbers, 1 is the first purchase and 2 the card. The draw counts only while both are
    // still possible.
    const auto drawn = static_cast<ForcedOffer>(Game::current().random().whole(1, 3));
    if (profile().HasFirstCharge() || timesShown(FOUI_FIRST_PAY_NUM) >= FOUI_FORCE_LIMIT)
        return FORCE_NEW_PLAYER_CARD_PANEL;
    const auto& card = NewPlayerCard::Instance()->newPlayerCardDataConfig;
    const bool hadCard = (card && card->cardStatus != 0) || !NewPlayerCard::Instance()->isForSale();
    return hadCard || timesShown(FOUI_NEW_PLAYER_NUM) >= FOUI_FORCE_LIMIT ? FORCE_FIRST_PAY_PANEL : drawn;
}

bool Promotions::WhetherForceOtherPanel() const { return Game::current().random().whole(1, 3) == 1; }

bool Promotions::StartForceLogic(std::string_view key, int openType) {
    if (!DeviceHelper::hasShop() || BothNoNeedForce()) return false;
    // An empty key has no daily limit. The day is marked when the panel opens, so a lost draw
    // leaves the key usable for the next closing.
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
    // This runs later, perhaps after a match, so `key` is copied. `counter` stays a view and must
    // be one of the constants, which outlive the queue.
    Openings::Instance()->wait(Openings::offer, [panel, counter, key = std::string(key)] {
        const bool isOpen = DeviceHelper::isNetworkReady() && UIManager::CreateUI(panel);
        if (isOpen) ForcePanelSucces(counter, key);
        return isOpen;
    });
}

void Promotions::ForcePanelSucces(std::string_view type, std::string_view key) {
    // With 4 saved, this showing makes 5: the limit is reached, and the offer is not chosen again.
    const int shown = timesShown(type) + 1;
    saved().save(type, shown);
    if (shown >= FOUI_FORCE_LIMIT) KqTK::TKEvent(KqTK::TKE_FORCE_TO_LIMIT);
    KqTK::TKEvent(type == FOUI_NEW_PLAYER_NUM ? KqTK::TKE_Force_New_Player_Panel : KqTK::TKE_Force_First_Pay_Panel);
    if (!key.empty()) KqOptimization::setToday(key);
}

// `key` is taken by value, because a view might dangle once the routine waits for the answer.
Routine Promotions::NewCardOpenLogic(std::string key) {
    const auto card = co_await NewPlayerCard::look();
    if (!card || !isLobbyFree()) co_return;
    if (!NewPlayerCard::Instance()->ActivityNewPlayerCardIsOpen()) co_return tellPlayer("xmas_login_finish_tips"_tid);
    force(UI_NewPlayerPanel, FOUI_NEW_PLAYER_NUM, key);
}

void Promotions::openFirstCharge() {
    if (!PhoneShop::isOpen()) return;
    // Notices lead here for everybody, and a second purchase brings no hero.
    if (profile().isFirstChargeKnown() && profile().HasFirstCharge()) return tellPlayer("board_expired_tips"_tid);
    run(OpenFirstPanelLogic({}, false));
}

Routine Promotions::OpenFirstPanelLogic(std::string key, bool isForced) {
    struct FirstChargeRewardRecvData {
        int skinId = 0, diamond = 0;
        WIRE(skinId, diamond)
    };
    std::optional<Openings::Hold> opening;
    // Only a player who tapped gets the waiting sign and holds back other panels; a forced offer
    // waits unnoticed.
    if (!isForced) opening.emplace();
    const auto offer = co_await ask<FirstChargeRewardRecvData>(NetConfig::HttpTaskType_FirstCharge, OfPlayer());
    if (!(opening ? opening->isAwaited() : isLobbyFree())) co_return;
    // A failed forced offer stays silent, since the player never asked for it.
    if (!offer) co_return isForced ? void() : tellNoAnswer();
    LobbyTerms& shown = LobbyTerms::now();  // read by the panel
    shown.m_nFirstChargeRewardSkinId = offer->skinId;
    shown.m_nFirstChargeRewardDiamond = offer->diamond;
    // Goes through the queue, since the lobby may be left again before the panel can open.
    if (isForced) co_return force(UI_FirstCharge, FOUI_FIRST_PAY_NUM, key);
    UIManager::CreateUI(UI_FirstCharge);
}

// When they open

namespace {
// Closing a panel passes that panel's own key, so each of the three can bring up an offer on the
// same day. `greeted` and `offerLeft` force nothing.
bool force(Openings::Moment now) {
    Promotions& offers = *Promotions::Instance();
    const auto onceADay = [&](const char* key) { return offers.StartForceLogic(key, Promotions::NEED_POP_TYPE); };
    switch (now) {
        case Openings::synced:
        case Openings::festivalLeft: return offers.StartForceLogic("", Promotions::LOGIN_GAME_TYPE);
        case Openings::matchLeft: return onceADay(Promotions::FOUI_HERO_LEGEND_FIRST_BACK);
        case Openings::storeLeft: return onceADay(Promotions::FOUI_DIAMOND_SHOP_FIRST_BACK);
        case Openings::heroesLeft: return onceADay(Promotions::FOUI_HERO_CHOICE_FIRST_BACK);
        default: return false;
    }
}
const Offer forced{Openings::offer, force};

struct Tutorial {
    std::optional<int> isNewUser = 0;  // not 0: it was finished
    WIRE(isNewUser)
};
void greet(const Tutorial& reply) {
    // A reply without the field counts as 0 and announces nothing.
    if (reply.isNewUser.value_or(0) != 0) Openings::Instance()->offerAt(Openings::greeted);
}
void promote() { Promotions::Instance()->GetNewPlayerCardDataLogic(); }
const AtSync greeting{SyncStep::greeting, greet}, promotion{SyncStep::promotion, promote};
}  // namespace

bool Promotions::offlineShowInsert() { return !KqOptimization::isToday(OFFLINE_SHOW_INTERSTITIAL_PER_DAY); }
bool Promotions::temraxShowInsert() { return !KqOptimization::isToday(TEMRAX_SHOW_INTERSTITIAL_PER_DAY); }
