#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <limits>
#include <utility>

#include "bench/Bench.h"

extern char** environ;

/// Runs a program to its end; true if it succeeded.
static bool run(const char* program) {
    char* words[] = {const_cast<char*>(program), nullptr};
    pid_t child = 0;
    int status = 1;
    return posix_spawn(&child, program, nullptr, nullptr, words, environ) == 0 && waitpid(child, &status, 0) == child &&
           status == 0;
}

/// The programs take turns, and the fastest of many starts counts: a busy machine slows down most those that use
/// several threads.
void benchStart(Bench& bench) {
    bool good = true;
    double bare = std::numeric_limits<double>::infinity(), page = bare, game = bare;
    for (int round = 0; round < 21; ++round)
        for (const auto& [program, fastest] : {std::pair(BENCH_BARE, &bare), {BENCH_PAGE, &page}, {BENCH_GAME, &game}})
            *fastest = std::min(*fastest, Bench::seconds([&] { good = run(program) && good; }));
    bench.report("start to first frame, to a bare SDL program", page / bare, 5);
    bench.report("first frame of the game, to that of the layer", game / page, 2);
    bench.require(good, "all programs showed their frame");
}
