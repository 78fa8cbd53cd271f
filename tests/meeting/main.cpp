#include <fmt/format.h>
#include <malloc.h>

#include <iostream>
#include <thread>

#include "engine/base/Parse.h"
#include "tests/meeting/Pursuit.h"
#include "tests/server/GameServer.h"

// Lets the game's own test players meet in a room of the tests' server, in real time. They fight each other and the
// hunters there, fall, and begin again:
//
//     online 4 30     four of them, for half an hour
//
// Prints a line each minute: matches, how closely the copies of heroes follow their players, and the memory in use.
// Fails when they stay too far behind, or when matches leave heroes, objects or memory behind.

namespace {

using Players = std::vector<std::unique_ptr<TestPlayer>>;
constexpr int minute = 60 * Game::stepsPerSecond;

/// Revives fallen hunters, since somebody has to bring the players down. Players who live too long, because they stray
/// far away or beat all hunters, are made to fall, so that the next match can come.
void keepMatchesComing(const GameServer& server, const Players& players) {
    constexpr double longest = 90;
    for (const auto& room : server.rooms())
        for (const auto& hero : room["heroes"]) {
            const auto set = [&](const GameServer::Json& fields) {
                server.setRoom({{"room", room["number"]}, {"hero", hero["entity"]}, {"set", fields}});
            };
            const bool isHunter = hero["user"] == 0;
            if (isHunter && hero["is_down"]) set({{"health", hero["most"]}, {"is_down", false}});
            const std::pair<int, std::int64_t> seat(room["number"], hero["entity"]);
            if (!isHunter && std::ranges::any_of(players, [&](const auto& one) {
                    return one->hero() && one->seat() == seat && one->seconds() > longest;
                }))
                set({{"health", 0}});
        }
}

/// The average memory in use, as it varies by a megabyte within a match.
class Use {
public:
    void look() {
        const auto heap = mallinfo2();
        bytes_ += heap.uordblks + heap.hblkhd;
        ++looks_;
    }
    /// The average in kilobytes since the last call.
    std::size_t take() { return std::exchange(bytes_, 0) / std::exchange(looks_, 0) / 1024; }

private:
    std::size_t bytes_ = 0, looks_ = 0;
};

/// What matches must not leave behind.
struct Rest {
    int matches = 0;
    std::size_t objects = 0, heroes = 0, kilobytes;

    Rest(const Players& players, Use& use) : kilobytes(use.take()) {
        for (const auto& one : players) {
            matches += one->matches();
            objects += one->left().objects;
            heroes += one->left().heroes;
        }
    }
};

/// Prints the figures of a minute, and returns whether they are good.
bool report(int number, const Pursuit::Gaps& gaps, const Rest& rest) {
    std::cout << fmt::format(
                     "{:4} min {:5} matches; copies {:.2f} behind, {:.2f} at most, seen {:.2f} beside, {:2.0f} % "
                     "unevenly; {} objects, {} KB\n",
                     number, rest.matches, gaps.behind, gaps.farthest, gaps.beside, 100 * gaps.unevenness, rest.objects,
                     rest.kilobytes)
              << std::flush;
    constexpr double width = 0.8, rounding = 0.001;
    return gaps.behind < width && gaps.beside < width / 2 + rounding && rest.heroes == 0;
}

}  // namespace

int main(int count, char** arguments) {
    int howMany = 0, minutes = 0;
    if (count < 3 || !parse(arguments[1], howMany) || !parse(arguments[2], minutes)) {
        std::cerr << "online PLAYERS MINUTES\n";
        return 1;
    }
    const GameServer server;
    const GameServer::Json hunter{{"name", "Cy"}, {"skin", 12}, {"does", "hunt"}};
    server.setRooms({{"spread", 6}, {"company", GameServer::Json(static_cast<std::size_t>(howMany), hunter)}});
    Players players;
    for (int i = 1; i <= howMany; ++i) players.push_back(std::make_unique<TestPlayer>(server.http(), i));

    Pursuit pursuit;
    Use use;
    std::optional<Rest> settled, last;
    bool isGood = true;
    auto next = std::chrono::steady_clock::now();
    for (int step = 1; step <= minutes * minute; ++step) {
        for (const auto& one : players) one->step();
        pursuit.watch(players);
        if (step % Game::stepsPerSecond == 0) use.look();
        if (step % (minute / 6) == 0) keepMatchesComing(server, players);
        if (step % minute == 0) {
            constexpr int enough = 5;  // minutes until most kinds of things have been loaded once
            last.emplace(players, use);
            isGood = report(step / minute, pursuit.take(), *last) && isGood;
            if (step == enough * minute) settled = last;
        }
        // A machine that is too busy plays more slowly.
        next = std::max(next + std::chrono::microseconds(1'000'000 / Game::stepsPerSecond),
                        std::chrono::steady_clock::now());
        std::this_thread::sleep_until(next);
    }
    if (settled) {
        constexpr std::size_t room = 2 * 1024;  // for what is loaded at its first use, and kept
        constexpr std::size_t fading = 10;      // objects that are still fading out
        isGood = isGood && last->matches > 0 && last->objects <= settled->objects + fading &&
                 last->kilobytes <= settled->kilobytes + room;
    }
    while (!players.empty()) players.pop_back();  // the last game first, as they were made
    return isGood ? 0 : 1;
}
