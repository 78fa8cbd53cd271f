#pragma once
#include <filesystem>

class Game;

/// Opens the player's data in that folder (by default, the platform's usual place) and loads the first scene. False if
/// another running game is using the same data: the two would overwrite each other's changes.
bool startGame(Game& game, const std::filesystem::path& folder = {});
