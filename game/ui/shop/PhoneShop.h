#pragma once
#include <string_view>

/// For panels that sell for real money. Without a network these only tell the player so. The answers come as signals of
/// `GamePurchaseManager`.
namespace PhoneShop {
void askForPrices();
void buy(std::string_view product);
}  // namespace PhoneShop
