#pragma once

/// Which heroes the player has, and which one is chosen. Whoever has a hero has it for good; the new-player card lends
/// those that cost coins.
class OwnHeroes {
public:
    int getSkinId() const { return m_nCurSkinId_; }  ///< the chosen one
    void setSkinId(int skinId);
    int GetSkinResID() const { return m_nResSkinId_; }  ///< number of its art
    void SetSkinResID(int id);

    bool getIsUnlockSkinId(int skinId) const;
    bool getIsUnlockSkinIdNeedLogic(int skinId) const;  ///< its own, not lent
    void setUnlockSkinId(int skinId, bool isUnlock);
    void clearSkinData();

protected:
    void loadHeroes();

private:
    int m_nCurSkinId_ = 1, m_nResSkinId_ = 0;
};
