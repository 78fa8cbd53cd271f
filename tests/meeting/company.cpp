#include <poll.h>
#include <unistd.h>

#include <thread>

#include "engine/base/Parse.h"
#include "tests/meeting/TestPlayer.h"

// Lets some of the game's own test players play on a server, so that whoever comes there meets somebody:
//
//     company 3 http://localhost:8080
//
// They leave when the standard input closes.

static bool isWanted() {
    pollfd owner{.fd = STDIN_FILENO, .events = 0, .revents = 0};
    return poll(&owner, 1, 0) == 0;
}

int main(int count, char** arguments) {
    int howMany = 0;
    if (count < 3 || !parse(arguments[1], howMany)) return 1;
    std::vector<std::unique_ptr<TestPlayer>> players;
    for (int i = 1; i <= howMany; ++i) players.push_back(std::make_unique<TestPlayer>(arguments[2], i));
    auto next = std::chrono::steady_clock::now();
    while (isWanted()) {
        for (const auto& one : players) one->step();
        next = std::max(next + std::chrono::microseconds(1'000'000 / Game::stepsPerSecond),
                        std::chrono::steady_clock::now());
        std::this_thread::sleep_until(next);
    }
    while (!players.empty()) players.pop_back();  // the last game first, as they were made
}
