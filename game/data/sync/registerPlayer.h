#pragma once
#include "game/net/Ask.h"

/// Makes the player known to the server, under a name that others see. It answers the player's number there.
Later<Answer<int>> registerPlayer(std::string_view name);

/// Makes the device known to the server, or tells what its player is called now. It answers the player's number there.
Later<Answer<int>> registerAs(const std::string& nickName);
