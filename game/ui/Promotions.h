#pragma once
#include <string>
#include <string_view>

#include "game/activities/NianShouData.h"
#include "game/core/Singleton.h"
#include "game/net/Ask.h"
#include "game/ui/UIType.h"

/// Decides which panels open by themselves. After a profile sync, the lobby shows at most one gift or offer. Closing
/// certain panels may also bring up an offer, but not too often. `Openings` decides when they open.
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
    bool WhetherForceOtherPanel() const;

    /// Opens the gifts of seven days by themselves, as the day's greeting.
    void showGifts();
    /// Opens the gifts after a tap, or tells the player why that is not possible.
    bool GetSevenLoginActivityData();
    /// Fetches the player's points, then opens the panel of the live activities by itself.
    void GetDoubleEggActivityLogic() { run(openActivities()); }
    /// The player has seen the festivals today, so they need not open by themselves.
    static void seeActivities();
    bool IsShowActivityPanel() const;  ///< true when it has not opened by itself today, and a shop is open
    /// Opens the offer of more diamonds by itself, if it is running and was not shown today.
    void openDoubleRecharge();

    /// Asks for the state of the Christmas activity, and opens its panel: after a tap in any case, by itself only if
    /// there is something to claim.
    Routine GetChristmasActivityData(bool isAutoOpen);
    /// Opens the Christmas panel by itself, if there is something to claim and no tutorial is running.
    void CheckDataAndOpenUI();

    // True when no ad has interrupted a match today: a match against bots, and one in which everybody plays for
    // themselves. The code that shows an ad saves the day.
    static constexpr const char* OFFLINE_SHOW_INTERSTITIAL_PER_DAY = "TIMMER_SHOW_INTERSTITIAL_PER_DAY";
    static constexpr const char* TEMRAX_SHOW_INTERSTITIAL_PER_DAY = "TEMRAX_SHOW_INTERSTITIAL_PER_DAY";
    static bool offlineShowInsert();
    static bool temraxShowInsert();

    /// Called with the answer about the hunt for the New-Year beast. Opens its panel, unless the player has gone
    /// elsewhere meanwhile. It replaces a panel of heroes.
    static void OpenNianShouPanel(const Answer<NianShouData>& hunt);

private:
    Routine offerAfterSync();
    Routine openActivities();
    void ForcePanel(ForcedOffer panelType, int openType, std::string_view key);
    Routine NewCardOpenLogic(std::string key);
    Routine OpenFirstPanelLogic(std::string key, bool isForced);
    void force(UIType panel, std::string_view counter, std::string_view key);
    static void ForcePanelSucces(std::string_view type, std::string_view key);

    bool hasForced_ = false;  // at most once while the game runs
};
