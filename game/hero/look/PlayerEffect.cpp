#include "game/hero/look/PlayerEffect.h"

#include "engine/motion/Clips.h"
#include "game/arena/ObjectPool.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/sound/AudioManager.h"
#include "game/hero/look/Look.h"

template class Singleton<PlayerEffect>;

/// Placed on the root, since the body may be fading or gone.
static void showAt(const PlayerEvent& hero, TemplateName path, vec3 place) {
    Object* effect = ObjectPool::Instance()->GetObjectByName(path, &hero.object());
    if (effect) effect->transform().setPosition(place);
}

void PlayerEffect::EatHP(const PlayerEvent& hero) {
    AudioManager::Instance()->playHeart(&hero.object());
    hero.look().wear("Effect/jiaxue"_template);
}

void PlayerEffect::EatExp(const PlayerEvent& hero) {
    AudioManager::Instance()->playBite(&hero.object());
    hero.look().wear("Effect/jingyan"_template);
}

void PlayerEffect::EatSkill(const PlayerEvent& hero) {
    AudioManager::Instance()->playBite(&hero.object());
    hero.look().wear("Effect/jineng"_template);
}

/// Each hit strikes sparks, even one that comes too soon for another flash.
void PlayerEffect::Hitted(const PlayerEvent& hero) {
    Object* hit = hero.look().wear("Effect/shouji"_template);
    if (hit && !hero.look().flash()) hit->at("flash").hide();
}

void PlayerEffect::LevelUp(const PlayerEvent& hero) {
    if (!hero.IsSelf()) return;
    AudioManager::Instance()->playJingle("levelup"_sound);
    shake();
    if (!levelupObj) levelupObj = hero.look().wear("Effect/shengji"_template);
    if (!levelupObj) return;
    levelupObj->hide();
    levelupObj->show();
}

void PlayerEffect::monsterAppear(const PlayerEvent& monster) {
    showAt(monster, "Effect/monster_appear"_template, vec3(0));
}
void PlayerEffect::monsterDead(const PlayerEvent& monster) {
    showAt(monster, "Effect/jianglijingyan"_template, {0, 2, 0});
}

void PlayerEffect::goDown(const PlayerEvent& hero) {
    constexpr float ground = -0.49f;
    showAt(hero, "Effect/down"_template, {0, ground, 0});
}

/// A hail of hits does not begin it anew each time, or every edge on the screen would flicker.
void PlayerEffect::shake() {
    const Ref<Object>& camera = GameValues::Instance()->cameraShakeAni;
    if (Clips* clips = camera ? camera->get<Clips>() : nullptr; clips && !clips->isPlaying())
        clips->play("CamShake"_clip);
}
