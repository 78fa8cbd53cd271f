#pragma once
#include "game/core/Singleton.h"
#include "game/net/Ask.h"

/// The gift of one day, as the profile sync brings them (40).
struct GetSevenActivityRewardReturn {
    std::string day, type, coinNum, diamondNum, skinId, gameCoinNum;
    WIRE(day, type, coinNum, diamondNum, skinId, gameCoinNum)

    /// Takes type 2 for coins and 3 for diamonds, unlike `GiftCard`. Nothing asks for it.
    std::string getCount() const {
        return type == "2" ? coinNum : type == "3" ? diamondNum : type == "4" ? gameCoinNum : "1";
    }
};

/// A gift that was taken (52).
struct SevenLoginReward {
    int coin = 0;
    std::string skin;
    int diamond = 0, type = 0, gameCoin = 0;
    WIRE(coin, skin, diamond, type, gameCoin)

    /// The same: how much of a currency, or one of anything else.
    int getCount() const { return type == 2 ? coin : type == 3 ? diamond : type == 4 ? gameCoin : 1; }
};

/// Gifts for seven days on which the player came. Those of the second and the seventh are heroes.
class SevenLogin : public Singleton<SevenLogin> {
public:
    int userSevenLoginCount = 0, userSevenDrawLoginCount = 0;  ///< days, and gifts taken
    std::string userSevenDrawRecord;                           ///< one digit a day, "1" for a gift taken
    std::optional<std::vector<GetSevenActivityRewardReturn>> sevenloginAwardConfig;

    /// Whether the gift of a day, from 1, was taken.
    bool isTaken(int day) const;
    /// Takes it. The day is written as in its row.
    static Later<Answer<SevenLoginReward>> take(const std::string& day);
    /// The coins or diamonds that the last one brought: its answer tells totals.
    int brought() const { return brought_; }

    /// Today's gift can be taken.
    bool CanAcceptGift() const;
    bool SevenDaysOver() const;
    /// Whole days since it was first asked, which itself answers 1; −1 when that moment is unreadable.
    int GetRewardDay() const;

    // The day's greeting: the gifts show by themselves once a day
    bool isCurDayFirstInGame() const;
    void setCurDayFirstInGame();

private:
    void keep(const SevenLoginReward& gift, int day);

    int brought_ = 0;
};
