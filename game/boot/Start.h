#pragma once
#include <filesystem>

class Game;

/// Gives a new game the player's own things, which lie in that folder (none: the platform's usual place), and opens its
/// first scene. False when another game has them: two would undo what each other saves.
bool startGame(Game& game, const std::filesystem::path& folder = {});
