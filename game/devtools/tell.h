#pragma once
#include <string>
#include <string_view>

#include "engine/object/Game.h"

/// How developers' tools answer: in the log, as errors, which nobody overlooks.
inline void tell(std::string_view answer) { Game::current().log().error(answer); }

inline std::string written(bool isSo) { return isSo ? "True" : "False"; }
