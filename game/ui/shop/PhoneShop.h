#pragma once
#include <string_view>

/// What panels do that sell for money. Without a network the player is told so, and nothing else happens. The answers
/// are signals of `GamePurchaseManager`.
namespace PhoneShop {
void askForPrices();
void buy(std::string_view product);
}  // namespace PhoneShop
