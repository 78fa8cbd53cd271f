#pragma once
#include <string_view>

#include "game/ui/UIType.h"

/// For panels that sell for real money, and whatever leads there. The shop's answers come as signals of
/// `GamePurchaseManager`.
namespace PhoneShop {
/// Whether the player can pay now. If not, the player is told why.
bool isOpen();
/// Opens a panel that sells something, if it can be paid for.
void open(UIType offer);
void askForPrices();
void buy(std::string_view product);
}  // namespace PhoneShop
