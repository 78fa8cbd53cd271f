#pragma once
#include "engine/object/Name.h"
#include "engine/object/Template.h"

/// A name in code of something that a designer made, such as `"quit"_tid`, or the path of a child that code needs, such
/// as `at("figure/lean")`; and where it is written.
struct CodeName {
    Names kind;
    std::string name;
    std::filesystem::path file;
    int line;
};

/// All such names in the sources below a folder. A name with braces, such as `"run{1-4}"_sounds`, is replaced by all
/// those that it stands for: with each of these numbers, or with the cells of a column in one of the `tables`, in which
/// case the place is that of the cell. Invalid names are reported in `problems`.
std::vector<CodeName> namesInCode(const std::filesystem::path& sources, const std::filesystem::path& tables,
                                  std::vector<Problem>& problems);
