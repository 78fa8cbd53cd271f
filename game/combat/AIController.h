#pragma once
#include "game/data/skills/AIAttributeData.h"
#include "game/hero/PlayerEvent.h"

/// The mind of an offline bot: strolls about, looks for whoever is nearest, and shoots at them in a rhythm of its own.
/// Its level, and with it what it has learned, follows that of the player. A test player's own hero has one too, which
/// also picks its skills.
class AIController final : public Component {
public:
    EAIType aiType = Common;

    /// Gives a new bot its level and its score, so that the board is right from the first picture on.
    void setLevel(EAIType type);

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }
    void onBegin() override;
    void onFrame() override;
    void onDisable() override;

private:
    void takeRow(const AIAttributeData& row);
    void takeLowArena(int level);
    void learnAll();
    void learnSkills();
    void learn(int skill);
    void removeMaskSkill(int skill);
    int getRandomSkillID();

    bool findTarget();
    void turn();
    void shoot();
    void aimAnew();
    void pullTrigger();
    bool strays() const;
    void statePatrol();

    static constexpr double never = -100;
    PlayerEvent* hero_ = nullptr;       // lives as long as this
    std::vector<int> skillList_;        // what it may still learn
    float updateTime_ = 1;              // seconds between two shots
    float randomAngle_ = 0, miss_ = 0;  // degrees beside its target: at most, and now
    float findDistance_ = 7, findUpdateTime_ = 0;
    double lastShot_ = 0, lastLook_ = never;
    Ref<PlayerEvent> target_;
    double noticed_ = 0, aimed_ = 0;  // when it saw its target, and when it last chose where to aim
    float wanted_ = 90;               // heading

    // A leg of its stroll
    double legBegan_ = 0;
    float legTime_ = 0, restTime_ = 0;
    vec2 velocity_{0};
};
