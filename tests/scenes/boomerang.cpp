#include "engine/device/AudioSource.h"
#include "engine/device/Sticks.h"
#include "engine/draw/world/Figure.h"
#include "engine/draw/world/Particles.h"
#include "engine/motion/Clips.h"
#include "engine/object/Template.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "tests/scenes/Scene.h"

/// Runs where its stick leans, if it has one, and gives way to a push.
class Hero final : public Component {
public:
    static auto fields() { return Fields{field("stick", &Hero::stick_), field("speed", &Hero::speed_)}; }

    void onFixedStep() override;
    void push(vec3 velocity);
    /// The direction in which it runs, or ran last; length 1.
    vec3 way() const { return way_; }

private:
    std::string stick_;
    float speed_ = 4;
    vec3 way_{1, 0, 0}, push_{0};
};

/// Throws a boomerang again and again in the direction in which its hero runs.
class Thrower final : public Component {
public:
    static auto fields() {
        return Fields{field("boomerang", &Thrower::boomerang_), field("hand", &Thrower::hand_),
                      field("pause", &Thrower::pause_)};
    }

    void onBegin() override { every(pause_, pause_, &Thrower::throwOne); }

private:
    void throwOne();

    TemplateName boomerang_;
    Ref<Object> hand_;
    float pause_ = 1.5f;
};

/// Flies out along a curve and home to the hand that threw it.
class Boomerang final : public Component {
public:
    static auto fields() {
        return Fields{field("speed", &Boomerang::speed_), field("outward", &Boomerang::outward_),
                      field("curve", &Boomerang::curve_)};
    }

    void leave(Object& hand, vec3 way);
    void onFixedStep() override;
    void onEnter(Collider& other) override;

private:
    void turnHome() { isComingHome_ = true; }
    void bounceOffWall();
    void flyHome();

    float speed_ = 8;
    float outward_ = 0.5f;  // seconds before it turns home
    float curve_ = 120;     // degrees a second
    bool isComingHome_ = false;
    Ref<Object> hand_;
};

static const Registered<Hero> hero{"Hero"};
static const Registered<Thrower> thrower{"Thrower"};
static const Registered<Boomerang> boomerang{"Boomerang"};

void Hero::onFixedStep() {
    const vec2 lean = game().part<Sticks>().axis(stick_);
    const vec3 run{lean.x, 0, lean.y};
    if (lean != vec2(0)) way_ = glm::normalize(run);
    object().get<Body>()->setVelocity(run * speed_ + push_);
    push_ *= 0.88f;
    if (!stick_.empty()) game().part<Ears>().position = transform().position();

    Clips& clips = *object().get<Clips>();
    if (!clips.isPlaying("hit"_clip)) clips.crossFade(lean == vec2(0) ? "stand"_clip : "run"_clip, 0.12f);
}

void Hero::push(vec3 velocity) {
    push_ = velocity;
    object().get<Clips>()->play("hit"_clip);
    object().getInChildren<Figure>()->flash();
}

void Thrower::throwOne() {
    Object& thrown = *game().part<Templates>().copy(boomerang_);
    thrown.transform().setPosition(transform().position());  // not from the hand, which may reach into a wall
    thrown.get<Boomerang>()->leave(*hand_, object().get<Hero>()->way());
    hand_->hide();
}

void Boomerang::leave(Object& hand, vec3 way) {
    hand_ = hand;
    transform().setAngles({0, headingOf(way) - curve_ * outward_ / 2, 0});  // so that the curve ends ahead
    after(outward_, &Boomerang::turnHome);
}

void Boomerang::onFixedStep() {
    if (!hand_) return object().destroy();
    if (isComingHome_)
        flyHome();
    else
        bounceOffWall();
    transform().move({0, 0, speed_ * Game::stepTime});
}

void Boomerang::bounceOffWall() {
    transform().turn({0, curve_ * Game::stepTime, 0});
    const vec3 at = transform().position() + vec3(0, 0.5f, 0), way = transform().forward();
    const auto hit = game().part<Space>().firstSolid(at, at + way * 0.4f, object().tag());
    if (!hit || hit->collider->tag() != "Wall") return;

    transform().setAngles({0, headingOf(glm::reflect(way, hit->normal)), 0});
    object().at("sparks").show();
    object().at<Particles>("sparks").play();
    playAt("arrowwall"_sound, hit->point);
}

/// Flies over walls, so that it comes home from everywhere.
void Boomerang::flyHome() {
    const vec3 way = hand_->transform().worldPosition() - transform().position();
    const float distance = glm::length(vec2(way.x, way.z));
    if (distance < 0.4f) {
        hand_->show();
        return object().destroy();
    }
    curve_ += 900 * Game::stepTime;  // ever sharper, or it might circle around the hand
    const float turn = std::remainder(headingOf(way) - headingOf(transform().forward()), 360.0f);
    const float most = curve_ * Game::stepTime;
    transform().turn({0, std::clamp(turn, -most, most), 0});

    Transform& blade = object().at("blade").transform();
    const float height = 0.5f + std::min(distance * 0.4f, 0.6f);
    blade.setPosition({0, glm::mix(blade.position().y, height, 0.15f), 0});
}

void Boomerang::onEnter(Collider& other) {
    Hero* hit = other.object().get<Hero>();
    if (hit && hand_ && hit != hand_->getInParents<Hero>()) hit->push(transform().forward() * 7.0f);
}

int main(int count, char** arguments) {
    return showScene(count, arguments, [&](Game& game) {
        putScene(game, "boomerang.xml");
        if (count > 1) game.part<Sticks>().lean(Sticks::move, {0.5f, 0.2f});  // a picture has no player to lean it
    });
}
