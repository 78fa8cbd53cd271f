#pragma once
#include "engine/object/Name.h"
#include "engine/object/Template.h"

/// What code calls something that a designer made, `"quit"_tid`, or the path by which it reaches for a child,
/// `at("figure/lean")`, and where that stands.
struct CodeName {
    Names kind;
    std::string name;
    std::filesystem::path file;
    int line;
};

/// All such names in the sources below a folder. One with braces, `"run{1-4}"_sounds`, stands for each that it can
/// become: with those numbers, or with the cells of a column of one of the `tables`, where the name then stands. What
/// cannot be read is told in `problems`.
std::vector<CodeName> namesInCode(const std::filesystem::path& sources, const std::filesystem::path& tables,
                                  std::vector<Problem>& problems);
