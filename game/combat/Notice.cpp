#include "game/combat/Notice.h"

#include "game/combat/gear/Stealth.h"
#include "game/core/mode/ModeRules.h"
#include "game/hero/Friends.h"
#include "game/hero/look/GrassSight.h"

bool notices(const PlayerEvent& hero, const PlayerEvent& other) {
    if (&hero == &other || other.getIsDead() || Stealth::isHidden(other)) return false;
    if (Utils::isMyTeam(&hero.object(), &other.object())) return false;
    return !ModeRules::now().hidesInGrass ||
           GrassSight::sees(hero.transform().worldPosition(), other.transform().worldPosition());
}
