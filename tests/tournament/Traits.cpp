/*
 * Turns a hero and its surroundings into one flat list of floats, so that two moments can be
 * compared with a plain !=. The tournament takes one list just before a skill is chosen and one
 * right after. The numbers are pushed in a fixed order, which has to be the same for both lists.
 */
#include "tests/tournament/Traits.h"

#include <algorithm>
#include <array>
#include <bit>

#include "engine/space/Collider.h"
#include "game/core/GameValues.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/EatController.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/TempNetData.h"

std::vector<float> traitsOf(const PlayerEvent& hero) {
    // Comes before the first read, so that both lists of a comparison are taken after the same
    // update.
    hero.skills().updateBaseAttributes();
    const ArrowEvent& arrows = hero.arrows();
    const Attack& attack = hero.attack();
    const HPController& health = hero.health();
    const GameValues& scene = *GameValues::Instance();
    const auto isOn = [](const Component* one) { return one->isEnabled(); };
    // Braces refuse to narrow a changing int or size to a float, so such numbers go through this
    // cast.
    const auto count = [](auto number) { return static_cast<float>(number); };

    // Collections enter as their sizes: one more enabled component shows, while exchanging one for
    // another leaves that count as it was.
    std::vector<float> traits{hero.critRate,
                              hero.vampireRatio,
                              hero.reboundHitRatio,
                              hero.killAddHP,
                              hero.replyHP,
                              hero.replyExp,
                              hero.chanllengeRatio,
                              count(hero.m_decList.size()),
                              count(arrows.arrowType),
                              count(arrows.meleeType),
                              count(arrows.forwardCount),
                              count(arrows.backwardCount),
                              count(arrows.forward1Count),
                              count(arrows.forward2Count),
                              count(arrows.upCount),
                              count(arrows.downCount),
                              count(arrows.continueCount),
                              count(arrows.trajectory),
                              count(arrows.scaleType),
                              count(arrows.throughWall),
                              count(arrows.reboundCount),
                              arrows.arrowScale,
                              count(attack.autoType),
                              count(attack.attackType),
                              health.getMaxHP(),
                              health.blueHP(),
                              health.heals(),
                              count(hero.legs().drifts),
                              hero.mouth().object().get<BoxCollider>()->size().x,
                              hero.object().get<BoxCollider>()->size().x,
                              count(std::ranges::count_if(hero.object().allInChildren<Component>(), isOn)),
                              count(scene.BabyObjects ? scene.BabyObjects->children().size() : 0),
                              scene.coinRatio,
                              count(TempNetData::Instance()->width)};  // of what the camera sees
    // Takes both Stats apart into floats, so a new float field is compared without a change here.
    // The cast compiles only while Stats is trivially copyable and its size is a multiple of a
    // float's. A field of another type would be read as the bits of a float.
    for (const Stats& stats : {hero.base, hero.now})
        for (const float number : std::bit_cast<std::array<float, sizeof(Stats) / sizeof(float)>>(stats))
            traits.push_back(number);
    return traits;
}
