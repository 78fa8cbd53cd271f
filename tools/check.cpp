#include <iostream>

#include "engine/object/Game.h"
#include "tools/check/Checker.h"

/// Checks all assets; prints a line for each fault and fails if there is one.
int main() {
    Game game;
    const auto problems = Checker().check();
    for (const Problem& problem : problems) std::cerr << problem.text() << "\n";
    std::cout << (problems.empty() ? "All assets are sound.\n" : std::to_string(problems.size()) + " faults\n");
    return problems.empty() ? 0 : 1;
}
