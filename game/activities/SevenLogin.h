#pragma once
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The gift of one day, from the profile sync (40).
struct GetSevenActivityRewardReturn {
    std::string day, type, coinNum, diamondNum, skinId, gameCoinNum;
    WIRE(day, type, coinNum, diamondNum, skinId, gameCoinNum)

    /// Kept for others. Here type 2 means coins and 3 diamonds, unlike in `GiftCard`.
    std::string getCount() const {
        return type == "2" ? coinNum : type == "3" ? diamondNum : type == "4" ? gameCoinNum : "1";
    }
};

/// A claimed gift (52).
struct SevenLoginReward {
    int coin = 0;
    std::string skin;
    int diamond = 0, type = 0, gameCoin = 0;
    WIRE(coin, skin, diamond, type, gameCoin)

    /// The amount of a currency, or 1 for anything else.
    int getCount() const { return type == 2 ? coin : type == 3 ? diamond : type == 4 ? gameCoin : 1; }
};

/// Gifts for seven days on which the player logs in. Those of the second and the seventh day are heroes.
class SevenLogin : public Singleton<SevenLogin> {
public:
    int userSevenLoginCount = 0, userSevenDrawLoginCount = 0;  ///< days logged in, and gifts claimed
    std::string userSevenDrawRecord;                           ///< one digit a day, "1" for a claimed gift
    std::optional<std::vector<GetSevenActivityRewardReturn>> sevenloginAwardConfig;

    /// True when the gift of a day, counted from 1, was claimed.
    bool isTaken(int day) const;
    /// Claims a gift. `day` is written as in its row.
    static Later<Answer<SevenLoginReward>> take(const std::string& day);
    /// The coins or diamonds of the last gift. The server's answer holds only totals.
    int brought() const { return brought_; }

    /// True when a gift can be claimed today.
    bool CanAcceptGift() const;
    bool SevenDaysOver() const;
    /// True during the player's first seven days.
    bool isFirstWeek() const;
    /// Whole days since this was first called, which itself returns 1; −1 when the saved time is unreadable.
    int GetRewardDay() const;

    // The panel with the gifts opens by itself once a day
    bool isCurDayFirstInGame() const;
    void setCurDayFirstInGame();

private:
    void keep(const SevenLoginReward& gift, int day);

    int brought_ = 0;
};
