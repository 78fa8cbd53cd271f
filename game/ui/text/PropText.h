#pragma once
#include <string>

/// What a prop is called in the player's language: "Coins", "Reindeer pieces", and a hero by its name. Empty for one
/// that is in no table.
std::string propText(int prop);
