#pragma once
#include <map>

#include "engine/object/Component.h"
#include "game/hero/Stats.h"

class ArrowEvent;
class Attack;
class EatController;
class Fall;
class HPController;
class Legs;
class Look;
class Poses;
class SkillController;
struct SkinItemConfig;

/// Whose hero it is. Which component drives it is another question.
enum EPlayerType {
    ePlayer,  ///< the hero of the player on this device
    eAI,      ///< an offline bot, or a target of the tutorial
    eEnemy,   ///< another player, or an online monster
    eGuide,
    eMonster,  ///< an offline monster
};

/// The identity of a hero, and the way to its nine other components, each of which does one thing. A driver moves
/// `Legs` and aims with `Attack`, which fires `ArrowEvent`. The shots hit other heroes, whose `HPController` counts the
/// health, and `Fall` ends them. Everything else on a hero is gear that its skills bring along. Other subsystems use a
/// hero only through this component.
///
/// A hero has one life: a player who comes back gets a new hero. Its root is at height 1, its feet are at 0.5.
class PlayerEvent : public Component {
public:
    static constexpr float playerY = 1;  ///< height of every hero's root
    static constexpr float largestScale = 1.7f;

    /// The player's own hero, while there is one.
    static PlayerEvent* own();

    // Its identity
    EPlayerType playerType = ePlayer;
    int skinId = 1;            ///< its row in the skin table; for a monster, its body
    std::int64_t eid = -1;     ///< the server's id of a hero that it moves; -1: none
    bool isMonster = false;    ///< it has no skin, and nothing in its hands
    bool isBigDragon = false;  ///< the dragon of the festival
    int killCount = 0;
    bool IsSelf() const { return playerType == ePlayer; }
    /// Its row in the skin table. Null for monsters.
    const SkinItemConfig* getCurSkinItemConfig() const;

    // Its numbers in a fight
    Stats base, now;
    // Only skills change these. Each is a part of the whole (0.2 is a fifth) or a factor
    float critRate = 0, vampireRatio = 0, reboundHitRatio = 0, killAddHP = 0;
    float replyHP = 1, replyExp = 1;  ///< factors of the health and the experience in food
    float nailRatio = 1;              ///< factor of the damage taken from spikes
    float chanllengeRatio = 1;        ///< factor of the damage dealt to higher levels
    std::map<int, float> m_decList;   ///< less damage from a class of weapons, by the skill that grants it

    // Its other components
    Legs& legs() const { return *legs_; }
    Attack& attack() const { return *attack_; }
    ArrowEvent& arrows() const { return *arrows_; }
    SkillController& skills() const { return *skills_; }
    HPController& health() const { return *health_; }
    Look& look() const { return *look_; }
    Poses& poses() const { return *poses_; }
    Fall& fall() const { return *fall_; }
    EatController& mouth() const { return *mouth_; }
    /// Something that a skill brings along, made on first use: `hero.gear<Shields>().getShield()`.
    template <class T>
    T& gear() const {
        T* worn = object().get<T>();
        return worn ? *worn : object().add<T>();
    }

    // Used by other subsystems
    bool getIsDead() const;
    bool getIsWudi() const;            ///< hits cost it no health now
    void playFellGround();             ///< it falls, even with health left
    void setPlayerScale(float scale);  ///< from 1 to 1.7; its reach and its colliders grow with it
    void setName(std::string_view name);
    void setHP(float hp);  ///< sets its health and its maximum

    /// Whether it came back in the same match. True only once, so that its old level is not celebrated again.
    bool ReliveFlag() { return std::exchange(m_bReliveFlag, false); }
    bool isRevived() const { return m_bReliveFlag; }  ///< the same, without using it up
    /// Gives it the skills and the health of its skin, once: on its first frame, or before it finds a skill.
    void initSkinData();

    /// Called when its kind and its skin are known, and before the `check` of its other components.
    void check(bool isRevived);
    void onCreate() override;
    void onBegin() override;

private:
    bool m_bReliveFlag = false, isInitSkinData_ = false;
    // They live as long as it does.
    Legs* legs_ = nullptr;
    Attack* attack_ = nullptr;
    ArrowEvent* arrows_ = nullptr;
    SkillController* skills_ = nullptr;
    HPController* health_ = nullptr;
    Look* look_ = nullptr;
    Poses* poses_ = nullptr;
    Fall* fall_ = nullptr;
    EatController* mouth_ = nullptr;
};
