#pragma once
#include <string>
#include <string_view>

#include "game/activities/NianShouData.h"
#include "game/core/Singleton.h"
#include "game/net/Ask.h"
#include "game/ui/UIType.h"

/// Which panels open by themselves: after a profile sync the lobby shows at most one gift or offer, and closing certain
/// panels may force one too, not too often. When they do, `Openings` decides.
class Promotions : public Singleton<Promotions> {
public:
    enum ForcedOffer { FORCE_NOTHING, FORCE_FIRST_PAY_PANEL, FORCE_NEW_PLAYER_CARD_PANEL };
    static constexpr int LOGIN_GAME_TYPE = 1, NEED_POP_TYPE = 2;  ///< after the sync; when a panel closes
    static constexpr int FOUI_FORCE_LIMIT = 5;                    ///< shows of each offer, ever
    // Their counters
    static constexpr const char* FOUI_FIRST_PAY_NUM = "FOUI_FIRST_PAY_NUM";
    static constexpr const char* FOUI_NEW_PLAYER_NUM = "FOUI_NEW_PLAYER_NUM";
    // Panels whose closing forces an offer once a day: the store, the choice of heroes, the results
    static constexpr const char* FOUI_DIAMOND_SHOP_FIRST_BACK = "FOUI_DIAMOND_SHOP_FIRST_BACK";
    static constexpr const char* FOUI_HERO_CHOICE_FIRST_BACK = "FOUI_HERO_CHOICE_FIRST_BACK";
    static constexpr const char* FOUI_HERO_LEGEND_FIRST_BACK = "FOUI_HERO_LEGEND_FIRST_BACK";

    /// Asks for the new-player card; the answer chooses what opens after a sync.
    void GetNewPlayerCardDataLogic();
    /// Forces an offer on the player, half of the times. `key` names the panel that was closed, or is empty. False when
    /// it forces nothing.
    bool StartForceLogic(std::string_view key, int openType);

    bool BothNoNeedForce() const;  ///< both were shown or used enough
    ForcedOffer WhichPanel() const;
    /// The offer for a first purchase, because the player asked for it.
    void openFirstCharge();
    bool WhetherForceOtherPanel() const;

    /// The gifts of seven days open by themselves, as the greeting of the day.
    void showGifts();
    /// Opens them, or tells why not.
    bool GetSevenLoginActivityData();
    /// The panel of the live activities opens by itself, with fresh scores.
    void GetDoubleEggActivityLogic() { run(openActivities()); }
    bool IsShowActivityPanel() const;  ///< not shown today, and something can be exchanged
    /// The offer of more diamonds opens by itself, if there is one and it was not open today.
    void openDoubleRecharge();

    /// Asks how Christmas stands, and opens its panel: after a tap in any case, by itself only when there is something
    /// to claim. It is over when that is settled.
    Routine GetChristmasActivityData(bool isAutoOpen);
    /// The Christmas panel opens by itself, if there is something to claim and no tutorial in the way.
    void CheckDataAndOpenUI();

    // Whether a match may be interrupted by an ad today: one against bots, and one in which everybody fights for
    // themselves. Whoever shows it marks the day.
    static constexpr const char* OFFLINE_SHOW_INTERSTITIAL_PER_DAY = "TIMMER_SHOW_INTERSTITIAL_PER_DAY";
    static constexpr const char* TEMRAX_SHOW_INTERSTITIAL_PER_DAY = "TEMRAX_SHOW_INTERSTITIAL_PER_DAY";
    static bool offlineShowInsert();
    static bool temraxShowInsert();

    /// How the hunt for the New-Year beast stands was asked for: its panel opens, in place of one of heroes, unless the
    /// player has gone on meanwhile.
    static void OpenNianShouPanel(const Answer<NianShouData>& hunt);

private:
    Routine offerAfterSync();
    Routine openActivities();
    void ForcePanel(ForcedOffer panelType, int openType, std::string_view key);
    Routine NewCardOpenLogic(std::string key);
    Routine OpenFirstPanelLogic(std::string key, bool isForced);
    void force(UIType panel, std::string_view counter, std::string_view key);
    static void ForcePanelSucces(std::string_view type, std::string_view key);

    bool hasForced_ = false;  // once in each run of the game is enough
};
