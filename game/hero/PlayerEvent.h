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

/// Whose hero it is. Who drives it is another question: a component beside it does.
enum EPlayerType {
    ePlayer,  ///< of the player on this device
    eAI,      ///< an offline bot, or a target of the tutorial
    eEnemy,   ///< another player, or an online monster
    eGuide,
    eMonster,  ///< an offline monster
};

/// Who a hero is, and the roof over its rooms. Ten components are on every hero; each does one thing and is called by
/// the one before it: a driver leans `Legs` and presses `Attack`, that fires `ArrowEvent`, whose shots strike other
/// heroes, whose `HPController` counts, until `Fall` ends them. Whatever else a hero can have is gear that its skills
/// bring along. Other subsystems know a hero by this component alone.
///
/// A hero lives one life: who comes back is a new hero. Its root stands at height 1, its feet on the ground at 0.5.
class PlayerEvent : public Component {
public:
    static constexpr float playerY = 1;  ///< height of every hero's root
    static constexpr float largestScale = 1.7f;

    /// The player's own hero, while there is one.
    static PlayerEvent* own();

    // Who it is
    EPlayerType playerType = ePlayer;
    int skinId = 1;            ///< its row in the skin table; of a monster: its body
    std::int64_t eid = -1;     ///< of whoever the server moves, as it knows them
    bool isMonster = false;    ///< it has no skin, and nothing in its hands
    bool isBigDragon = false;  ///< the one of the festival
    int killCount = 0;
    bool IsSelf() const { return playerType == ePlayer; }
    /// Its row, or none; monsters have none.
    const SkinItemConfig* getCurSkinItemConfig() const;

    // What it fights with
    Stats base, now;
    // What only skills change, each a part of the whole (0.2 is a fifth) or a factor
    float critRate = 0, vampireRatio = 0, reboundHitRatio = 0, killAddHP = 0;
    float replyHP = 1, replyExp = 1;  ///< factors of what food gives
    float nailRatio = 1;              ///< factor of the damage taken from spikes
    float chanllengeRatio = 1;        ///< factor of the damage dealt to higher levels
    std::map<int, float> m_decList;   ///< less damage from a class of weapons, by the skill that grants it

    // Its rooms
    Legs& legs() const { return *legs_; }
    Attack& attack() const { return *attack_; }
    ArrowEvent& arrows() const { return *arrows_; }
    SkillController& skills() const { return *skills_; }
    HPController& health() const { return *health_; }
    Look& look() const { return *look_; }
    Poses& poses() const { return *poses_; }
    Fall& fall() const { return *fall_; }
    EatController& mouth() const { return *mouth_; }
    /// A thing that a skill brings along, made on first use: `hero.gear<Shields>().add()`.
    template <class T>
    T& gear() const {
        T* worn = object().get<T>();
        return worn ? *worn : object().add<T>();
    }

    // What other subsystems ask of a hero
    bool getIsDead() const;
    bool getIsWudi() const;            ///< no hit costs it health now
    void playFellGround();             ///< it falls, whatever its health
    void setPlayerScale(float scale);  ///< from 1 to 1.7; its reach and its colliders grow with it
    void setName(std::string_view name);
    void setHP(float hp);  ///< that much health, and no more than that at most

    /// It came back in the same match. Read once: the first level that it is told afterwards makes no show.
    bool ReliveFlag() { return std::exchange(m_bReliveFlag, false); }
    /// Gives it what its skin can do and bear, once a life: on its first frame, or before the first skill that it
    /// finds.
    void initSkinData();

    /// First of the rooms to be set up, once its kind and its skin are known.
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
