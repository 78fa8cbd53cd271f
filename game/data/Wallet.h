#pragma once
#include <cstdint>
#include <optional>
#include <string>

/// The player's money. The inventory mirrors it as props 401 and 402.
///
/// The server has an account of its own, and learns only from the next profile what was earned and spent on the device.
/// Until then its totals lack that difference, so it is added to them; otherwise the coins of a good match would
/// disappear with the next answer. So there are three ways to change money:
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

    /// The server's balances as last heard.
    int coinsThere() const { return coins_.there; }
    int diamondsThere() const { return diamonds_.there; }
    /// Whether the server knows everything that was earned and spent on the device.
    bool isMoneyTold() const { return coins_.here == coins_.there && diamonds_.here == diamonds_.there; }
    /// The server has answered a profile in which this balance was `sent`. Returns what it had paid unheard.
    int agreeOnCoins(int sent, std::optional<int> total, bool isNewcomer = false) {
        return agree(coins_, sent, total, isNewcomer);
    }
    int agreeOnDiamonds(int sent, std::optional<int> total, bool isNewcomer = false) {
        return agree(diamonds_, sent, total, isNewcomer);
    }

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
        int here = 0;   // the player's balance
        int there = 0;  // the server's, as last heard
    };
    int set(Money& money, std::int64_t now);
    void earn(Money& money, int earned);
    void spend(Money& money, int price);
    int receive(Money& money, int paid);
    int take(Money& money, int total);
    int agree(Money& money, int sent, std::optional<int> total, bool isNewcomer);

    Money coins_, diamonds_;
};
