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

/// The player's profile: who the player is, and what the player has. Each part is a small class of its own, which knows
/// nothing of the others; whatever is to last is saved the moment it is set. What the server switches for everybody
/// stands in game/data/live, and `AccountSync` brings both up to date.
class UserDataManager : public Singleton<UserDataManager>,
                        public Wallet,
                        public OwnHeroes,
                        public ArenaRecords,
                        public SeenSkills {
public:
    void onCreate() override;
    /// Once at the start: loads what is saved, brings old installations up to date and begins the account sync.
    void OnStart();

    int UserId() const { return Player::shared().id; }  ///< −1 until the server gave one in this run
    void setUserId(int id);
    const std::string& NickName() const { return m_strNickName_; }
    void setNickName(std::string_view name);
    bool getIsFirstGame() const { return Player::shared().isFirstGame; }  ///< the tutorial is still to be played
    void setIsFirstGame();                                                ///< it was played

    /// The first-purchase offer was used. Nobody is offered it before the server has said so.
    bool HasFirstCharge() const { return m_bHasFirstCharge_.value_or(true); }
    bool isFirstChargeKnown() const { return m_bHasFirstCharge_.has_value(); }
    void setHasFirstCharge(bool used);

    // Prices and rewards; the maker may change them at any time
    int diamondVideo = 50, diamondVideoDaily = 100;  ///< for a video in the store
    int adDiamondNum = 0;                            ///< for a video in the egg activity
    int videoGetCoinMultiple = 0;                    ///< factor of a match's coins for a video
    int diamondRevive = 50, coinRevive = 100;
    int diamondGameOver = 50, coinGameOver = 100;  ///< after an offline match
    int rewadType = 1;                             ///< of these: 1 coins, 2 diamonds

private:
    static void greetOldUser();

    std::string m_strNickName_;
    std::optional<bool> m_bHasFirstCharge_;
};

inline UserDataManager& profile() { return *UserDataManager::Instance(); }
