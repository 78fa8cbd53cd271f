#pragma once
#include "engine/object/Routine.h"

/// Lets the server sell coins for diamonds, instead of the device. The store does not need it.
Routine operateDiamond(int diamondNum, std::string productId);
