#pragma once
#include <nlohmann/json_fwd.hpp>

/// A JSON value anywhere in the game. Its members stay in the order in which they were first set: servers and their
/// signatures see them so. Replies are read through `record::parse`, which knows how wide they may be.
using Json = nlohmann::ordered_json;
