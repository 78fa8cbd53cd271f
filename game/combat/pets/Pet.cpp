/*
 * The part that all pets share: joining a hero, turning and climbing of the figure, and the
 * traffic of a room. A fixed step either lets the pet act or, for another player's hero, glides
 * towards the goal that `OnNetMove` set. Attacks go out through `tell` and `updateJsonData`, and
 * come in through `OnNetShoot`, which calls `repeat`.
 */
#include "game/combat/pets/Pet.h"

#include "engine/motion/Tween.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "game/arena/map/Terrain.h"
#include "game/core/text/JsonObject.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/Shot.h"
#include "game/net/NetUtil.h"
#include "game/net/battle/KqNetLogic.h"

void Pet::setPlayer(PlayerEvent& hero, const SkillData& skill) {
    hero_ = hero;
    light_->setTint(Shot::sideOf(hero));
    take(skill);
}

bool Pet::isAutomatic() const {
    return hero_->attack().autoType != TYPE_END || hero_->arrows().meleeType == Melee_Fire;
}

void Pet::onFixedStep() {
    // Leaves before `isRemote`, which reads the hero.
    if (!hero_) return object().destroy();
    isRemote() ? glide() : act();
}

/// Nothing stops a pet, so it walks on top of walls. Its shots still fly as low as all others.
void Pet::climb() {
    constexpr float body = 0.1f, softness = 0.3f, enough = 0.01f;
    float top = 0;
    const Shape place = Shape::sphere(transform().worldPosition(), body);
    for (const Collider* met : game().part<Space>().touching(place, "HeroBody"))
        if (const Block* wall = met->object().get<Block>()) top = std::max(top, wall->height());
    // The height closes 30% of the gap in each frame: below a wall of 1 it goes 0, 0.3, 0.51, and
    // rests once less than 0.01 is left.
    if (std::abs(top - height_) < enough) return;
    const vec3 way{0, (top - height_) * softness, 0};
    height_ += way.y;
    // Only the parts rise. The pet's own position stays low, and shots start from there.
    for (Object* part : object().children()) part->transform().setPosition(part->transform().position() + way);
}

/// Turns round like a card, and never shows its back to the player.
void Pet::onFrame() {
    climb();
    constexpr float softness = 0.3f, enough = 0.02f, straight = 0.2f;
    const float aside = transform().forward().x;
    // Looking almost straight up or down the screen, it keeps the side it shows, or it would
    // flicker between both.
    const float towards = std::copysign(1.0f, std::abs(aside) < straight ? turned_ : -aside);
    if (turned_ != towards) {
        // From 1 towards -1 the width goes to 0.4, then -0.02, and snaps when it is within 0.02 of
        // the end.
        turned_ = std::abs(towards - turned_) < enough ? towards : glm::mix(turned_, towards, softness);
        lean_->transform().setScale({turned_, 1, 1});
    }
    constexpr float blending = 0.12f;
    // An attack's clip plays to its end before running or standing takes over.
    if (clips_->playing() != "shoot"_clip || !clips_->isPlaying())
        clips_->crossFade(runs_ ? "run"_clip : "stand"_clip, blending);
}

// In a room

void Pet::enter(const Baby& listed) {
    entityId_ = listed.entityId;
    attack_ = listed.atk;
}

void Pet::OnNetMove(const Point& point) {
    goal_ = {point.x, transform().worldPosition().y, point.y};
    // A direction of zero means no attack yet, so the pet keeps its heading.
    if (point.vx != 0 || point.vy != 0) face(headingOfWay({point.vx, point.vy}));
}

void Pet::OnNetShoot(const Atk& attack) {
    // The new attack replaces the stored one before the times are compared, so a repeated frame
    // with the same time stops here.
    if (attack.atkTime == 0 || std::exchange(attack_, attack).atkTime == attack.atkTime) return;
    repeat(attack.angle);
    KqNetLogic::Instance().setUpdateOfBaby();
}

/// Moves evenly between two frames of the server. A pet that darts out is already being moved.
void Pet::glide() {
    constexpr float softness = 0.25f, near = 0.05f;
    const MoveTween* dart = object().get<MoveTween>();
    if (!goal_ || (dart && dart->isPlaying())) return;
    const vec3 place = transform().worldPosition();
    setRuns(glm::distance(place, *goal_) > near);
    // Goes a quarter of the rest in each step: 4 away becomes 3, then 2.25.
    transform().setWorldPosition(glm::mix(place, *goal_, softness));
}

void Pet::tell(float angle, vec2 way) {
    // Outside a room there is no id. Remote pets also come here, when they repeat a dart, and must
    // not report it.
    if (!entityId_ || isRemote()) return;
    attack_ = {angle, NetUtil::GetRoomTime()};
    way_ = way;
    KqNetLogic::Instance().setUpdateOfBaby();
}

void Pet::updateJsonData(Json& state) const {
    // Sent as whole hundredths, with the rest cut off: 1.239 becomes 123.
    const auto hundredths = [](float value) { return static_cast<int>(value * 100); };
    const vec3 place = transform().worldPosition();
    JsonObject(&state)
        .encode("x", hundredths(place.x))
        .encode("y", hundredths(place.z))
        .encode("vx", hundredths(way_.x))
        .encode("vy", hundredths(way_.y))
        .encode("angle", attack_.angle)
        .encode("time", attack_.atkTime)
        .encode("entityId", entityId_.value_or(0));
}
