#include "game/combat/EnemyMove.h"

#include "engine/space/Collider.h"
#include "game/combat/FrameGear.h"
#include "game/combat/SideMark.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"

void EnemyMove::onCreate() {
    hero_ = object().get<PlayerEvent>();
    mindWalls(false);
}

/// The device of its player has already kept it out of walls. Only pushes and falls are worked out here, and need that.
void EnemyMove::mindWalls(bool minds) {
    for (const char* foot : Legs::feet) object().at<BoxCollider>(foot).setEnabled(minds);
}

void EnemyMove::init(const SocketHeroData& told) {
    if (told.skill) lastSkillTime_ = told.skill->skillTime;
    hero_->skills().checkNewSkill(told.newSkilLDic);
    wearFrame(*hero_, told);
    markSide(*hero_, told.entityId);
}

void EnemyMove::onNetUpdate(const SocketHeroData& told) {
    follow(told);
    told.hp > 0 ? act(told) : showWinner(*hero_, told);
    HPController& health = hero_->health();
    health.SetBlueHP(told.blueHp);
    health.setHP(told.hp);  // last: it may fall
}

static constexpr double moment = 0.7;  // longer than a push takes to its player's device and back

/// Whether it was told a new place or was pushed a moment ago.
bool EnemyMove::isStirred() const { return game().time() - stirredAt_ < moment; }

static constexpr float usual = Stats().moveSpeed;

void EnemyMove::follow(const SocketHeroData& told) {
    const vec3 place{told.point.x, PlayerEvent::playerY, told.point.y};
    const std::int64_t last = std::exchange(lastTimestamp_, told.timestamp), passed = told.timestamp - last;
    if (last < 0) {
        transform().setPosition(place);
        told_ = place;
        hero_->look().shift(shift_ = vec3(0));
        return;
    }
    if (passed < 0) return;
    place == told_ ? comeBack() : goOn(place, passed);
    aim(static_cast<float>(passed) / 1000);
}

/// After a hit the copy of a standing hero is already where the push will take that hero. It waits for places that come
/// nearer, and does not go back to meet them.
void EnemyMove::goOn(vec3 place, std::int64_t passed) {
    constexpr float farBehind = 2 * usual;
    const float before = glm::distance(std::exchange(told_, place), transform().position());
    const float way = glm::distance(place, transform().position());
    stirredAt_ = game().time();
    const bool isAhead = !runs_ && wayPoints_.empty() && game().time() - hero_->fall().lastHitAt() < moment;
    if (isAhead && way < before) return;
    wayPoints_.push_back(place);
    const float needed = way * 1000 / static_cast<float>(passed);
    speed_ = passed > 0 && needed > farBehind ? needed : usual;
}

/// A hit here pushes the copy at once, but its player's device may not have seen that hit. If the frames keep telling
/// the same place, the copy walks back to it: after a moment, or at once if it is farther away than a push. So hits do
/// not drive it across the arena while its player's line is dead.
void EnemyMove::comeBack() {
    constexpr float longestPush = 1.7f;
    if (hero_->fall().isHitted()) stirredAt_ = game().time();
    const float way = glm::distance(told_, transform().position());
    if (!wayPoints_.empty() || way == 0 || (isStirred() && way < longestPush)) return;
    wayPoints_.push_back(told_);
    speed_ = usual;
}

void EnemyMove::act(const SocketHeroData& told) {
    runs_ = told.moving == 1;
    if (told.skill) {
        const std::int64_t time = told.skill->skillTime;
        const bool attacks = time != 0 && std::exchange(lastSkillTime_, time) != time;
        const vec2 aim{told.skill->moveX, told.skill->moveY};
        // Not again for the same aim, since a swing may be turning the body.
        if (attacks || aim != hero_->attack().lastAim()) hero_->attack().lean(aim);
        if (attacks) {
            hero_->arrows().drawBy(time);
            hero_->arrows().onNetAttack();
        }
    }
    hero_->skills().checkNewSkill(told.newSkilLDic);
    if (object().name() != told.nickName) hero_->setName(told.nickName);
    hero_->health().setMaxHP(told.hpMax);
    wearFrame(*hero_, told);
    hero_->skills().updateLevel(told.level);
}

void EnemyMove::onFrame() {
    const bool isAdrift = hero_->getIsDead() || hero_->fall().isHitted();
    if (std::exchange(isAdrift_, isAdrift) != isAdrift) mindWalls(isAdrift);
    if (hero_->getIsDead()) return;
    // While its player's line or our own is lost, the last word may be that it runs. It does not run on the spot then.
    hero_->legs().setIsMoving(runs_ && isStirred());
    const vec3 seen = transform().position() + shift_;
    walk();
    glide(seen);
}

/// Plans the glide for one and a half times the pause between two frames: if the next one is late, the body is still
/// moving and does not stop for a moment. A push moves the body at once.
void EnemyMove::aim(float seconds) {
    constexpr float spare = 1.5f;
    if (seconds <= 0) return;
    const bool rests = wayPoints_.empty() || hero_->fall().isHitted();
    const vec3 place = transform().position(), goal = rests ? place : told_;
    glideTime_ = spare * seconds;
    glide_ = (goal - place - shift_) / glideTime_;
}

/// The hero itself stops and goes, because it does not run at its player's pace. The body that one sees moves evenly,
/// and stays close to the hero, since that is where shots hit.
void EnemyMove::glide(vec3 seen) {
    constexpr float farthest = 0.4f, close = 0.001f;
    const float time = std::min(Game::stepTime, glideTime_);
    glideTime_ -= time;
    const vec3 beside = seen + glide_ * time - transform().position();
    const float length = glm::length(beside);
    const vec3 shift = length < close ? vec3(0) : beside * std::min(1.0f, farthest / length);
    if (std::exchange(shift_, shift) != shift) hero_->look().shift(shift);
}

void EnemyMove::walk() {
    const float step = speed_ * Game::stepTime;
    while (!wayPoints_.empty()) {
        const vec3 way = wayPoints_.front() - transform().position();
        const float length = glm::length(way);
        if (length > 0 && hero_->legs().isMoving()) hero_->legs().beLed(vec2(way.x, way.z) / length);
        if (length > step) {
            transform().setPosition(transform().position() + way / length * step);
            return;
        }
        transform().setPosition(wayPoints_.front());
        wayPoints_.pop_front();
        if (length == step) break;
    }
}

/// It is hidden: the next frame with it puts it straight to its place.
void EnemyMove::onDisable() {
    lastTimestamp_ = -1;
    wayPoints_.clear();
}
