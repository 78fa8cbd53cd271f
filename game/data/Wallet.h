#pragma once
#include <string>

/// The player's money. What the server says is set, only what is earned without it is added. The inventory holds the
/// same as props 401 and 402.
class Wallet {
public:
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

protected:
    void loadMoney();
    /// Coins were once worth a hundredth. Converts those of an old installation, once.
    void convertOldMoney();

private:
    int m_nCoinNum_ = 0, m_nDiamondNum_ = 0;
};
