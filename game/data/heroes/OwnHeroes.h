#pragma once

/// Which heroes the player owns, and which one is selected. Owned heroes are kept for good; the new-player card lends
/// those that cost coins.
class OwnHeroes {
public:
    int getSkinId() const { return m_nCurSkinId_; }  ///< the selected one
    void setSkinId(int skinId);
    int GetSkinResID() const { return m_nResSkinId_; }  ///< number of its artwork
    void SetSkinResID(int id);

    bool getIsUnlockSkinId(int skinId) const;
    bool getIsUnlockSkinIdNeedLogic(int skinId) const;  ///< owned, not just lent
    void setUnlockSkinId(int skinId, bool isUnlock);

    // Kept for others: the game itself calls none of these
    void clearSkinData();

protected:
    void loadHeroes();

private:
    int m_nCurSkinId_ = 1, m_nResSkinId_ = 0;
};
