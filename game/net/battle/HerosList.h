#pragma once
#include <optional>

#include "game/net/ScoreData.h"

// What the server sends about a running room; `HerosList`, at the end, contains all of it. Positions are in world units
// on the ground (x, z), times in milliseconds of the server's clock.

struct Point {
    float x = 0, y = 0;
    float vx = 0, vy = 0;  ///< the direction in which a pet runs
};

/// Where a hero aimed its last skill, and when.
struct Skill {
    float moveX = 0, moveY = 0;
    std::int64_t skillTime = 0;
};

/// An active shield or set of blades, and when it began.
struct Buff {
    int skillId = 0;
    std::int64_t time = 0;
};

/// A pet's attack.
struct Atk {
    float angle = 0;
    std::int64_t atkTime = 0;
};

/// A pet and its owner.
struct Baby {
    Atk atk;
    int entityId = 0;
    Point point;
    int skillId = 0;
    std::int64_t topEntityId = 0;
};

/// A hero or a monster. Monsters have high entity ids and no player.
struct SocketHeroData {
    std::int64_t timestamp = 0;  ///< of the frame
    std::int64_t entityId = 0;
    int type = 0;                         ///< for monsters: 1 is twice the usual size, 2 is one and a half times
    float hp = 0, blueHp = 0, hpMax = 0;  ///< `blueHp` is the health of a bubble, which is lost first
    int moving = 0;
    int userId = 0;
    std::string nickName;
    int level = 0;
    float exp = 0;
    std::map<int, std::vector<int>> newSkilLDic;  ///< skill ids by how they were learned, and a monster's weapon
    std::vector<Baby> babys;
    Point point;
    std::optional<Skill> skill;
    std::vector<Buff> buffs;
    std::int64_t eTime = 0;             ///< when it appeared; it cannot be hurt for the first few seconds
    int fightNum = 0, topFightNum = 0;  ///< players beaten: all of them, and those who were ranked higher
    int skinId = 0;                     ///< for monsters: the body
    bool bReliveFlag = false;           ///< it has died and been revived
};

/// Food, a skill box or a chest on the ground.
struct Obj {
    int id = 0;
    int type = 0;     ///< the kind of food
    int skillId = 0;  ///< the skill in a box
    float x = 0, y = 0;
    int count = 0;  ///< seconds until a chest appears
};

struct Spike {
    int idx = 0, state = 0;
};

struct CircularSaw {
    int idx = 0;
    float x = 0, y = 0, mx = 0, my = 0;
};

struct ToxicSmog {
    int idx = 0;
    float x = 0, y = 0, radius = 0;
};

/// One line of the kill feed; `eidAtt` is 0 if there is no killer.
struct KillBroadCast {
    int type = 0;
    std::int64_t eidAtt = 0, eidDeath = 0;
    std::string nameAtt, nameDeath;
};

struct Room {
    int roomId = 0, state = 0;
    std::int64_t createTime = 0, beginTime = 0;
    int aliveNumber = 0, level = 0, number = 0, roomMap = 0;
};

struct CodeData {
    int code = 0;
    std::string content;
};

/// Everything in a room, not only its heroes: either from a frame of the battle socket, or as it was when the player
/// was assigned to it.
struct HerosList {
    std::int64_t upTimestamp = 0;  ///< the client's own time stamp, echoed by the server
    std::int64_t timestamp = 0;
    std::int64_t timestampDelta = 0;               ///< round-trip time
    std::map<std::int64_t, SocketHeroData> heros;  ///< by entity id
    std::int64_t enterRoomTime = 0;
    std::optional<Room> room;  ///< only in the pair reply
    std::vector<Obj> objs;
    std::vector<Spike> spikes;
    std::vector<CircularSaw> circularSaws;
    std::vector<ToxicSmog> toxicSmogs;
    std::vector<KillBroadCast> killBroadCasts;
    std::shared_ptr<const std::vector<ScoreData>> ranks;  ///< of everybody; null if this frame does not tell them
    bool isTimeUp = false;                                ///< the match is over for everybody
    CodeData codeData;
};
