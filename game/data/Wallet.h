#pragma once
#include <cstdint>
#include <string>

/// The player's money. The inventory holds the same as props 401 and 402.
///
/// The server keeps the account, but hears only with the next profile of what was earned and spent here. Until then its
/// totals know nothing of that, so it stays on top of them: else the coins of a good score would go with the next match.
class Wallet {
public:
    int CoinNum() const { return m_nCoinNum_; }
    void setCoinNum(int coins);
    void addCoin(int nAdd);
    void costCoin(int nCost);
    /// The server's total, after it has paid.
    void takeCoins(int total);
    int DiamondNum() const { return m_nDiamondNum_; }
    void setDiamondNum(int diamonds);
    /// Earned here or, below 0, spent.
    void addDiamonds(int diamonds);
    void takeDiamonds(int total);

    /// The profile goes up, with both. When its answer comes, the server's totals know of them.
    void moneyIsTold();
    void moneyIsKnown();

    /// Writes both into the inventory again, after the server's list put its own there.
    void mirrorMoney();
    /// What the log says of it.
    std::string moneyText() const;

protected:
    void loadMoney();
    /// Coins were once worth a hundredth. Converts those of an old installation, once.
    void convertOldMoney();

private:
    /// Earned less spent since the server knew all, and how much of that the last profile told.
    struct Own {
        std::int64_t sum = 0, told = 0;
    };

    int m_nCoinNum_ = 0, m_nDiamondNum_ = 0;
    Own ownCoins_, ownDiamonds_;
};
