#include <cstdio>

#include "bench/Bench.h"
#include "tests/quoted.h"

/// The numbers that a program prints.
static std::vector<double> told(const std::string& command) {
    std::vector<double> all;
    std::FILE* const out = popen(command.c_str(), "r");
    if (!out) return all;
    for (double one = 0; std::fscanf(out, "%lf", &one) == 1;) all.push_back(one);
    pclose(out);
    return all;
}

/// How much memory the game takes beyond a bare program with the same window, in megabytes.
void benchMemory(Bench& bench) {
    constexpr struct {
        const char* screen;
        double most;
    } screens[]{{" 1280 720", 130}, {" 2400 1080", 250}};
    for (const auto& [screen, most] : screens) {
        const auto ours = told(quoted(BENCH_EVENING) + screen), bare = told(quoted(BENCH_BARE) + screen);
        const bool good = ours.size() == 2 && bare.size() == 1;
        bench.require(good, "an evening of ten matches on a screen of" + std::string(screen));
        if (!good) continue;
        bench.report("megabytes after ten matches," + std::string(screen), ours[1] - bare[0], most);
        bench.report("of which came after the second one", ours[1] - ours[0], 4);
    }
}
