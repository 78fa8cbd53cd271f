/*
 * A pet that lives in its hero's local space and has two ways to move: small steps of `flutter`,
 * or a tween out and back started by `dart`. `isFlying_` keeps the two apart. Attacks of the hero,
 * the steps of an automatic hero and frames from the server all end in `dart`, which drops those
 * that come too early. Touching is handled apart from moving, in `onEnter`.
 */
#include "engine/motion/Tween.h"
#include "engine/space/Collider.h"
#include "game/combat/Strike.h"
#include "game/combat/pets/Pet.h"
#include "game/core/sound/AudioManager.h"
#include "game/hero/Attack.h"
#include "game/hero/Friends.h"
#include "game/hero/Referee.h"

namespace {

/// Flutters around its hero, which carries it along. When the hero attacks, it darts out where the hero aims, and comes
/// back. It hurts whoever it touches, at any time.
class BoomerangPet final : public Pet {
public:
    void onBegin() override;
    void onEnter(Collider& other) override;

private:
    void take(const SkillData& skill) override {
        distance_ = skill.value1;
        hit_ = skill.value2;
    }
    void act() override;
    void join() override {
        if (!isAutomatic()) dart();
    }
    void repeat(float) override { dart(); }
    float headingOfWay(vec2 way) const override { return headingOf({way.x, 0, way.y}); }

    void flutter();
    void dart();
    Routine fly(vec3 way);

    // Both come from the skill's row: how far it darts, and its damage before the target's
    // defence.
    float distance_ = 0, hit_ = 0;
    vec2 drift_{0};  // how it flutters, to the right and up the screen
    bool isFlying_ = false, isTired_ = false;
};

const Registered<BoomerangPet> registered{"BoomerangPet"};

void BoomerangPet::onBegin() {
    Random& chance = game().random();
    drift_ = {chance.real(-1, 1), chance.real(-1, 1)};
}

void BoomerangPet::act() {
    if (!isFlying_) flutter();
    // Tried in every step; `dart` itself refuses while the pet is out or tired.
    if (isAutomatic()) dart();
}

/// At the edge of a square around its hero it turns round, each time in another direction.
void BoomerangPet::flutter() {
    constexpr float speed = 2, most = 2;
    vec3 place = transform().position() + vec3(drift_.x, 0, drift_.y) * speed * Game::stepTime;
    // Past x = 2, a drift of (0.8, 0.3) becomes (-0.8, something random), so it heads back inside.
    if (std::abs(place.x) > most) drift_ = {-drift_.x, game().random().real(-1, 1)};
    if (std::abs(place.z) > most) drift_ = {game().random().real(-1, 1), -drift_.y};
    place.x = std::clamp(place.x, -most, most);
    place.z = std::clamp(place.z, -most, most);
    transform().setPosition(place);
    face(headingOfWay(drift_));
}

void BoomerangPet::dart() {
    const vec2 aim = hero()->attack().lastAim();
    // Without an aim there is no direction, and a zero vector cannot be normalised.
    if (isFlying_ || isTired_ || aim == vec2(0)) return;
    const vec2 way = glm::normalize(aim) * distance_;
    // The angle is 0 because `repeat` ignores it: a remote pet darts along its own hero's last
    // aim.
    tell(0, way);
    face(headingOfWay(way));
    playAttack();
    constexpr float volume = 0.5f;
    AudioManager::Instance()->playSound("bat"_sound, &hero()->object(), volume);
    run(fly({way.x, 0, way.y}));
}

Routine BoomerangPet::fly(vec3 way) {
    constexpr float seconds = 0.5f;
    isFlying_ = true;
    // Home is a local position, so the pet returns to its hero even if that has run on meanwhile.
    const vec3 home = transform().position();
    MoveTween& out = moveTo(object(), home + way, seconds);
    out.ease = Ease::out;
    co_await tweenEnd(out);
    MoveTween& back = moveTo(object(), home, seconds);
    back.ease = Ease::in;
    co_await tweenEnd(back);
    isFlying_ = false;
    // Out and back take 1 s and the rest 0.5 s, so beside an automatic hero it darts about every
    // 1.5 s.
    isTired_ = isAutomatic();
    if (isTired_) after(seconds, [this] { isTired_ = false; });
}

void BoomerangPet::onEnter(Collider& other) {
    PlayerEvent* target = other.tag() == "Player" ? other.object().get<PlayerEvent>() : nullptr;
    // `hero()` has to be checked before `isRemote()`, which reads the hero. Remote pets stop here,
    // since the server counts their damage.
    if (!target || !hero() || target == hero() || isRemote()) return;
    constexpr float least = 1;
    const float heading = headingOf(target->transform().worldPosition() - transform().worldPosition());
    Strike::land(*target, hero(), heading, hero()->now.repel);
    if (Utils::isMyTeam(&hero()->object(), &target->object())) return;  // friends are only pushed
    Referee::now().hit({.target = *target,
                        .by = *hero(),
                        .damage = std::max(hit_ - target->now.defence, least),
                        .weapon = Pet_BoomerangBaby,
                        .hurtsAnyway = true});
}

}  // namespace
