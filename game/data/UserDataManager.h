#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/core/Player.h"
#include "game/core/Singleton.h"
#include "game/data/ArenaRecords.h"
#include "game/data/Wallet.h"
#include "game/data/heroes/OwnHeroes.h"
#include "game/data/skills/SeenSkills.h"

/// The currency of the reward for a good score.
enum RewardType { Coin = 1, Diamond = 2 };

/// The player's profile: who the player is and what the player owns. Each part is a small class of its own that knows
/// nothing of the others, and saves lasting values as soon as they are set. What the server controls for everybody is
/// in game/data/live; `AccountSync` keeps both up to date.
class UserDataManager : public Singleton<UserDataManager>,
                        public Wallet,
                        public OwnHeroes,
                        public ArenaRecords,
                        public SeenSkills {
public:
    void onCreate() override;
    /// Called once at the start: loads what is saved, updates data of old versions and begins the account sync.
    void OnStart();

    int UserId() const { return Player::shared().id; }  ///< −1 until the server has assigned one in this run
    void setUserId(int id);
    const std::string& NickName() const { return m_strNickName_; }
    void setNickName(std::string_view name);
    bool getIsFirstGame() const { return Player::shared().isFirstGame; }  ///< the tutorial has not been played yet
    void setIsFirstGame();                                                ///< marks the tutorial as played

    /// Whether the first-purchase offer was used. Until the server has answered, it counts as used.
    bool HasFirstCharge() const { return m_bHasFirstCharge_.value_or(true); }
    bool isFirstChargeKnown() const { return m_bHasFirstCharge_.has_value(); }
    void setHasFirstCharge(bool used);

    // Prices and rewards, which the maker may change at any time
    int diamondVideo = 50, diamondVideoDaily = 100;  ///< for a video in the store
    int adDiamondNum = 0;                            ///< for a video in the egg activity
    /// A video after a match multiplies its coins by this. Kept for games that start without a network.
    int videoGetCoinMultiple() const;
    void setVideoGetCoinMultiple(int multiple);
    int diamondRevive = 50, coinRevive = 100;
    int diamondGameOver = 50, coinGameOver = 100;  ///< after an offline match
    int rewadType = Coin;                          ///< which of these two is paid: a `RewardType`

private:
    static void greetOldUser();
    void watchStore();

    std::string m_strNickName_;
    std::optional<bool> m_bHasFirstCharge_;
    bool isWarned_ = false;  // the device cannot save
};

inline UserDataManager& profile() { return *UserDataManager::Instance(); }
