#pragma once
#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

class FoodsController;
enum class ELearnSkillType;

/// A hit that reached a hero.
struct Hit {
    PlayerEvent& target;
    Ref<PlayerEvent> by;  ///< null if that hero is gone
    float damage = 0;
    ESkillType weapon = TYPE_END;
    bool isCrit = false;
    float vampireRatio = 0;    ///< the part of the damage that heals its giver
    bool hurtsAnyway = false;  ///< by a touch, not a shot: it hurts even invincible heroes, and thorns do not return it
};

/// Decides what hits, food and skills do in the current match. At home (`HomeReferee`) health is counted here, in a
/// room (`RoomReferee`) by the server, and in a new player's first match (`GuideReferee`) everything is easier. So a
/// hero's components need not know who counts. Call `now()` each time, since the next match may have another referee.
/// They are in game/match, which also chooses between them.
class Referee {
public:
    static Referee& now();
    virtual ~Referee() = default;

    /// Takes the health, and rewards whoever brought it down to 0.
    virtual void hit(const Hit& hit) = 0;
    /// A hero ate a piece of food: gives it what the food is worth, and decides what happens to the piece.
    virtual void ate(PlayerEvent& eater, FoodsController& piece) = 0;
    /// A hero learned a skill, which a server has to know.
    virtual void learned(PlayerEvent&, int /*skillId*/, ELearnSkillType /*how*/) {}
    /// A hero's fall is over: it comes back, is replaced, or the match ends. Do not use the hero after this.
    virtual void ended(PlayerEvent& fallen) = 0;
    /// A hero attacks now, which a server has to know.
    virtual void attacked(PlayerEvent&) {}

    /// Whether this device decides what that hero's shots and blades do to the target. In a room, all others are only
    /// shown here.
    virtual bool judges(const PlayerEvent*, const PlayerEvent&) const { return true; }
    /// Whether a hero without health falls.
    virtual bool mayFall() const { return true; }
    /// False while the link is so bad that the player must not move or shoot.
    virtual bool mayAct() const { return true; }
    /// False where the server's frames bring heroes their skins' skills, shields and pets.
    virtual bool bringsGear() const { return true; }
};
