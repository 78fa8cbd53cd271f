#pragma once
#include <string>
#include <string_view>

#include "engine/object/Game.h"

/// Developer tools write their results to the log as errors, so that nobody overlooks them.
inline void tell(std::string_view answer) { Game::current().log().error(answer); }

inline std::string written(bool isSo) { return isSo ? "True" : "False"; }
