/*
 * Measures what the engine adds to the work of a frame: Mover adds its velocity to its position in
 * a hook, while a plain loop does the same sums on an array.
 */
#include "bench/Bench.h"
#include "engine/object/World.h"

namespace {

struct Mover : Component {
    vec3 velocity{0};
    void onFrame() override { transform().setPosition(transform().position() + velocity); }
};

struct Bare {
    vec3 position, velocity;
};

}  // namespace

void benchObject(Bench& bench) {
    constexpr int count = 3000, rounds = 2001;
    Game game;
    std::vector<Mover*> movers;
    std::vector<Bare> bare;
    for (int i = 0; i < count; ++i) {
        // Whole numbers times a power of two: even 2001 steps of 2999/1024 add up exactly in a
        // float, so positions can be compared for equality.
        const vec3 velocity = vec3(i, 1, -i) * 0x1p-10f;
        movers.push_back(&game.world().add<Mover>("mover"));
        movers.back()->velocity = velocity;
        bare.push_back({vec3(0), velocity});
    }
    game.world().start();
    bench.compare(
        "frame hook of 3,000 objects, to a bare array", 4, [&] { game.world().frame(); },
        [&] {
            for (Bare& one : bare) one.position += one.velocity;
        },
        rounds);
    const bool same = std::ranges::equal(
        movers, bare, {}, [](const Mover* one) { return one->transform().position(); }, &Bare::position);
    // Each step adds 1/1024 to y, so 2001 of them give about 1.95, and fewer than 1025 would fail.
    bench.require(same && bare.back().position.y > 1, "every object moved as the bare ones did");
}
