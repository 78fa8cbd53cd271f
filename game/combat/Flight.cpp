/*
 * Moves a shot one step at a time and ends it at a wall, at the end of its range or in an
 * explosion. fly() checks the range and hands over to go(), which turns the shot, moves it, scales
 * it and stretches its collider back over the way it came. Walls are met twice: goUpToWalls()
 * looks ahead and stops or bounces the shot, and meet() reacts once the collider touches. isFlying
 * keeps meet() and burst() from ending a shot again.
 */
#include "game/combat/Flight.h"

#include "engine/base/Parse.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "game/core/GameValues.h"
#include "game/core/sound/AudioManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/skills/SkillController.h"

namespace {

/// Part of a bent path: the shot turns by so many degrees in each step, until it has made that many steps. After the
/// last part it flies straight for one step, and the path begins again.
struct Turn {
    int until;
    float degrees;
};
struct Bend {
    ESkillType skill;
    bool isFromStart;  // degrees count from the heading at the start; else from the one before
    std::array<Turn, 5> turns;
};
// Parts left out of a row have an `until` of 0 and are passed over. Trajectory_CurveSmall turns 5
// steps by -6 to -30 degrees, 10 by 6 to +30, and 5 by -6 back to 0.
constexpr Bend bends[]{
    {Trajectory_CurveSmall, false, {{{5, -6}, {15, 6}, {20, -6}}}},
    {Trajectory_CurveBig, false, {{{10, -6}, {30, 6}, {40, -6}}}},
    {Trajectory_Fold, true, {{{2, -45}, {6, 45}, {8, -45}}}},
    {Trajectory_RightAngle, true, {{{3, 90}, {6, 0}, {12, -90}, {15, 0}, {18, 90}}}},
};

}  // namespace

void Flight::onCreate() {
    shot_ = object().get<Shot>();
    box_ = object().get<BoxCollider>();
    if (box_) setBox(box_->size(), box_->centre());
    firstHeading_ = shot_->heading();
    bend_ = shot_->trajectory;
    if (bend_ != Trajectory_Random) return;
    std::optional<Random>& wild = shot_->owner->arrows().wild;
    Random& chance = wild ? *wild : game().random();
    bend_ = static_cast<ESkillType>(chance.whole(Trajectory_CurveSmall, Trajectory_Random));
}

void Flight::setBox(vec3 size, vec3 centre) {
    boxSize_ = size;
    boxCentre_ = centre;
    reachBack(0);
}

void Flight::reachBack(float way) {
    if (!box_) return;
    // The way is in world units, the box in local ones. At scale 2, a way of 3 adds 1.5 to the
    // length and moves the centre back by 0.75, so the front end stays where it was.
    const vec3 behind{0, way / transform().scale().y, 0};
    box_->setSize(boxSize_ + behind);
    box_->setCentre(boxCentre_ - behind * 0.5f);
}

void Flight::meet(const Collider& other) {
    // In the first step the box reaches back over the shot's lead, and a wall there must not
    // count. Shots that bounce are turned in goUpToWalls() instead.
    if (!shot_->isFlying || moment_ == Moment::begins || !mindsWalls() || bounces()) return;
    if (other.tag() == "Wall" || other.tag() == "Walls") onWall();
}

void Flight::onHit() {
    if (!shot_->weapon->burst.empty()) burst();
}

void Flight::fly() {
    if (shot_->flown >= end()) return onRange();
    go();
}

void Flight::go(bool back) {
    if (moment_ == Moment::isNew) {
        moment_ = Moment::begins;
        if (bend_ == Trajectory_Around) beginOrbit();
        grow();
        return reachBack(shot_->lead);
    }
    moment_ = Moment::flies;
    // The last step is cut short to end at the range: with 0.2 left and a step of 0.3 it goes 0.2.
    const float way = back ? step() : std::min(step(), end() - shot_->flown);
    const vec3 before = transform().worldPosition();
    // Turn first and then move, so that `reachBack` covers exactly the last step.
    if (shot_->flown > 0 || bend_ == Trajectory_Around) steer(back ? -way : way);
    // steer() has already moved a circling shot. On the way back, walls are ignored.
    if (shot_->trajectory != Trajectory_Around) mindsWalls() && !back ? goUpToWalls(way) : goAhead(way);
    shot_->flown += back ? -way : way;
    // The scale must be set first, since reachBack() divides by it.
    grow();
    reachBack(glm::distance(before, transform().worldPosition()));
}

/// From now on it circles around its hero.
void Flight::beginOrbit() {
    PlayerEvent* hero = shot_->owner.get();
    if (!hero) return;
    object().setParent(&hero->object(), true);
    const float ahead = hero->arrows().inHand().family == eShuriken ? 1.9f : 1.1f;
    goAhead(ahead);
    // The jump counts as lead, so that the first box reaches back over it too.
    shot_->lead += ahead;
}

void Flight::steer(float way) {
    if (bend_ == TYPE_END || !shot_->owner) return;
    if (bend_ == Trajectory_Around) {
        constexpr float degreesInUnit = 30;
        if (turned_++ == 0) shot_->setHeading(firstHeading_ + 90);
        // 12 units of way make a full circle, whatever the distance from the hero.
        transform().turnAbout(shot_->owner->transform().worldPosition(), {0, 1, 0}, way * degreesInUnit);
        return;
    }
    if (way < 0) return;  // it comes back the way it went
    const Bend* bend = std::ranges::find(bends, bend_, &Bend::skill);
    if (bend == std::end(bends)) return;
    for (const Turn& turn : bend->turns) {
        if (turned_ >= turn.until) continue;
        // Degrees from the start hold one heading through a whole part; the others add up from
        // step to step.
        shot_->setHeading((bend->isFromStart ? firstHeading_ : shot_->heading()) + turn.degrees);
        ++turned_;
        return;
    }
    turned_ = 0;
}

/// Some skills make shots grow or shrink as they fly.
void Flight::grow() {
    if (shot_->scaleType == TYPE_END || shot_->range <= 0) return;
    constexpr float quarterTurn = 1.5707964f;
    const float part = shot_->flown / shot_->range, third = part * 3;
    float size = 1;
    // Up to the range, Scale_Big2Small goes from 3 down to 1 (2.12 at half way), and
    // Scale_Small2Big stays at 1 for a third and then rises to 2. Scale_Random falls from 3 to 1,
    // rises to 3 and falls again, each in a third of the range.
    switch (shot_->scaleType) {
        case Scale_Big2Small: size = std::max(3 * std::cos(part * quarterTurn), 1.0f); break;
        case Scale_Small2Big: size = std::max(2 * std::sin(part * quarterTurn), 1.0f); break;
        case Scale_Random:
            if (part > 1) return;
            size = third < 1   ? std::max(3 * (1 - third), 1.0f)
                   : third < 2 ? 1 + 2 * (third - 1)
                               : std::max(3 * (3 - third), 1.0f);
            break;
        default: return;
    }
    vec3 now = shot_->size * size;
    if (shot_->weapon->isBeam()) now.y = transform().scale().y;  // its length is its range
    transform().setScale(now);
}

void Flight::onWall() { shot_->weapon->end == Weapon::End::bursts ? burst() : stick(); }

/// Even a very fast shot stops at a wall, and hits nobody behind it. In a corner it can bounce twice in one step.
void Flight::goUpToWalls(float way) {
    constexpr int most = 4;
    constexpr float inside = 0.01f;
    // A bouncing shot turns when its front end reaches the wall. With a tip of 0.3, a step of 0.5
    // and a wall 0.6 away it goes 0.3, turns, and has 0.2 left.
    const float tip = bounces() ? (boxCentre_.y + boxSize_.y / 2) * transform().scale().y : 0;
    for (int walls = 0; walls < most; ++walls) {
        const vec3 at = transform().worldPosition(), ahead = transform().up();
        const auto wall = game().part<Space>().firstSolid(at, at + ahead * (way + tip), "Arrow");
        if (!wall) return goAhead(way);
        // It ends just inside, so that the collider touches the wall and meet() can end the
        // flight.
        if (!bounces()) return goAhead(wall->distance + inside);
        const float left = std::clamp(wall->distance - tip, 0.0f, way);
        goAhead(left);
        way -= left;
        bounceOff(wall->normal);
    }
}

void Flight::bounceOff(vec3 wall) {
    firstHeading_ = headingOf(glm::reflect(transform().up(), wall));
    shot_->setHeading(firstHeading_);
    // The range counts anew from each bounce. With the skill it is also multiplied each time: at
    // 0.5, 10 becomes 5 and then 2.5.
    shot_->flown = 0;
    const PlayerEvent* hero = shot_->owner.get();
    if (const SkillData* skill = hero ? hero->skills().learned(Special_ReboundWall) : nullptr)
        shot_->range *= skill->value1;
    sound("arrowwall"_sound);
}

void Flight::onRange() {
    switch (shot_->weapon->end) {
        case Weapon::End::bursts: return burst();
        case Weapon::End::falls: return fall();
        case Weapon::End::goes: return vanish();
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
    // It is gone after 1.5 seconds: 0.5 of waiting and 1 of fading.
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
    // It must leave the hero before its place is set, or it would move along with them while it
    // lies there.
    if (bend_ == Trajectory_Around) object().setParent(GameValues::Instance()->ArrowObjects.get(), true);
    sound("arrowground"_sound);
    rest();
    vec3 place = transform().position();
    place.y = ground;
    transform().setPosition(place);
    after(lying, &Flight::vanish);
}

void Flight::burst() {
    // A hit, a wall and the end of the range can all lead here; only the first leaves an
    // explosion.
    if (!shot_->isFlying) return;
    shot_->isFlying = false;
    leave(shot_->weapon->burst, shot_->weapon->burstHit);
    vanish();
}

Object* Flight::leave(TemplateName path, float part) {
    if (path.empty()) return nullptr;
    vec3 place = transform().worldPosition();
    place.y = PlayerEvent::playerY;
    Object* left = game().part<Templates>().copy(path, GameValues::Instance()->ArrowObjects.get(), place);
    if (!left) return nullptr;
    left->transform().setAngles({90, shot_->heading(), 0});
    for (Shot* heat : left->allInChildren<Shot>()) {
        heat->arm(*shot_);
        // Set after arm(), so that this share of the damage is what stays: 40 with a part of 0.5
        // gives 20.
        heat->hit = shot_->hit * part;
        heat->isLasting = true;
    }
    return left;
}
