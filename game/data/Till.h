#pragma once
#include <optional>
#include <string>

#include "game/data/MoneyTalk.h"

struct Purchase;

/// Where the player pays with real money. The phone's shop settles an order with the server by itself, and then reports
/// the server's new balance. What that proves depends on what else was said in the meantime, so a purchase also takes a
/// turn in the `MoneyTalk` queue, like a request: while the phone's shop is open, no other goes out. Then:
///   - Only the order can have changed the server's balance. The difference is what was sold, whatever a table or an
///     offer says.
///   - An order that is reported at another time was paid before the game was killed, or after the player had come back
///     to the game. Since then the server may have received a profile without it, which counts it as spent. Its total
///     proves nothing any more; it brings what the tables say. So does an order while server and device disagree, or
///     while an earlier one may still be reported, and one whose total shows nothing new.
///   - Either way it is new only once: `GamePurchaseManager` remembers the numbers. And the server learns from the next
///     profile that it has arrived, so that goes out at once, before any other request. Its answer brings what was sold
///     besides diamonds, such as egg coins.
class Till : public Singleton<Till> {
public:
    /// Whether something can be sold now. Not while the device cannot save it, since it would be gone after the next
    /// start; then the player is told.
    static bool canSell();
    /// Opens the phone's shop at once.
    void buy(std::string_view product);
    /// Adds the diamonds of a new order, and returns how many.
    int take(const Purchase& order);

    void onCreate() override;

private:
    void close();

    std::optional<double> opened_;  // when the phone's shop was, in seconds of the clock
    MoneyTalk::Turn turn_;          // empty until it comes
    bool isAlone_ = false;          // since then, only one order can have changed the server's balance
};
