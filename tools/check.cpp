#include <algorithm>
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
int main(int many, char** words) {
    if (many > 1 && words[1] == std::string_view("components")) {
        printComponents();
        return 0;
    }
    Game game;
    const FaultCatcher said(false);  // what the game itself reports while it reads its tables
    const auto problems = Checker().check();
    for (const Problem& problem : problems) std::cerr << problem.text() << "\n";
    const std::string faults = said.all();
    const auto count = std::ssize(problems) + std::ranges::count(faults, '\n');
    std::cout << (count == 0 ? "All assets are sound.\n" : std::to_string(count) + " faults\n");
    return count == 0 ? 0 : 1;
}
