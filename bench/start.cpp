#include <spawn.h>
#include <sys/wait.h>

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

void benchStart(Bench& bench) {
    bool good = true;
    bench.compare(
        "start to first frame, to a bare SDL program", 5, [&] { good = run(BENCH_PAGE) && good; },
        [&] { good = run(BENCH_BARE) && good; }, 21);
    bench.compare(
        "first frame of the game, to that of the layer", 2, [&] { good = run(BENCH_GAME) && good; },
        [&] { good = run(BENCH_PAGE) && good; }, 21);
    bench.require(good, "all programs showed their frame");
}
