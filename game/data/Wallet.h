#pragma once
#include <cstdint>
#include <optional>
#include <string>

/// The player's money. The inventory holds the same as props 401 and 402.
///
/// The server keeps the account, but hears only with the next profile of what was earned and spent here. Until then its
/// totals know nothing of that, so it stays on top of them: else the coins of a good score would go with the next
/// match. So there are three ways for money to come:
///   - earned or spent here: `addCoin`, `costCoin`;
///   - an amount that the server has paid or, below 0, taken: `receiveCoins`. Its next total holds it already;
///   - the server's total: `takeCoins`.
/// Numbers that make no sense change nothing: a price or a total below 0.
class Wallet {
public:
    int CoinNum() const { return coins_.here; }
    int DiamondNum() const { return diamonds_.here; }

    void addCoin(int nAdd) { earn(coins_, nAdd); }
    void costCoin(int nCost) { spend(coins_, nCost); }
    void addDiamonds(int earned) { earn(diamonds_, earned); }
    void costDiamonds(int price) { spend(diamonds_, price); }
    /// Whatever differs from before counts as earned or spent here.
    void setCoinNum(int coins) { set(coins_, coins); }
    void setDiamondNum(int diamonds) { set(diamonds_, diamonds); }

    // All of these answer how much came.
    int receiveCoins(int paid) { return receive(coins_, paid); }
    int receiveDiamonds(int paid) { return receive(diamonds_, paid); }
    int takeCoins(int total) { return take(coins_, total); }
    int takeDiamonds(int total) { return take(diamonds_, total); }

    // The account sync
    /// The profile goes up, with both.
    void moneyIsTold();
    /// The server has answered: it knows all that went up, and has these totals.
    void moneyIsKnown(std::optional<int> coins, std::optional<int> diamonds);
    /// Coins that the last sync brought: paid there, though no answer had told it.
    int foundCoins() const { return foundCoins_; }

    /// The server may have paid, or heard of the purse, without an answer that arrived; so it is at each start. Until a
    /// profile is answered, nobody can tell what its totals hold.
    bool isMoneyDoubted() const { return isDoubted_; }
    void doubtMoney() { isDoubted_ = true; }
    /// The server knows all that was earned and spent here.
    bool isMoneyTold() const;

    int diamondsThere() const { return diamonds_.there; }

    /// Writes both into the inventory again, after the server's list put its own there.
    void mirrorMoney() const;
    /// What the log says of it.
    std::string moneyText() const;

protected:
    void loadMoney();
    /// Coins were once worth a hundredth. Converts those of an old installation, once.
    void convertOldMoney();

private:
    struct Money {
        int here = 0;             // what the player has
        int there = 0;            // what the server has, as far as it has told
        std::optional<int> told;  // by the profile that is under way
    };
    int set(Money& money, std::int64_t now);
    void earn(Money& money, int earned);
    void spend(Money& money, int price);
    int receive(Money& money, int paid);
    int take(Money& money, int total);

    Money coins_, diamonds_;
    int foundCoins_ = 0;
    bool isDoubted_ = true;
};
