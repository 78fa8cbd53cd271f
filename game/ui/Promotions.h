#pragma once
#include <string>
#include <string_view>

#include "game/core/Singleton.h"
#include "game/ui/UIType.h"

/// Two offers for newcomers that open by themselves, but not too often: the hero for the first purchase, and the card
/// that lends all heroes.
class Promotions : public Singleton<Promotions> {
public:
    enum ForcedOffer { FORCE_NOTHING, FORCE_FIRST_PAY_PANEL, FORCE_NEW_PLAYER_CARD_PANEL };
    static constexpr int LOGIN_GAME_TYPE = 1, NEED_POP_TYPE = 2;  ///< the reason: a sync, or a closed panel
    static constexpr int FOUI_FORCE_LIMIT = 5;                    ///< how often each offer is forced in total
    // The keys of their counters
    static constexpr const char* FOUI_FIRST_PAY_NUM = "FOUI_FIRST_PAY_NUM";
    static constexpr const char* FOUI_NEW_PLAYER_NUM = "FOUI_NEW_PLAYER_NUM";
    // Closing one of these panels brings up an offer at most once a day: the store, the choice of heroes, the results
    static constexpr const char* FOUI_DIAMOND_SHOP_FIRST_BACK = "FOUI_DIAMOND_SHOP_FIRST_BACK";
    static constexpr const char* FOUI_HERO_CHOICE_FIRST_BACK = "FOUI_HERO_CHOICE_FIRST_BACK";
    static constexpr const char* FOUI_HERO_LEGEND_FIRST_BACK = "FOUI_HERO_LEGEND_FIRST_BACK";

    /// Asks for the state of the new-player card. The answer decides what opens after a sync.
    void GetNewPlayerCardDataLogic();
    /// May open an offer, by chance. `key` names the panel that was closed, or is empty. Returns false when no offer
    /// will open.
    bool StartForceLogic(std::string_view key, int openType);

    bool BothNoNeedForce() const;  ///< neither offer may be forced any more
    ForcedOffer WhichPanel() const;
    /// Opens the offer for a first purchase, at the player's request.
    void openFirstCharge();

    // The days on which an ad last interrupted a match against bots, and one in which everybody plays for themselves
    static constexpr const char* OFFLINE_SHOW_INTERSTITIAL_PER_DAY = "TIMMER_SHOW_INTERSTITIAL_PER_DAY";
    static constexpr const char* TEMRAX_SHOW_INTERSTITIAL_PER_DAY = "TEMRAX_SHOW_INTERSTITIAL_PER_DAY";

    // Kept for others: the game itself calls none of these
    bool WhetherForceOtherPanel() const;
    // True when no ad has interrupted such a match today
    static bool offlineShowInsert();
    static bool temraxShowInsert();

private:
    Routine offerAfterSync();
    void ForcePanel(ForcedOffer panelType, int openType, std::string_view key);
    Routine NewCardOpenLogic(std::string key);
    Routine OpenFirstPanelLogic(std::string key, bool isForced);
    static void force(UIType panel, std::string_view counter, std::string_view key);
    static void ForcePanelSucces(std::string_view type, std::string_view key);
};
