/*
 * Converts the JSON that describes a room into the same `HerosList` that battle frames fill, and
 * reads the phases of the toxic smog. The structs list the expected members with `WIRE`, the
 * `record` functions fill them, and `readWhole` also insists that nothing is missing or unfit. How
 * strict the reading is depends on the part: an unreadable hero is left out, and its optional
 * details may be absent, but unreadable food, a repeated hero or an incomplete `room` makes
 * `getHerosList` return null. Values are limited to what a battle frame can express where the two
 * formats differ.
 */
#include "game/net/battle/NetClassData.h"

#include "engine/base/Letters.h"
#include "engine/base/Parse.h"
#include "engine/net/Libraries.h"
#include "game/core/text/Figure.h"
#include "game/core/text/JsonObject.h"
#include "game/net/battle/FrameBytes.h"

namespace {

using record::Figure;

// A type of its own, so that its members are read by the overload below and no time gets past
// `FrameBytes::moment`.
struct Time : Figure<std::int64_t> {};
bool read(const Json& json, Time& time) {
    // The cast to the base selects the reader for plain numbers.
    if (!record::read(json, static_cast<Figure<std::int64_t>&>(time))) return false;
    time.value = FrameBytes::moment(time.value);
    return true;
}

/// Positions and directions on the ground are sent in hundredths.
struct Place {
    Figure<float> x, y;
    WIRE(x, y)
};
struct Way {
    Figure<float> vx, vy;
    WIRE(vx, vy)
};

struct Entity {
    Figure<std::int64_t> eid;
    // Both stay unparsed at first, because `hattr` is read twice: strictly as `Attributes`, then
    // leniently as `Extras`.
    record::Unread hattr, loc;
    WIRE(eid, hattr, loc)
};
// The parts of a hero. `Attributes` must be complete, or there is no hero; of `Extras`, whatever is present is used.
struct Attributes {
    Figure<float> hp, dhp;
    Figure<int> uid;
    std::string name;
    int lev = 0;
    Figure<float> exp, max;
    int move = 0;
    Time etime;
    WIRE(hp, dhp, uid, name, lev, exp, max, move, etime)
};
struct BuffRow {
    int sid = 0;
    Time time;
    WIRE(sid, time)
};
// The skill of a pet is sent as part of its attack; `add` moves it to the `Baby` itself.
struct Attack {
    Figure<float> angle;
    Time time;
    int sid = 0;
    WIRE(angle, time, sid)
};
struct Pet {
    int eid = 0;
    Attack att;
    Place loc;
    Way vector;
    WIRE(eid, att, loc, vector)
};
struct Aim {
    Figure<float> mx, my;
    Time time;
    WIRE(mx, my, time)
};
struct Skills {
    int type = 0;
    std::vector<int> skillList;
    WIRE(type, skillList)
};
struct Extras {
    Figure<int> fight, topFight, skinId;
    std::vector<BuffRow> buffs;
    std::vector<Pet> babies;
    std::optional<Aim> skill;
    std::vector<Skills> skillClassifies;
    WIRE(fight, topFight, skinId, buffs, babies, skill, skillClassifies)
};

struct Kind {
    int type = 0;
    WIRE(type)
};
struct Piece {
    int eid = 0;
    Kind pattr;
    Place loc;
    WIRE(eid, pattr, loc)
};

struct RoomRow {
    int roomId = 0, state = 0, aliveNumber = 0, level = 0, number = 0, roomMap = 0;
    Time createTime, beginTime;
    WIRE(roomId, state, aliveNumber, level, number, roomMap, createTime, beginTime)
};

/// True if every member is present and has the right type.
template <record::Record T>
bool readWhole(const Json* json, T& value) {
    const auto object = json ? record::objectIn(*json) : nullptr;
    if (!object) return false;
    // Whatever fits has been written to `value` even if the result is false, so callers must not
    // use it then.
    const record::Missed missed = record::readWhatFits(*object, value);
    return missed.absent.empty() && missed.unfit.empty();
}

/// Limits positions to the range that battle frames can express.
Point pointOf(const Place& place, const Way& way = {}) {
    constexpr float farthest = 32767;
    // Clamping comes before the division: 1,250 becomes 12.5 units, and 50,000 is cut to 32,767
    // and becomes 327.67.
    const auto inUnits = [&](float hundredths) { return std::clamp(hundredths, -farthest, farthest) / 100; };
    return {inUnits(place.x), inUnits(place.y), inUnits(way.vx), inUnits(way.vy)};
}

// `hero.entityId` must already be set, as the pets take it as their owner.
void add(const Extras& extras, SocketHeroData& hero) {
    hero.fightNum = extras.fight;
    hero.topFightNum = extras.topFight;
    hero.skinId = extras.skinId;
    for (const auto& [sid, time] : extras.buffs) hero.buffs.push_back({sid, time});
    for (const Pet& pet : extras.babies)
        hero.babys.push_back({.atk = {pet.att.angle, pet.att.time},
                              .entityId = pet.eid,
                              .point = pointOf(pet.loc, pet.vector),
                              .skillId = pet.att.sid,
                              .topEntityId = hero.entityId});
    if (extras.skill) hero.skill = {extras.skill->mx, extras.skill->my, extras.skill->time};
    // Empty lists are left out, as in battle frames. If a type occurs twice, the later list
    // replaces the earlier one.
    for (const auto& [type, skills] : extras.skillClassifies)
        if (!skills.empty()) hero.newSkilLDic[type] = skills;
}

/// Null if something that every hero has is missing.
std::optional<SocketHeroData> readHero(const Json& json) {
    Entity entity;
    Attributes told;
    Place place;
    // The order matters: `hattr` and `loc` are filled only by reading `entity`. If either is
    // missing, its pointer is null, which `readWhole` rejects.
    if (!readWhole(&json, entity) || !readWhole(entity.hattr.object.get(), told) ||
        !readWhole(entity.loc.object.get(), place))
        return std::nullopt;
    // As high as a battle frame can express it
    constexpr int highest = 255;
    // Negative health becomes 0, and 40,000 becomes 32,767, the highest `hpMax` that fits into the
    // 16 bits of a battle frame.
    const auto points = [](float health) { return std::clamp(health, 0.0f, 32767.0f); };
    SocketHeroData hero;
    hero.entityId = entity.eid;
    hero.point = pointOf(place);
    hero.hp = points(told.hp);
    hero.blueHp = points(told.dhp);
    hero.hpMax = points(told.max);
    hero.userId = told.uid;
    // Names arrive percent-encoded, with "%41" for "A". They are decoded first, so that
    // `readableName` works on the actual characters.
    hero.nickName = readableName(percentDecoded(told.name));
    hero.level = std::clamp(told.lev, 0, highest);
    hero.exp = told.exp;
    hero.moving = told.move;
    hero.eTime = told.etime;
    Extras extras;
    // The pointer can't be null here, since `Attributes` has been read from it. What is missing or
    // unfit is ignored, because every member of `Extras` is optional.
    record::readWhatFits(*entity.hattr.object, extras);
    add(extras, hero);
    return hero;
}

bool readPiece(const Json& json, HerosList& room) {
    Piece piece;
    if (!readWhole(&json, piece)) return false;
    const Point place = pointOf(piece.loc);
    // Only the kind and the position are known here, so the `skillId` of a box and the `count` of
    // a chest stay 0.
    room.objs.push_back({.id = piece.eid, .type = piece.pattr.type, .x = place.x, .y = place.y});
    return true;
}

/// The kind of each entity is the first part of its name: "0.12" is a hero, "1.345" is food. A hero that cannot be read
/// is left out, as the frames will bring it; two with the same number spoil the room.
bool readEntities(const Json& told, HerosList& room) {
    enum { hero, food };
    const auto entities = record::objectIn(told);
    if (!entities) return false;
    for (const auto& [name, entity] : entities->items()) {
        int kind = 0;
        // For "1.345" the part before the dot is "1". A name that doesn't begin with a number
        // makes the whole room invalid, while an unknown number such as 7 is merely skipped.
        if (!parse(split(name, '.').front(), kind)) return false;
        if (kind == hero)
            if (auto one = readHero(entity); one && !room.heros.emplace(one->entityId, *one).second) return false;
        if (kind == food && !readPiece(entity, room)) return false;
    }
    return true;
}

}  // namespace

std::shared_ptr<const HerosList> NetClassData::getHerosList(const Json& data) {
    auto room = std::make_shared<HerosList>();
    const Json* entities = record::member(data, "entities");
    // A reply without `entities` gives a room with no heroes and no food; only entities that are
    // present but unreadable are an error.
    if (!record::isObject(data) || (entities && !readEntities(*entities, *room))) return nullptr;
    if (const Json* entered = record::member(data, "enterRoomTime")) {
        Time time;
        if (!read(*entered, time)) return nullptr;
        room->enterRoomTime = time;
    }
    // Set even if the reply has no `room`, so every list returned from here contains a `Room`, if
    // need be one with only zeros.
    room->room.emplace();
    if (const Json* found = record::member(data, "room")) {
        RoomRow row;
        // All eight members are required; a room that is only partly described is rejected.
        if (!readWhole(found, row)) return nullptr;
        room->room = {.roomId = row.roomId,
                      .state = row.state,
                      .createTime = row.createTime,
                      .beginTime = row.beginTime,
                      .aliveNumber = row.aliveNumber,
                      .level = row.level,
                      .number = row.number,
                      .roomMap = row.roomMap};
    }
    return room;
}

std::vector<ToxicSmogInfo> NetClassData::getToxicSmogInfos(const Json& data) {
    struct SmogRow {
        int type = 0, st = 0, wt = 0;
        Figure<float> radius;
        WIRE(type, st, wt, radius)
    };
    const Json* told = record::member(data, "toxicSmog");
    std::vector<SmogRow> phases;
    // A missing or unreadable list means that there are no phases; it is not reported as an error.
    if (!told || !record::read(*told, phases)) return {};
    std::vector<ToxicSmogInfo> infos;
    // Only the lowest byte of the type is kept: 257 becomes 1, and -1 becomes 255.
    for (const SmogRow& phase : phases) infos.push_back({phase.type & 255, phase.st, phase.wt, phase.radius});
    return infos;
}
