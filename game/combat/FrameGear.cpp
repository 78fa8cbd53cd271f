/*
 * Brings a hero's gear, and the way it falls, in line with one frame from the server.
 */
#include "game/combat/FrameGear.h"

#include "game/combat/gear/Circling.h"
#include "game/combat/pets/BabyManager.h"
#include "game/data/skills/ESkillType.h"
#include "game/hero/Fall.h"
#include "game/hero/Friends.h"
#include "game/hero/Invincibility.h"
#include "game/hero/look/HpSlider.h"
#include "game/net/online/OneMatch.h"

void wearFrame(PlayerEvent& hero, const SocketHeroData& told) {
    for (const Buff& buff : told.buffs) {
        if (buff.skillId == Get_Shield || buff.skillId == Get_Shield1) hero.gear<Shields>().getShield();
        if (buff.skillId == Get_Bodyguard || buff.skillId == Get_Bodyguard1 || buff.skillId == Get_Bodyguard33)
            hero.gear<Blades>().getShuriken();
    }
    BabyManager& pets = *BabyManager::Instance();
    for (const Baby& pet : told.babys) {
        pets.checkBaby(pet, hero);
        // The player's own pets are only checked, not updated from the frame.
        if (!hero.IsSelf()) pets.updateBaby(pet);
    }
    hero.gear<Invincibility>().updateWudi(told.eTime);
}

void showWinner(PlayerEvent& hero, const SocketHeroData& told) {
    // This has to run before the frame's health is set, since a hero who is already dead is left
    // alone.
    if (hero.getIsDead()) return;
    for (const auto& [winner, place] : OneMatch::now().winners) {
        if (winner == told.entityId || Utils::isFriend(winner, hero)) continue;
        // The angle points from the winner to the hero: with the hero at (3, 4) and the winner at
        // (1, 4) the way is (2, 0, 0).
        hero.fall().setLastHitAngle(headingOf({told.point.x - place.x, 0, told.point.y - place.y}));
        if (hero.IsSelf()) HpSliderManager::shared().boast(winner);
        return;
    }
}
