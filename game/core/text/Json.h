#pragma once
#include <nlohmann/json_fwd.hpp>

/// A JSON value anywhere in the game. Its members keep the order in which they were first set, because servers and
/// request signatures depend on it. Replies are parsed by `record::parse`, which limits their size.
using Json = nlohmann::ordered_json;
