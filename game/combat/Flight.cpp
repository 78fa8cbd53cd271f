#include "game/combat/Flight.h"

#include "engine/base/Parse.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "game/core/AudioManager.h"
#include "game/core/GameValues.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/SkillController.h"

namespace {

/// A bent way repeats such turns, each in every step until a number of steps, and then rests for one.
struct Turn {
    int until;
    float degrees;
};
struct Bend {
    ESkillType skill;
    bool isFromStart;  // the degrees are those to the first heading; else to the one before
    std::array<Turn, 5> turns;
};
constexpr Bend bends[]{
    {Trajectory_CurveSmall, false, {{{5, -6}, {15, 6}, {20, -6}}}},
    {Trajectory_CurveBig, false, {{{10, -6}, {30, 6}, {40, -6}}}},
    {Trajectory_Fold, true, {{{2, -45}, {6, 45}, {8, -45}}}},
    {Trajectory_RightAngle, true, {{{3, 90}, {6, 0}, {12, -90}, {15, 0}, {18, 90}}}},
};

}  // namespace

void Flight::onCreate() {
    shot_ = object().get<Shot>();
    firstHeading_ = shot_->heading();
    bend_ = shot_->trajectory;
    if (bend_ == Trajectory_Random)
        bend_ = static_cast<ESkillType>(game().random().whole(Trajectory_CurveSmall, Trajectory_Random));
    const bool isHeld = shot_->weapon->use != Weapon::Use::muzzles;  // a hand carries it round
    if (bend_ == Trajectory_Around && !isHeld) beginOrbit();

    // A fast one reaches back to where it was a step ago, so that it jumps over nobody.
    BoxCollider* box = object().get<BoxCollider>();
    const float lacking = box ? step() / transform().scale().y - box->size().y : 0;
    if (lacking <= 0) return;
    box->setSize(box->size() + vec3(0, lacking, 0));
    box->setCentre(box->centre() - vec3(0, lacking / 2, 0));
}

void Flight::onEnter(Collider& other) {
    if (!shot_->isFlying || shot_->throughWall || shot_->trajectory == Trajectory_Around) return;
    if (other.tag() == "Wall" || other.tag() == "Walls") onWall(other);
}

void Flight::onHit() {
    if (!shot_->weapon->burst.empty()) burst();
}

void Flight::fly() {
    if (shot_->trajectory != Trajectory_Around) goAhead(step());
    steer();
    grow();
    shot_->flown += step();
    if (shot_->flown >= shot_->range) onRange();
}

/// Circles around its hero from now on.
void Flight::beginOrbit() {
    PlayerEvent* hero = shot_->owner.get();
    if (!hero) return;
    object().setParent(&hero->object(), true);
    goAhead(hero->arrows().inHand().family == eShuriken ? 1.9f : 1.1f);
    shot_->setHeading(firstHeading_ + 90);
}

void Flight::steer() {
    if (bend_ == TYPE_END || !shot_->owner) return;
    if (bend_ == Trajectory_Around) {
        constexpr float degreesInUnit = 30;
        transform().turnAbout(shot_->owner->transform().worldPosition(), {0, 1, 0}, step() * degreesInUnit);
        return;
    }
    const Bend* bend = std::ranges::find(bends, bend_, &Bend::skill);
    if (bend == std::end(bends)) return;
    for (const Turn& turn : bend->turns) {
        if (turned_ >= turn.until) continue;
        shot_->setHeading((bend->isFromStart ? firstHeading_ : shot_->heading()) + turn.degrees);
        ++turned_;
        return;
    }
    turned_ = 0;
}

/// Some skills let it swell or shrink on its way.
void Flight::grow() {
    if (shot_->scaleType == TYPE_END || shot_->range <= 0) return;
    constexpr float quarterTurn = 1.5707964f;
    const float part = shot_->flown / shot_->range, third = part * 3;
    float size = 1;
    switch (shot_->scaleType) {
        case Scale_Big2Small:
            size = std::max(3 * std::cos(part * quarterTurn), 1.0f);
            break;
        case Scale_Small2Big:
            size = std::max(2 * std::sin(part * quarterTurn), 1.0f);
            break;
        case Scale_Random:
            if (part > 1) return;
            size = third < 1   ? std::max(3 * (1 - third), 1.0f)
                   : third < 2 ? 1 + 2 * (third - 1)
                               : std::max(3 * (3 - third), 1.0f);
            break;
        default:
            return;
    }
    transform().setScale(shot_->size * size);
}

void Flight::onWall(Collider&) {
    if (shot_->reboundCount > 0)
        bounce();
    else if (shot_->weapon->end == Weapon::End::bursts)
        burst();
    else
        stick();
}

void Flight::bounce() {
    constexpr float before = 1, behind = 0.6f;
    const vec3 at = transform().worldPosition(), way = transform().up();
    const auto wall = game().part<Space>().firstSolid(at - way * before, at + way * behind, "Arrow");
    if (wall && glm::dot(wall->normal, way) >= 0) return;  // it is on its way out
    shot_->setHeading(headingOf(wall ? glm::reflect(way, wall->normal) : -way));
    firstHeading_ = shot_->heading();
    shot_->flown = 0;
    const PlayerEvent* hero = shot_->owner.get();
    if (const SkillData* skill = hero ? hero->skills().learned(Special_ReboundWall) : nullptr)
        shot_->range *= skill->value1;
    sound("arrowwall"_sound);
}

void Flight::onRange() {
    switch (shot_->weapon->end) {
        case Weapon::End::bursts:
            return burst();
        case Weapon::End::falls:
            return fall();
        case Weapon::End::goes:
            return vanish();
    }
}

void Flight::rest() {
    shot_->isFlying = false;
    setEnabled(false);
    shot_->dim();
}

void Flight::setTouchable(bool touchable) {
    for (Collider* collider : object().allInChildren<Collider>()) collider->setEnabled(touchable);
}

void Flight::sound(SoundName name) const { AudioManager::Instance()->playSound(name, &object(), 0.5f); }

void Flight::stick() {
    constexpr float depth = 0.2f, waiting = 0.5f, fading = 1;
    goAhead(depth);
    sound(shot_->weapon->wallSound);
    rest();
    setTouchable(false);
    quiver();
    AlphaTween& fade = fadeTo(object(), 0, fading);
    fade.delay = waiting;
    fade.finished.set(*this, &Flight::vanish);
}

void Flight::quiver() {
    constexpr float seconds = 0.4f, most = 9;
    TurnTween& turn = beginTween<TurnTween>(object(), seconds);
    turn.from = transform().angles();
    turn.to = turn.from + vec3(0, most, 0);
    parse("0:0 0.12:1 0.3:-0.75 0.5:0.45 0.72:-0.2 1:0", turn.curve);
}

void Flight::fall() {
    constexpr float ground = 0.55f, lying = 0.3f;
    if (bend_ == Trajectory_Around) object().setParent(GameValues::Instance()->ArrowObjects.get(), true);
    sound("arrowground"_sound);
    rest();
    vec3 place = transform().position();
    place.y = ground;
    transform().setPosition(place);
    after(lying, &Flight::vanish);
}

void Flight::burst() {
    if (!shot_->isFlying) return;
    shot_->isFlying = false;
    leave(shot_->weapon->burst, shot_->weapon->burstHit);
    vanish();
}

Object* Flight::leave(TemplateName path, float part) {
    Object* left =
        path.empty() ? nullptr : game().part<Templates>().copy(path, GameValues::Instance()->ArrowObjects.get());
    if (!left) return nullptr;
    vec3 place = transform().worldPosition();
    place.y = PlayerEvent::playerY;
    left->transform().setPosition(place);
    left->transform().setAngles({90, shot_->heading(), 0});
    if (!shot_->owner) return left;
    for (Shot* heat : left->allInChildren<Shot>()) {
        heat->arm(*shot_->owner, *shot_->weapon);
        heat->hit = shot_->hit * part;
        heat->isCrit = shot_->isCrit;
        heat->isLasting = true;
    }
    return left;
}
