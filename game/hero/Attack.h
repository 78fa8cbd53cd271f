#pragma once
#include "game/data/skills/ESkillType.h"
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
    bool isTypeLocked = false;       ///< no other weapon changes `attackType` any more
    float updateTimeInit = 0.3f;     ///< its pause between two bursts
    float xuliTime = 0.5f;           ///< seconds of an active charge

    /// What the arena gives every hero; once, when the hero is made.
    void check();

    /// Turns its body to where it aims, if a swing has carried it round.
    void face() const;
    /// The way in which it aims, or aimed last: to the right and up the screen.
    vec2 lastAim() const { return lastAim_; }
    /// The same in degrees.
    float heading() const;
    /// Ready for another attack.
    bool isReady() const { return isReady_; }
    /// Plays the clip of an attack. What is thrown leaves the hand when the arm has swung; all else at once.
    void playAttack();
    void setXuliTime(float seconds) { xuliTime = seconds; }

    void onCreate() override;

private:
    void tellAim() const;
    bool firesOnRelease() const;
    void useWeapon();
    void fireVolley();
    void coolDown();
    void enable() { isReady_ = true; }
    void showAim(bool shown);
    Routine charge();
    void beginCharge();
    void completeCharge() { isCharged_ = true; }
    void endCharge();
    Routine repeat();
    void weigh(Stats& now);

    PlayerEvent* hero_ = nullptr;
    vec2 lastAim_{1, 0};
    bool isHeld_ = false, isReady_ = true;
    bool isCharged_ = false;  // an active charge is complete
    bool repeats_ = false, isRepeating_ = false;
    Ref<Object> charge_;  // its glow in the hand
    Ref<Object> jiantou_;
};
