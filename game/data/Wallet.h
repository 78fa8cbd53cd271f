#pragma once
#include <cstdint>
#include <string>

/// The player's money. The inventory holds the same as props 401 and 402.
///
/// The server keeps the account, but hears only with the next profile of what was earned and spent here. Until then its
/// totals know nothing of that, so it stays on top of them: else the coins of a good score would go with the next
/// match. So there are three ways for money to come, and each says how much came:
///   - earned or spent here: `addCoin`, `costCoin`, `addDiamonds`;
///   - an amount that the server has paid: `receiveCoins`. Its next total holds it already;
///   - the server's total after it has paid: `takeCoins`.
class Wallet {
public:
    int CoinNum() const { return m_nCoinNum_; }
    void setCoinNum(int coins);
    void addCoin(int nAdd);
    void costCoin(int nCost);
    int receiveCoins(int paid);
    int takeCoins(int total);
    int DiamondNum() const { return m_nDiamondNum_; }
    void setDiamondNum(int diamonds);
    /// Earned here or, below 0, spent.
    void addDiamonds(int diamonds);
    int receiveDiamonds(int paid);
    int takeDiamonds(int total);

    /// The profile goes up, with both. When its answer comes, the server's totals know of them.
    void moneyIsTold();
    void moneyIsKnown();
    /// The server knows all that was earned and spent here.
    bool isMoneyTold() const { return ownCoins_.sum == 0 && ownDiamonds_.sum == 0 && !isDoubted_; }
    /// A profile went up and nobody heard what became of it, or the app ended before the server knew all: its totals
    /// may hold what was earned here or not, until a profile is answered.
    bool isMoneyDoubted() const { return isDoubted_; }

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
    void keepDoubt();

    int m_nCoinNum_ = 0, m_nDiamondNum_ = 0;
    Own ownCoins_, ownDiamonds_;
    bool isDoubted_ = false;
};
