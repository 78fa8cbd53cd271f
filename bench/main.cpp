#include <cstdio>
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
    Bench bench;
    std::printf("%-52s %8s %8s\n", "", "ratio", "bar");
    for (const auto& [name, run] : all)
        if (count < 2 || std::strcmp(words[1], name) == 0) run(bench);
    return bench.allHold() ? 0 : 1;
}
