#pragma once
#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// How a release of the aim becomes an attack.
enum class EAttackType {
    eXuliAuto,    ///< after the release the hero stands still and charges for a moment
    eXuliActive,  ///< charges while the aim is held, and fires on release if the charge is full
    eNormal,      ///< fires on release, then cools down
};

/// Decides when a hero attacks: after a pause, after a charge, or all the time while the aim is held. A driver calls
/// `press`, `lean` and `release`, as if it used a stick. The shots are made by `ArrowEvent`.
class Attack : public Component {
public:
    void press(vec2 aim);
    void lean(vec2 aim);
    void release();
    bool isHeld() const { return isHeld_; }

    EAttackType attackType = EAttackType::eNormal;
    ESkillType autoType = TYPE_END;  ///< the skill that fires while the aim is held
    bool isTypeLocked = false;       ///< learning another weapon no longer changes `attackType`
    float updateTimeInit = 0.3f;     ///< seconds between two bursts while the aim is held
    float xuliTime = 0.5f;           ///< seconds of an active charge

    /// Sets what every hero in this arena has. Called once, when the hero is made.
    void check();

    /// Turns the body to where it aims, for example after a swing has turned it away.
    void face() const;
    /// The direction in which it aims, or aimed last: to the right and up the screen.
    vec2 lastAim() const { return lastAim_; }
    /// The same in degrees.
    float heading() const;
    /// Whether the pause after its last attack is over.
    bool isReady() const { return isReady_; }
    /// Plays the clip of an attack. For thrown weapons it also fires the volley, at the end of the clip.
    void playAttack();
    void setXuliTime(float seconds) { xuliTime = seconds; }

    void onCreate() override;
    void onFixedStep() override { keepFiring(); }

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
    void keepFiring();
    Routine repeat();
    void weigh(Stats& now);

    PlayerEvent* hero_ = nullptr;
    vec2 lastAim_{1, 0};
    bool isHeld_ = false, isReady_ = true;
    bool isCharged_ = false;  // an active charge is complete
    bool isRepeating_ = false;
    Ref<Object> charge_;  // its glow in the hand
    Ref<Object> jiantou_;
};
