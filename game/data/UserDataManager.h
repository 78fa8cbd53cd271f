#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Player.h"
#include "game/data/OfferRequests.h"
#include "game/data/ProfileSync.h"
#include "game/data/UserArenaData.h"
#include "game/modes/QualifyingRewardCfg.h"

/// The player's profile: name, money, heroes, scores, what was reached in each arena. Whatever is to last is saved the
/// moment it is set. The account sync and the server's offers are parts of it with files of their own.
class UserDataManager : public Singleton<UserDataManager>, public ProfileSync, public OfferRequests {
public:
    void onCreate() override;
    /// Once at the start: loads what is saved, brings old installations up to date and begins the account sync.
    void OnStart();

    // Who the player is
    int UserId() const { return Player::shared().id; }  ///< −1 until the server gave one in this run
    void setUserId(int id);
    const std::string& NickName() const { return m_strNickName_; }
    void setNickName(std::string_view name);
    bool getIsFirstGame() const { return Player::shared().isFirstGame; }  ///< the tutorial is still to be played
    void setIsFirstGame();                                 ///< it was played

    // Money. The inventory holds the same as props 401 and 402.
    int CoinNum() const { return m_nCoinNum_; }
    void setCoinNum(int coins);
    void addCoin(int nAdd);
    void costCoin(int nCost);
    int DiamondNum() const { return m_nDiamondNum_; }
    void setDiamondNum(int diamonds);
    /// Writes both into the inventory again, after the server's list put its own there.
    void mirrorMoney();
    /// What the log says of it.
    std::string moneyText() const;

    // Heroes. Who has a hero has it for good; the new-player card lends those that cost coins.
    int getSkinId() const { return m_nCurSkinId_; }  ///< the chosen one
    void setSkinId(int skinId);
    int GetSkinResID() const { return m_nResSkinId_; }  ///< number of its art
    void SetSkinResID(int id);
    bool getIsUnlockSkinId(int skinId) const;
    bool getIsUnlockSkinIdNeedLogic(int skinId) const;  ///< its own, not lent
    void setUnlockSkinId(int skinId, bool isUnlock);
    void clearSkinData();

    // Arenas
    EArenaType getArenaType() const { return m_emArenaType_; }  ///< the lobby's choice
    void setArenaType(EArenaType type);
    /// Match ends write into it and then save it.
    UserArenaData& arenaData() { return m_arenaData_; }
    void SaveArenaData();
    UserArenaData GetArenaData();  ///< as it is saved; a new player's is saved first
    void clearArenaData();
    bool getArenaUnlock(EArenaType type) const { return m_arenaData_.arenaList.at(type).unlock; }
    void setArenaUnlock(EArenaType type);
    // The hint that the high arena is open shows once.
    bool getArenaHeighFirstUnlock() const { return m_arenaData_.heighFirstUnlock == 1; }
    void setArenaHeighFirstUnlock();
    bool getShowHeighGuide() const { return getArenaUnlock(eHeigh) && getArenaHeighFirstUnlock(); }
    /// Takes a server's record into the arena at that place. The server knows best what happened online; offline scores
    /// never go down.
    UserArenaOne& createArenaData(int index, const ServerUserArenaItemData& item);

    // Scores. A best one only ever rises.
    int getBestScore() const { return m_nBestScore_; }
    void setBestScore(int score);
    int getAIBestScore() const { return m_nOffLineBestScore_; }
    void setAIBestScore(int score);
    int getBattleBestScore() const;
    void setBattleBestScore(int score);
    int getFinalScore() const { return m_nFinalScore_; }  ///< of the last match
    void setFinalScore(int score);

    // Skill texts that the player has seen, by their number
    bool getIsCollect(int index) const;
    void setNewCollect(int index);
    int getCollectNumber() const;
    void addCollectNumber();
    int getCollectPercent() const;

    // Known to the server only, which sends them at each sync
    bool HasFirstCharge() const { return m_bHasFirstCharge_; }  ///< the first-purchase offer was used
    void setHasFirstCharge(bool used);
    int QualifyingScore() const { return m_qualifyingScroe_; }
    void setQualifyingScore(int score) { m_qualifyingScroe_ = std::max(score, 1); }
    std::int64_t GlobalRank = 0;
    std::vector<QualifyingRewardCfg> mQualifyingRewardCfgList;
    int videoGetCoinMultiple = 0;  ///< factor of a match's coins for a watched video
    int adDiamondNum = 0;          ///< for a video in the egg activity

    // Prices and rewards; the maker may change them at any time
    int diamondVideo = 50, diamondVideoDaily = 100;  ///< for a video in the store
    int diamondRevive = 50, coinRevive = 100;
    int diamondGameOver = 50, coinGameOver = 100;  ///< after an offline match
    int rewadType = 1;                             ///< of these: 1 coins, 2 diamonds

private:
    void load();
    void greetOldUser();
    void convertOldMoney();

    std::string m_strNickName_;
    int m_nCoinNum_ = 0, m_nDiamondNum_ = 0;
    int m_nCurSkinId_ = 1, m_nResSkinId_ = 0;
    EArenaType m_emArenaType_ = eLow;
    int m_nOffLineBestScore_ = 0, m_nOnLineBestScore_ = 0, m_nBestScore_ = 0, m_nFinalScore_ = 0;
    UserArenaData m_arenaData_;
    bool m_bHasFirstCharge_ = true;
    int m_qualifyingScroe_ = 0;
};
