#pragma once
#include <string>

#include "engine/object/Routine.h"

/// Lets the server, instead of this device, sell coins for diamonds. The store does not use it.
Routine operateDiamond(int diamondNum, std::string productId);
