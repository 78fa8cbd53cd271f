#pragma once
#include "game/net/Ask.h"

/// Registers the player for matches, under the name that others will see there. Returns the player's id.
Later<Answer<int>> registerPlayer(std::string_view name);

/// The same for the account: registers the device, or changes the name of a known player.
Later<Answer<int>> registerAs(const std::string& nickName, HttpTask task = NetConfig::HttpTaskType_REGISTER);
