#pragma once

// What the server tells of a running room: `HerosList`, at the end, is all of it. Places are in world units on the
// ground (x, z), times in milliseconds of the server's clock.

struct Point {
    float x = 0, y = 0;
    float vx = 0, vy = 0;  ///< the way that a pet runs
};

/// Where a hero aimed its last skill, and when.
struct Skill {
    float moveX = 0, moveY = 0;
    std::int64_t skillTime = 0;
};

/// A shield or blades that a hero has just now, and since when.
struct Buff {
    int skillId = 0;
    std::int64_t time = 0;
};

/// A pet's attack.
struct Atk {
    float angle = 0;
    std::int64_t atkTime = 0;
};

/// A pet, and the hero that it belongs to.
struct Baby {
    Atk atk;
    int entityId = 0;
    Point point;
    int skillId = 0;
    std::int64_t topEntityId = 0;
};

/// A hero, or a monster, which has a high entity id and no player.
struct SocketHeroData {
    std::int64_t timestamp = 0;  ///< of the frame
    std::int64_t entityId = 0;
    int type = 0;                         ///< of a monster: 1 is twice as large as usual, 2 one and a half times
    float hp = 0, blueHp = 0, hpMax = 0;  ///< the blue ones are a bubble's, and go first
    int moving = 0;
    int userId = 0;
    std::string nickName;
    int level = 0;
    float exp = 0;
    std::map<int, std::vector<int>> newSkilLDic;  ///< skill ids by how they were learned; with what a monster shoots
    std::vector<Baby> babys;
    Point point;
    std::optional<Skill> skill;
    std::vector<Buff> buffs;
    std::int64_t eTime = 0;             ///< when it came; for some seconds nobody can hurt it
    int fightNum = 0, topFightNum = 0;  ///< players beaten, all and those who were ahead
    int skinId = 0;                     ///< of a monster: its body
    bool bReliveFlag = false;           ///< it has fallen before
};

/// Food, a skill box or a chest on the ground.
struct Obj {
    int id = 0;
    int type = 0;     ///< which food it is
    int skillId = 0;  ///< in a box
    float x = 0, y = 0;
    int count = 0;  ///< seconds until a chest is there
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

/// One line of the kill feed; without a killer `eidAtt` is 0.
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

/// Everything in a room, not only its heroes: as one frame of the battle socket tells it, or as it stood when the
/// player was paired.
struct HerosList {
    std::int64_t upTimestamp = 0;  ///< the client's own stamp, sent back
    std::int64_t timestamp = 0;
    std::int64_t timestampDelta = 0;               ///< round trip of the link
    std::map<std::int64_t, SocketHeroData> heros;  ///< by entity id
    std::int64_t enterRoomTime = 0;
    std::optional<Room> room;  ///< only when paired
    std::vector<Obj> objs;
    std::vector<Spike> spikes;
    std::vector<CircularSaw> circularSaws;
    std::vector<ToxicSmog> toxicSmogs;
    std::vector<KillBroadCast> killBroadCasts;
    CodeData codeData;
};
