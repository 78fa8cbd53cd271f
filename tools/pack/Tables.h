#pragma once
#include <filesystem>

#include "tools/pack/Wanted.h"

/// Reads the tables of all pictures in `assets`: our own drawings, other names, heroes and skills, in that order.
/// `family` holds the files of the installed picture family. Reports every mistake as "file:line: what is wrong", and
/// returns none if there was one. assets/pictures/README.md explains the tables.
std::optional<std::vector<Wanted>> readTables(const std::filesystem::path& assets, const std::filesystem::path& family);
