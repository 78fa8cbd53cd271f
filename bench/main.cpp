#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "bench/Bench.h"

void benchArena(Bench&);
void benchContacts(Bench&);
void benchDraw(Bench&);
void benchFrames(Bench&);
void benchLoads(Bench&);
void benchMemory(Bench&);
void benchMotion(Bench&);
void benchObject(Bench&);
void benchRoom(Bench&);
void benchRoyale(Bench&);
void benchSides(Bench&);
void benchSmooth(Bench&);
void benchStart(Bench&);
void benchStore(Bench&);
void benchWidget(Bench&);

/// Measures a group in a process of its own: the memory that one group leaves in pieces would slow down the next.
static bool holds(void (*group)(Bench&)) {
    std::fflush(stdout);
    const pid_t process = fork();
    if (process == 0) {
        Bench bench;
        group(bench);
        std::exit(bench.allHold() ? 0 : 1);
    }
    int status = 1;
    return process > 0 && waitpid(process, &status, 0) == process && status == 0;
}

/// `bench/run` measures everything, `bench/run contacts` only one group. The exit code is 1 if a bar does not hold.
int main(int count, char** words) {
    constexpr struct {
        const char* name;
        void (*run)(Bench&);
    } all[] = {
        {"arena", benchArena}, {"contacts", benchContacts}, {"draw", benchDraw},     {"frames", benchFrames},
        {"loads", benchLoads}, {"memory", benchMemory},     {"motion", benchMotion}, {"object", benchObject},
        {"room", benchRoom},   {"royale", benchRoyale},     {"sides", benchSides},   {"smooth", benchSmooth},
        {"start", benchStart}, {"store", benchStore},       {"widget", benchWidget},
    };
    bool allHold = true;
    std::printf("%-52s %8s %8s\n", "", "ratio", "bar");
    for (const auto& [name, run] : all)
        if (count < 2 || std::strcmp(words[1], name) == 0) allHold &= holds(run);
    return allHold ? 0 : 1;
}
