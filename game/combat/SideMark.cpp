/*
 * Gives a hero's health bar one of two colours and, where the mode has teams, switches a worn ring
 * to its blue or red half.
 */
#include "game/combat/SideMark.h"

#include "game/core/mode/ModeRules.h"
#include "game/hero/HPController.h"
#include "game/hero/look/Look.h"
#include "game/net/battle/Sides.h"

void markSide(PlayerEvent& hero, std::int64_t entity) {
    constexpr Colour friends = Colour::hex(0x68db11), everybody = Colour::hex(0xf7320c);
    const bool hasSides = ModeRules::now().hasTeams;
    // Without teams this stays false, so every bar gets the second colour.
    const bool isFriend = hasSides && Utils::isBlue(entity);
    hero.health().setColor(isFriend ? friends : everybody);
    if (!hasSides) return;
    const Object* ring = hero.look().wear("player/duiwu"_template);
    if (!ring) return;
    ring->at("duiwu_blue").setActive(isFriend);
    ring->at("duiwu_red").setActive(!isFriend);
}
