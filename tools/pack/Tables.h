#pragma once
#include "tools/pack/Wanted.h"

/// Reads what the game names its pictures in `assets`: our own drawings, the names, the heroes and the skills, in that
/// order. `family` holds the files of the installed picture family. Tells every mistake as "file:line: what is wrong",
/// then answers none if there was one. assets/pictures/README.md explains the tables.
std::optional<std::vector<Wanted>> readTables(const std::filesystem::path& assets, const std::filesystem::path& family);
