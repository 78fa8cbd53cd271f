#pragma once
#include "game/data/skills/ESkillType.h"
#include "game/hero/PlayerEvent.h"

class FoodsController;
enum class ELearnSkillType;

/// A hit that reached a hero.
struct Hit {
    PlayerEvent& target;
    Ref<PlayerEvent> by;  ///< none when it is gone
    float damage = 0;
    ESkillType weapon = TYPE_END;
    bool isCrit = false;
    float vampireRatio = 0;    ///< the part of it that comes back to its giver as health
    bool hurtsAnyway = false;  ///< a touch, not a shot: no peace keeps it off, and no thorns answer it
};

/// Says what things cost and bring in the match that is played: at home (`HomeReferee`) health is counted here, in a
/// room (`RoomReferee`) by the server, and in a new player's first match (`GuideReferee`) everything is easier. Holds
/// nothing, so ask `now()` each time; no room on a hero ever asks whether the match is online. The referees stand in
/// game/match, which also says whose turn it is.
class Referee {
public:
    static Referee& now();
    virtual ~Referee() = default;

    /// Takes the health, and pays whoever brought it to 0.
    virtual void hit(const Hit& hit) = 0;
    /// It ate a piece of food: gives it what that is worth, and decides what becomes of the piece.
    virtual void ate(PlayerEvent& eater, FoodsController& piece) = 0;
    /// It learned something, so the server may have to know, or shields and pets have to appear.
    virtual void learned(PlayerEvent& hero, int skillId, ELearnSkillType how) = 0;
    /// Its fall is over: it comes back, is replaced, or the match ends. Nothing of it may be used afterwards.
    virtual void ended(PlayerEvent& fallen) = 0;
    /// It attacks now; a server wants to know when.
    virtual void attacked(PlayerEvent&) {}

    /// False while the link is so bad that the player must not move or shoot.
    virtual bool mayAct() const { return true; }
    /// False where the server brings along what heroes' skins can do.
    virtual bool bringsGear() const { return true; }
};
