#pragma once
#include "game/data/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// How a release of the aim becomes an attack.
enum class EAttackType {
    eXuliAuto,    ///< stands and charges for a moment after the release
    eXuliActive,  ///< charges while it is held; only a full charge fires
    eNormal,      ///< fires on release, then cools down
};

/// When a hero attacks: cooldown, charges, held fire. Whoever drives it presses, leans and releases; it never makes a
/// shot itself but tells `ArrowEvent`.
class Attack : public Component {
public:
    void press(vec2 aim);
    void lean(vec2 aim);
    void release();
    bool isHeld() const { return isHeld_; }

    EAttackType attackType = EAttackType::eNormal;
    ESkillType autoType = TYPE_END;  ///< the skill that fires while the aim is held
    float updateTimeInit = 0.3f;     ///< its pause between two bursts
    float xuliTime = 0.5f;           ///< seconds of an active charge

private:
    bool isHeld_ = false;
};
