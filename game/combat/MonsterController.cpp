/*
 * Steers a monster by the kind in its data. setMonsterData() must come first: it takes the lair,
 * hooks into the hero's sums and its fall, and only then has the attributes computed. After that
 * onFrame() lets a stroller wander at any time, but a monster aims, chases and shoots only once
 * setAttacked() was called and while the player's hero exists. Shots wait for isDue(), which keeps
 * the pause between them.
 */
#include "game/combat/MonsterController.h"

#include "engine/space/Collider.h"
#include "game/arena/map/MapRandomer.h"
#include "game/combat/MonsterManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/Fall.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/skills/SkillController.h"

static const Registered<MonsterController> registered{"MonsterController"};

void MonsterController::setMonsterData(const MonsterData& data) {
    data_ = data;
    lair_ = transform().worldPosition();
    lastShot_ = game().time();
    hero_->skills().summing.add(*this, &MonsterController::weigh);
    hero_->fall().fell.add(*this, &MonsterController::onFell);
    constexpr std::array volleys{0, 0, +Arrow_Forward1, +Arrow_Continue, +Trajectory_Around};  // by shootType
    // 0 and 1 add no skill, 2 to 4 add one each. A number outside is clamped, so 7 counts as 4 and
    // -1 as 0.
    const auto volley = static_cast<std::size_t>(std::clamp(data.shootType, 0, static_cast<int>(volleys.size()) - 1));
    for (const int skill : {data.skillType, volleys.at(volley)})
        if (skill != 0) hero_->skills().switchSkillType(skill, ELearnSkillType::eLevel);
    hero_->skills().updateBaseAttributes();
    hero_->setHP(data.HP);
    hero_->setPlayerScale(data.scale);
    // Walls do not stop monsters that chase.
    if (data.type == ePursuit) object().at<BoxCollider>("box_obstacle").setEnabled(false);
    const float heading = glm::radians(game().random().real(0, 360));
    hero_->attack().lean({std::sin(heading), std::cos(heading)});
}

/// Sets the numbers of its row again, since learning has changed them.
void MonsterController::weigh(Stats& now) {
    constexpr float reach = 8, tough = 0.5f;
    now.hit = data_.hit;
    now.hitSpeed = data_.arrowspeed;
    now.distance = reach;
    now.defence = 0;
    now.hitted = tough;
}

void MonsterController::onFell() { MonsterManager::Instance()->monsterDead(*this); }

vec3 MonsterController::wayTo(vec3 place) const {
    const vec3 way = place - transform().worldPosition();
    return {way.x, 0, way.z};
}

void MonsterController::lookAt(vec3 place) {
    // A way of zero has no direction and cannot be normalized.
    if (const vec3 way = wayTo(place); way != vec3(0)) hero_->attack().lean(glm::normalize(vec2(way.x, way.z)));
}

void MonsterController::goTo(vec3 place) {
    constexpr float speed = 2.5f;
    const vec3 way = wayTo(place);
    // The place must not be where it stands, as a zero way cannot be normalized. chase() keeps to
    // this: it calls only from more than 6 units off the hero, or at least 0.5 off the lair.
    hero_->legs().stroll(glm::normalize(vec2(way.x, way.z)) * speed);
}

bool MonsterController::isDue() {
    if (game().time() - lastShot_ <= data_.shootTime) return false;
    lastShot_ = game().time();
    return true;
}

void MonsterController::shoot() { hero_->arrows().onNetAttack(); }

void MonsterController::onFrame() {
    if (hero_->getIsDead()) return;
    const PlayerEvent* prey = PlayerEvent::own();
    if (data_.type == eRandomMove) wander();
    if (!isAttacked_ || !prey) return;
    const vec3 place = prey->transform().worldPosition();
    if (data_.type == ePursuit) return chase(*prey);
    constexpr float sight = 7;
    lookAt(place);
    const float reach = data_.type == eRandomMove ? data_.range : sight;
    // isDue() comes last because it starts a new pause; asked out of reach, it would use up the
    // shot.
    if (glm::length(wayTo(place)) < reach && isDue()) shoot();
}

/// Follows until it is too far from its lair, goes back there, and rests before it looks around again.
void MonsterController::chase(const PlayerEvent& prey) {
    constexpr float near = 6, arrived = 0.5f, rest = 2;
    const vec3 place = prey.transform().worldPosition();
    const float away = glm::length(wayTo(place)), fromLair = glm::length(wayTo(lair_));
    // With a range of 10 it sets out when the hero is nearer than 10, and turns back when it is
    // itself more than 10 from its lair. Within 6 units of the hero it stands still but keeps
    // shooting.
    switch (chase_) {
        case Chase::waits:
            if (away < data_.range) chase_ = Chase::goes;
            break;
        case Chase::goes:
            if (fromLair > data_.range) {
                chase_ = Chase::returns;
                break;
            }
            lookAt(place);
            if (isDue()) shoot();
            away > near ? goTo(place) : hero_->legs().stand();
            break;
        case Chase::returns:
            if (fromLair >= arrived) {
                lookAt(lair_);
                goTo(lair_);
                break;
            }
            hero_->legs().stand();
            restsUntil_ = game().time() + rest;
            chase_ = Chase::rests;
            break;
        case Chase::rests:
            if (game().time() > restsUntil_) chase_ = Chase::waits;
            break;
    }
}

void MonsterController::wander() {
    const auto passed = static_cast<float>(game().time() - legBegan_);
    // A leg is a rest and then a walk: with 0.3 and 0.2 seconds it stands until 0.3 and walks
    // until 0.5. Both times start as 0, so the first leg begins at once.
    if (passed > restTime_ + legTime_) return beginLeg();
    if (passed <= restTime_) return;

    // It turns round where it is too far from its lair, or at the edge of the arena.
    const vec3 place = transform().worldPosition(), home = wayTo(lair_);
    // It turns only while it moves away. Otherwise it would turn again in each frame until it is
    // back inside, and get stuck.
    if (glm::length(home) > data_.range && glm::dot(velocity_, vec2(home.x, home.z)) < 0) velocity_ = -velocity_;
    // For a map of 40 and a scale of 2 the edge is at 19, so the body stays inside.
    const float edge = MapRandomer::Instance()->mapSize / 2 - data_.scale / 2;
    if (std::abs(place.x) > edge && place.x * velocity_.x > 0) velocity_.x = -velocity_.x;
    if (std::abs(place.z) > edge && place.z * velocity_.y > 0) velocity_.y = -velocity_.y;
    hero_->legs().stroll(velocity_);
    if (!isAttacked_) hero_->attack().lean(glm::normalize(velocity_));
}

void MonsterController::beginLeg() {
    Random& chance = game().random();
    legBegan_ = game().time();
    restTime_ = chance.real(0.1f, 0.5f);
    legTime_ = chance.real(0.1f, 0.4f);
    const float speed = chance.real(3, 6);
    // The speed counts for each axis, so a diagonal leg can reach about 8.5, and another can be
    // very slow.
    velocity_ = vec2(chance.real(-1, 1), chance.real(-1, 1)) * speed;
    hero_->legs().stand();
}
