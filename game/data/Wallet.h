#pragma once
#include <cstdint>
#include <optional>
#include <string>

/// The player's money. The inventory mirrors it as props 401 and 402.
///
/// The server keeps the account, but learns only with the next profile sync what was earned and spent on the device.
/// Until then its totals do not include that difference, so it is added to them; otherwise the coins of a good match
/// would disappear with the next reply. So there are three ways to change money:
///   - earned or spent on the device: `addCoin`, `costCoin`;
///   - an amount that the server has paid or, if negative, taken: `receiveCoins`. Its next total includes it;
///   - the server's total: `takeCoins`.
/// Invalid numbers, such as a negative price or total, change nothing.
class Wallet {
public:
    int CoinNum() const { return coins_.here; }
    int DiamondNum() const { return diamonds_.here; }

    void addCoin(int nAdd) { earn(coins_, nAdd); }
    void costCoin(int nCost) { spend(coins_, nCost); }
    void addDiamonds(int earned) { earn(diamonds_, earned); }
    void costDiamonds(int price) { spend(diamonds_, price); }

    // All of these return how much was added.
    int receiveCoins(int paid) { return receive(coins_, paid); }
    int receiveDiamonds(int paid) { return receive(diamonds_, paid); }
    int takeCoins(int total) { return take(coins_, total); }
    int takeDiamonds(int total) { return take(diamonds_, total); }

    // The account sync
    /// The profile is being sent with both balances.
    void moneyIsTold();
    /// The server has answered: it knows everything that was sent, and these are its totals.
    void moneyIsKnown(std::optional<int> coins, std::optional<int> diamonds);
    /// Coins that the last sync added: the server had paid them, but no answer said so.
    int foundCoins() const { return foundCoins_; }

    /// True if the server may have paid, or received the balance, without its answer arriving; this is assumed at each
    /// start. Until the next profile sync is answered, it is unclear what the server's totals include.
    bool isMoneyDoubted() const { return isDoubted_ || coins_.told; }
    void doubtMoney() { isDoubted_ = true; }
    /// Whether the server knows everything that was earned and spent on the device.
    bool isMoneyTold() const;

    /// A server that may pay is being asked, or its answer was understood.
    void moneyIsAwaited(bool isAwaited);
    /// True if the server may have paid something that is missing here: an answer was lost, or this device has lost its
    /// latest changes, or everything. The server would take it as spent, so it is asked for its totals first.
    bool isMoneyLost() const;
    /// These are the totals. They can only add to the purse.
    void moneyIsFound(std::optional<int> coins, std::optional<int> diamonds);

    /// The server's balance as last reported.
    int diamondsThere() const { return diamonds_.there; }

    /// Writes both balances to the inventory again after the server's list has replaced it.
    void mirrorMoney() const;
    /// Both balances as text for the log.
    std::string moneyText() const;

    // Kept for others: the game itself calls none of these
    /// The difference from the old value counts as earned or spent on the device.
    void setCoinNum(int coins) { set(coins_, coins); }
    void setDiamondNum(int diamonds) { set(diamonds_, diamonds); }

protected:
    void loadMoney();
    /// Coins used to be worth a hundredth of today's. Converts the coins of an old installation, once.
    void convertOldMoney();

private:
    struct Money {
        int here = 0;             // the player's balance
        int there = 0;            // the server's balance as last reported
        std::optional<int> told;  // sent with the profile that is awaiting its answer
    };
    int set(Money& money, std::int64_t now);
    void earn(Money& money, int earned);
    void spend(Money& money, int price);
    int receive(Money& money, int paid);
    int take(Money& money, int total);
    int find(Money& money, std::optional<int> total, int unsure);
    void moneyIsUnsure() const;

    Money coins_, diamonds_;
    int foundCoins_ = 0, regainedCoins_ = 0;
    bool isDoubted_ = true;
};
