/*
 * Drops a nail whenever the hero has moved far enough from where the last one was due. Each nail
 * carries its own AutoDestroy, so the trail keeps no list and its end fades by itself.
 */
#include "game/combat/gear/NailTrail.h"

#include "game/core/AutoDestroy.h"
#include "game/hero/Shot.h"
#include "game/hero/skills/SkillController.h"

void NailTrail::onFrame() {
    constexpr float spacing = 0.7f;
    const vec3 place = transform().position();
    // The distance is a straight line from the last place, not the way walked, so circling closely
    // leaves nothing. A long jump leaves just one nail.
    if (glm::distance(place, last_) <= spacing || object().get<PlayerEvent>()->getIsDead()) return;
    last_ = place;
    createNail();
}

void NailTrail::createNail() {
    constexpr float low = 0.4f, scatter = 0.2f, size = 1.6f;
    PlayerEvent& hero = *object().get<PlayerEvent>();
    Shot* nail = Shot::make(hero, Weapon::of(Change_Radial), "prefab/arrow/arrow_dingzi"_template);
    if (!nail) return;
    const SkillData* skill = hero.skills().learned(Special_Nail);
    nail->hit = skill ? skill->value2 : 0;
    nail->critRate = 0;  // critical hits are for aimed shots
    nail->transform().setScale(size);
    AutoDestroy& end = nail->object().add<AutoDestroy>();
    end.destroyTime = skill ? skill->value1 : 3.5f;
    end.fadeOut = true;
    Random& chance = game().random();
    const float aside = chance.real(-scatter, scatter), ahead = chance.real(-scatter, scatter);
    // Only the nail is scattered; last_ stays exact, so the spacing does not drift.
    nail->lie(last_ + vec3(aside, -low, ahead));
}
