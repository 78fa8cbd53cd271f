#pragma once
#include <optional>
#include <vector>

#include "game/liveops/AllActivityVarSystem.h"
#include "game/liveops/DoubleRechargeData.h"
#include "game/net/MessageRecords.h"

/// What the server last said of cards, gifts and offers, and the questions that the lobby, the store and match ends ask
/// about it. A part of the player's profile, which see.
class PlayerOffers {
public:
    // Which offer opens by itself when a panel closes, and how often
    enum ForcedOffer { FORCE_NOTHING, FORCE_FIRST_PAY_PANEL, FORCE_NEW_PLAYER_CARD_PANEL };
    static constexpr int LOGIN_GAME_TYPE = 1, NEED_POP_TYPE = 2;  ///< after the sync; when a panel closes
    static constexpr int FOUI_FORCE_LIMIT = 5;                    ///< shows of each offer, ever
    static constexpr const char* FOUI_FIRST_PAY_NUM = "FOUI_FIRST_PAY_NUM";
    static constexpr const char* FOUI_NEW_PLAYER_NUM = "FOUI_NEW_PLAYER_NUM";

    // Keys that hold the day on which something last happened
    static constexpr const char* FOUI_DIAMOND_SHOP_FIRST_BACK = "FOUI_DIAMOND_SHOP_FIRST_BACK";
    static constexpr const char* FOUI_HERO_CHOICE_FIRST_BACK = "FOUI_HERO_CHOICE_FIRST_BACK";
    static constexpr const char* FOUI_HERO_LEGEND_FIRST_BACK = "FOUI_HERO_LEGEND_FIRST_BACK";
    static constexpr const char* FOUI_FIRST_LOAD_GAME = "FOUI_FIRST_LOAD_GAME";
    static constexpr const char* TK_QUALIFY_SEND_DAY_SCORE = "TK_QUALIFY_SEND_DAY_SCORE";
    static constexpr const char* OFFLINE_SHOW_INTERSTITIAL_PER_DAY = "TIMMER_SHOW_INTERSTITIAL_PER_DAY";
    static constexpr const char* TEMRAX_SHOW_INTERSTITIAL_PER_DAY = "TEMRAX_SHOW_INTERSTITIAL_PER_DAY";
    static constexpr const char* ACTIVITY_TIME_DATE = "activity_time_date";
    static constexpr const char* RECHARGE_ACTIVITY_KEY = "rechargeActivityKey";
    static bool isToday(std::string_view key);
    static void setToday(std::string_view key);

    // As the server last sent it; none before
    std::optional<NewPlayerCardData> newPlayerCardDataConfig;
    std::optional<DoubleRechargeData> doubleRechargeDataConfig;
    std::optional<ChristmasActivityData> ChristmasRecvData;
    std::vector<ActivityVarItem> allActivityItem;  ///< one for each activity
    bool mSaleActiveOpen = false;                  ///< the Christmas sale

    // The new-player card lends every hero that costs coins, and doubles the coins of matches.
    bool GetNewCardIsOpen() const;             ///< it is in force
    bool ActivityNewPlayerCardIsOpen() const;  ///< it may still be shown
    bool NewPlayerCardIsOverTime() const;
    bool NewPlayerCardIsBuy() const;
    int getCoinMultipleOfActive() const { return GetNewCardIsOpen() ? 2 : 1; }

    bool IsDoubleRechargeOpen() const;
    bool IsDoubleRechagePanelOpen() const;  ///< it may open by itself

    // Cards that last for good
    bool haveBreakThroughCard() const;
    bool haveIncreaseGoldencoinsCard() const;
    bool haveIncreaseLuckyboxCard() const;

    // Gifts of seven days; those of the second and the seventh are heroes
    bool CanAcceptGift() const;
    bool SevenDaysOver() const;
    bool isCurDayFirstInGame() const { return !isToday(FOUI_FIRST_LOAD_GAME); }
    void setCurDayFirstInGame() { setToday(FOUI_FIRST_LOAD_GAME); }
    /// Whole days since it was first asked, which itself answers 1; −1 when that moment is unreadable.
    int GetRewardDay() const;

    // Offers that open by themselves
    bool BothNoNeedForce() const;  ///< both were shown or used enough
    ForcedOffer WhichPanel() const;
    bool WhetherForceOtherPanel() const;

    // Live activities
    bool IsShowActivityPanel() const;  ///< not shown today, and something can be exchanged
    void PutActivityVarItem(const ActivityVarItem& item);
    bool HasHaveCurActivity(const ActivityVarItem& item) const;
    bool HaveHasOpenActivity() const;
    /// The weekend activity last.
    std::vector<ActivityVarItem> GetActivityVarItems() const;

    // What happens once a day
    bool sendQualifyScore() const { return !isToday(TK_QUALIFY_SEND_DAY_SCORE); }
    bool offlineShowInsert() const { return !isToday(OFFLINE_SHOW_INTERSTITIAL_PER_DAY); }
    bool temraxShowInsert() const { return !isToday(TEMRAX_SHOW_INTERSTITIAL_PER_DAY); }
};
