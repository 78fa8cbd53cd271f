#pragma once
#include <string>

#include "engine/object/Routine.h"

/// Lets the server, instead of this device, sell coins for diamonds. Kept for others: the store does not use it.
Routine operateDiamond(int diamondNum, std::string productId);
