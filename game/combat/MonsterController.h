#pragma once
#include "game/data/skills/MonsterData.h"
#include "game/hero/PlayerEvent.h"

/// Controls a monster in a match at home. One kind stands still, one chases whoever comes near its lair, and one
/// strolls about. All of them shoot at the player's hero, but only after that hero has hurt them.
class MonsterController final : public Component {
public:
    /// Turns the hero on this object into the monster of that row. Its lair is where it stands now.
    void setMonsterData(const MonsterData& data);
    /// The player's hero hurt it.
    void setAttacked() { isAttacked_ = true; }
    const MonsterData& data() const { return data_; }

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }
    void onFrame() override;

private:
    enum class Chase { waits, goes, returns, rests };

    void weigh(Stats& now);
    void onFell();

    void chase(const PlayerEvent& prey);
    void wander();
    void beginLeg();
    void lookAt(vec3 place);
    void goTo(vec3 place);
    /// Whether a shot is due now. If so, the pause before the next one begins.
    bool isDue();
    void shoot();
    vec3 wayTo(vec3 place) const;

    PlayerEvent* hero_ = nullptr;  // lives as long as this
    MonsterData data_;
    vec3 lair_{0};
    bool isAttacked_ = false;
    double lastShot_ = 0;
    Chase chase_ = Chase::waits;
    double restsUntil_ = 0;

    // A leg of its stroll
    double legBegan_ = 0;
    float restTime_ = 0, legTime_ = 0;
    vec2 velocity_{0};
};
