#pragma once
#include <string>

/// The name of a prop in the player's language: "Coins", "Reindeer pieces", or the name of a hero. Empty for a prop
/// that is in no table.
std::string propText(int prop);
