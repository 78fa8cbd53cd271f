#pragma once
#include <string_view>

struct Purchase;

/// What a product of the phone's shop brings to whoever has paid for it. It follows the product: which panel is open,
/// or whether there is one at all, decides nothing. Beside the code that a product is about, one line says what that
/// is:
///
///     static const Goods card{"gold_skins_trial_card", [] { NewPlayerCard::look(); }};
///
/// Diamonds, cards, heroes of the hero sale and the hero of the first purchase need none.
class Goods {
public:
    using Give = void (*)();
    Goods(std::string_view productId, Give give);

    /// Gives the player all of it, in one stroke, and notes what that was.
    static void deliver(Purchase& purchase);
};
