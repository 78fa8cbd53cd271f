/*
 * Connects the player's sticks with the Walker on the same object. Stick events become calls to
 * run and aim; in return the walker's own events lead to grow, which shows the progress, and to
 * feel, which shakes the camera. The level is not stored but worked out from the number of gems
 * each time.
 */
#include "game/meadow/MeadowThumbs.h"

#include "engine/device/AudioSource.h"
#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "game/core/GameValues.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/meadow/Walker.h"

static const Registered<MeadowThumbs> registered{"MeadowThumbs"};

void MeadowThumbs::onBegin() {
    Sticks& sticks = game().part<Sticks>();
    // Touching a stick and moving it both carry an axis, so one handler serves both.
    sticks.started.add(*this, &MeadowThumbs::onStick);
    sticks.moved.add(*this, &MeadowThumbs::onStick);
    sticks.ended.add(*this, &MeadowThumbs::onStickEnd);
    GameValues::Instance()->showMoveJoy(true);
    GameValues::Instance()->showArrowJoy(true);
    Walker& hero = *object().get<Walker>();
    const std::string& name = UserDataManager::Instance()->NickName();
    hero.setName(name.empty() ? GameValues::Instance()->getRandomName() : name);
    hero.ate.add(*this, &MeadowThumbs::grow);
    hero.wasHit.add(*this, &MeadowThumbs::feel);
}

void MeadowThumbs::onStick(const StickEvent& event) {
    Walker& hero = *object().get<Walker>();
    event.name == Sticks::move ? hero.run(event.axis) : hero.aim(event.axis);
}

void MeadowThumbs::onStickEnd(const StickEvent& event) {
    Walker& hero = *object().get<Walker>();
    // Letting go is passed on as a zero vector through the same two methods.
    event.name == Sticks::move ? hero.run(vec2(0)) : hero.aim(vec2(0));
}

void MeadowThumbs::feel() {
    if (camera_) camera_->play("CamShake");
}

/// Ten gems are a level, and a level makes the hero a little larger.
void MeadowThumbs::grow() {
    constexpr int gemsPerLevel = 10, highest = 25;
    constexpr float perLevel = 0.03f;
    // Levels start at 1: 9 gems are still level 1, 10 are level 2, and from 240 on it stays at 25.
    const int gems = object().get<Walker>()->gems(), level = std::min(1 + gems / gemsPerLevel, highest);
    LevelManager& shown = *LevelManager::Instance();
    // The bar shows the part of the current level: 37 gems fill it to 0.7 at level 4.
    if (shown.ExpBar) shown.ExpBar->setValue(static_cast<float>(gems % gemsPerLevel) / gemsPerLevel);
    if (shown.LabelLevel) shown.LabelLevel->setText("LV " + std::to_string(level));
    // Only full tens go on to the celebration, which relies on being called for each single gem: a
    // step from 19 to 21 would miss level 3.
    if (gems % gemsPerLevel != 0) return;
    // The size is worked out from the level and not multiplied onto the last one, so it cannot
    // drift: level 3 gives 1.06, level 25 gives 1.72.
    scaleTo(object(), vec3(1 + perLevel * static_cast<float>(level - 1)), 0.3f).ease = Ease::back;
    game().part<Templates>().copy("prefab/meadow/LevelUp", &object());
    playAt("Sound/levelup", transform().worldPosition(), 0.7f);
}
