/*
 * Keeps a hero's health, its maximum and the blue points that take damage first. Changes pass
 * through `UpdateHP`, which signals them, starts the fall at zero if the `Referee` allows it, and
 * otherwise starts healing where it is due.
 */
#include "game/hero/HPController.h"

#include "game/data/heroes/SkinItemConfig.h"
#include "game/hero/Fall.h"
#include "game/hero/Referee.h"

static const Registered<HPController> registered{"HPController"};

void HPController::check() {
    maxHp_ = hp_ = getHpMax();
    // Comes after the maximum of the skin, which the guide's smaller values replace.
    if (isGuideHP_) guideHP();
    UpdateHP();
}

float HPController::getHpMax() const {
    const SkinItemConfig* skin = object().get<PlayerEvent>()->getCurSkinItemConfig();
    return skin && skin->hp > 0 ? static_cast<float>(skin->hp) * PER_LINE_VALUE : MAXHPINIT;
}

void HPController::setHP(float hp) {
    if (hp == hp_) return;
    hp_ = glm::clamp(hp, 0.0f, maxHp_);
    UpdateHP();
}

void HPController::setMaxHP(float hp) {
    if (hp == maxHp_) return;
    maxHp_ = hp;
    hp_ = std::min(hp_, hp);
    UpdateHP();
}

void HPController::addMaxHP(float hp) {
    added_ += hp;
    maxHp_ += hp;
    hp_ += hp;
    UpdateHP();
}

void HPController::SetBlueHP(float points) {
    points = glm::clamp(points, 0.0f, maxHp_);
    if (std::exchange(blueHp_, points) != points) changed();
}

bool HPController::reduceHP(float damage) {
    // Blue points go first: 30 of them against a damage of 50 leave 20 for the health. Negative
    // damage passes them by and heals, up to the maximum.
    if (damage > 0 && blueHp_ > 0) {
        const float absorbed = std::min(blueHp_, damage);
        blueHp_ -= absorbed;
        damage -= absorbed;
    }
    hp_ = glm::clamp(hp_ - damage, 0.0f, maxHp_);
    UpdateHP();
    return hp_ == 0;
}

void HPController::UpdateHP() {
    changed();
    if (hp_ == 0 && Referee::now().mayFall()) return object().get<Fall>()->playFellGround();
    // The exchange lets one healing routine run at a time.
    if (heals_ > 0 && hp_ < maxHp_ && !std::exchange(isHealing_, true)) run(replyHP());
}

void HPController::HPReplySlow() {
    // Each call adds 2 points per pause of 0.4 seconds, or 5 a second.
    constexpr float more = 2;
    heals_ += more;
    UpdateHP();
}

Routine HPController::replyHP() {
    constexpr float pause = 0.4f;
    while (hp_ > 0 && hp_ < maxHp_) {
        co_await seconds(pause);
        if (!object().get<Fall>()->isDead()) addHP(std::min(heals_, maxHp_ - hp_));
    }
    isHealing_ = false;
}

void HPController::guideHP() {
    constexpr float most = 75, left = 25;
    isGuideHP_ = true;
    maxHp_ = most;
    hp_ = left;
    UpdateHP();
}

void HPController::setColor(Colour colour) {
    // The first unusual colour stays; later ones are ignored.
    if (colour_ != usualColour || colour == usualColour) return;
    colour_ = colour;
    changed();
}
