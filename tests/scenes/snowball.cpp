#include "engine/device/AudioSource.h"
#include "engine/draw/Figure.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "tests/scenes/Scene.h"

/// A hero who shrinks back and flashes when something hits.
class Flinching final : public Component {
public:
    void flinch() {
        object().get<Clips>()->play("hit");
        object().getInChildren<Figure>()->flash();
    }
};

/// Flies straight on until it bursts at a wall or a hero, or its range ends.
class Snowball final : public Component {
public:
    static auto fields() { return Fields{field("speed", &Snowball::speed_), field("range", &Snowball::range_)}; }

    void onBegin() override {
        object().get<Body>()->setVelocity(transform().forward() * speed_);
        after(range_ / speed_, &Snowball::melt);
    }
    void onEnter(Collider& other) override {
        if (auto* hero = other.object().get<Flinching>()) hero->flinch();
        playAt(other.tag() == "Wall" ? "Sound/arrowwall" : "Sound/hitother1", transform().worldPosition());
        burst();
    }

private:
    void burst() {
        Object& splash = object().at("splash");
        splash.setParent(nullptr, true);  // it outlives the ball, and ends by itself
        splash.show();
        object().destroy();
    }
    void melt() { fadeTo(object(), 0, 0.15f).finished.add(*this, &Snowball::end); }
    void end() { object().destroy(); }

    float speed_ = 7;  // units a second
    float range_ = 5;  // units
};

/// Throws a snowball every now and then, each in another direction.
class SnowballThrower final : public Component {
public:
    static auto fields() { return Fields{field("pause", &SnowballThrower::pause_)}; }

    void onCreate() override { every(pause_, pause_, &SnowballThrower::throwOne); }

private:
    void throwOne() {
        const vec3 hand{0, 0.5f, 0.75f};  // before the thrower, so that it is not hit
        Transform& ball = game().part<Templates>().copy("thrown")->transform();
        ball.setAngles({0, game().random().real(0, 360), 0});
        ball.setPosition(transform().worldPosition() + ball.rotation() * hand);
        object().get<Clips>()->play("shoot");
    }

    float pause_ = 1;  // seconds
};

static const Registered<Flinching> flinching{"Flinching"};
static const Registered<Snowball> snowball{"Snowball"};
static const Registered<SnowballThrower> thrower{"SnowballThrower"};

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        putScene(game, "snowball.xml");
    });
}
