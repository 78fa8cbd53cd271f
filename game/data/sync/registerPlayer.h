#pragma once
#include "game/net/Ask.h"

/// Registers the player with the server under a name that others see. Returns the player's id there.
Later<Answer<int>> registerPlayer(std::string_view name);

/// Registers the device with the server, or updates the player's name. Returns the player's id there.
Later<Answer<int>> registerAs(const std::string& nickName, HttpTask task = NetConfig::HttpTaskType_REGISTER);
