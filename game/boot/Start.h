#pragma once
#include <filesystem>
#include <string>

class Game;

/// Opens the player's data in that folder (by default, the platform's usual place) and loads the first scene. Returns
/// why it cannot, or an empty text: the game's own data may be missing, or another running game may be using the same
/// player's data, and the two would overwrite each other's changes.
std::string startGame(Game& game, const std::filesystem::path& folder = {});
