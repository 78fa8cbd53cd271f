#include <iostream>

#include "engine/base/Log.h"
#include "engine/object/Game.h"
#include "tools/check/Checker.h"

/// Every component that a template can name, with its fields.
static void printComponents() {
    for (const ComponentType* type : ComponentType::all()) {
        std::cout << '<' << type->name;
        for (const Field& field : type->fields) std::cout << ' ' << field.name;
        std::cout << ">\n";
    }
}

/// Checks all assets, prints a line for each fault, and fails if there is one. `check-assets components` lists what
/// templates can be made of.
int main(int count, char** words) {
    if (count > 1 && words[1] == std::string_view("components")) {
        printComponents();
        return 0;
    }
    const FaultCatcher unusable(false);  // the game itself tells which rows it leaves out
    Game game;
    const auto problems = Checker().check();
    for (const Problem& problem : problems) std::cerr << problem.text() << "\n";
    const bool areSound = problems.empty() && unusable.all().empty();
    std::cout << (areSound ? "All assets are sound.\n" : "The assets have faults.\n");
    return areSound ? 0 : 1;
}
