#include "engine/device/AudioSource.h"
#include "engine/draw/world/Figure.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "tests/scenes/Scene.h"

/// A hero who is pushed back and flashes when something hits.
class Flinching final : public Component {
public:
    void flinch(vec3 way) {
        object().get<Body>()->push(way * 0.7f);
        object().get<Clips>()->play("hit"_clip);
        object().getInChildren<Figure>()->flash();
    }
};

/// Flies straight on until it bursts at a wall or a hero, or its range ends. Its trail fades on after that.
class Snowball final : public Component {
public:
    static auto fields() { return Fields{field("speed", &Snowball::speed_), field("range", &Snowball::range_)}; }

    void leave(Body& thrower, vec3 way) {
        object().get<SphereCollider>()->ignore(thrower);
        transform().setPosition(thrower.transform().worldPosition() + vec3(0, 0.5f, 0));
        transform().setAngles({0, headingOf(way), 0});
    }

    void onBegin() override {
        object().get<Body>()->setVelocity(transform().forward() * speed_);
        after(range_ / speed_, &Snowball::melt);
    }
    void onEnter(Collider& other) override {
        if (auto* hero = other.object().get<Flinching>()) hero->flinch(transform().forward());
        playAt(other.tag() == "Wall" ? "arrowwall"_sound : "hitother1"_sound, transform().worldPosition());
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

/// Throws a snowball every now and then at the nearest hero.
class SnowballThrower final : public Component {
public:
    static auto fields() { return Fields{field("pause", &SnowballThrower::pause_)}; }

    void onCreate() override { every(pause_, pause_, &SnowballThrower::throwOne); }

private:
    void throwOne() {
        constexpr float sight = 6;
        const vec3 place = transform().worldPosition();
        const Flinching* target = game().world().nearest<Flinching>(place, sight);
        if (!target) return;
        const vec3 way = target->transform().worldPosition() - place;
        game().part<Templates>().copy("thrown"_template)->get<Snowball>()->leave(*object().get<Body>(), way);
        object().get<Clips>()->play("shoot"_clip);
    }

    float pause_ = 1;  // seconds
};

static const Registered<Flinching> flinching{"Flinching"};
static const Registered<Snowball> snowball{"Snowball"};
static const Registered<SnowballThrower> thrower{"SnowballThrower"};

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "snowball.xml"); });
}
