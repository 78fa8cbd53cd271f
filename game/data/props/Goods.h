#pragma once
#include <string_view>

struct Purchase;

/// What the player receives for a product bought in the phone's shop. It depends only on the product, not on which
/// panel is open, if any. Each product is declared in one line next to the code that it concerns:
///
///     static const Goods card{"gold_skins_trial_card", [] { NewPlayerCard::look(); }};
///
/// Diamonds, cards, heroes of the hero sale and the hero of the first purchase need no such line.
class Goods {
public:
    using Give = void (*)();
    Goods(std::string_view productId, Give give);

    /// Gives the player everything at once, and records in `purchase` what that was.
    static void deliver(Purchase& purchase);
};
