#include "engine/device/Sticks.h"
#include "engine/motion/Clips.h"
#include "engine/space/Body.h"
#include "engine/space/Space.h"
#include "tests/scenes/Scene.h"

/// Runs where its stick leans. Two of them, one for each thumb, push each other and stop at walls.
class Runner final : public Component {
public:
    static auto fields() { return Fields{field("stick", &Runner::stick_), field("speed", &Runner::speed_)}; }

    void onFrame() override {
        const vec2 way = game().part<Sticks>().axis(stick_);
        object().get<Body>()->setVelocity(vec3(way.x, 0, way.y) * speed_);
        object().get<Clips>()->crossFade(way == vec2(0) ? "stand"_clip : "run"_clip, 0.12f);
    }

private:
    std::string stick_;
    float speed_ = 5;
};

static const Registered<Runner> registered{"Runner"};

int main(int count, char** arguments) {
    return showScene(count, arguments, [&](Game& game) {
        putScene(game, "sticks.xml");
        if (count < 2) return;  // a player leans them
        game.part<Sticks>().lean(Sticks::move, {1, 0.2f});
        game.part<Sticks>().lean(Sticks::aim, {-0.8f, 0.6f});
    });
}
