/*
 * Parses a binary battle frame from front to back into a `BattleFrame`. The readers share one
 * `FrameBytes` and take their fields from it in turn, so the order of the reads is the format: one
 * field too many or too few shifts everything behind it. Optional parts are announced by a tag,
 * and the mode decides which fields and tags are expected. Readers don't report errors themselves;
 * `NetByteClassData::read` asks the frame at the end whether it was spoiled and then drops the
 * whole result.
 */
#include "game/net/battle/NetByteClassData.h"

#include "game/net/battle/FrameBytes.h"

namespace {

constexpr auto tag = FrameBytes::tag;

std::vector<Buff> readBuffs(FrameBytes& frame) {
    // The number of entries is a single byte, so a damaged frame can't cause a huge allocation
    // here.
    std::vector<Buff> buffs(frame.byte());
    for (Buff& buff : buffs) {
        buff.skillId = frame.take<std::int16_t>();
        buff.time = frame.time();
    }
    return buffs;
}

std::vector<Baby> readPets(FrameBytes& frame, std::int64_t owner) {
    std::vector<Baby> pets(frame.byte());
    for (Baby& pet : pets) {
        pet.point.x = frame.ground();
        pet.point.y = frame.ground();
        pet.point.vx = frame.ground();
        pet.point.vy = frame.ground();
        pet.atk.angle = frame.real();
        pet.atk.atkTime = frame.time();
        pet.entityId = frame.take<std::int16_t>();
        pet.skillId = frame.take<std::int16_t>();
        // The pet's own record doesn't name its owner, so it is filled in from the hero that
        // contains it.
        pet.topEntityId = owner;
    }
    return pets;
}

Skill readAim(FrameBytes& frame) {
    Skill skill;
    skill.moveX = frame.real();
    skill.moveY = frame.real();
    skill.skillTime = frame.time();
    return skill;
}

std::map<int, std::vector<int>> readSkills(FrameBytes& frame) {
    std::map<int, std::vector<int>> lists;
    for (int list = frame.byte(); list > 0; --list) {
        const int key = frame.byte();
        std::vector<int> skills(frame.byte());
        for (int& skill : skills) skill = frame.take<std::int16_t>();
        // Without the check, `emplace` would keep the first list of a repeated key and silently
        // drop the second. Empty lists are left out and don't count as repeated.
        if (!skills.empty() && !lists.emplace(key, std::move(skills)).second) frame.spoil();
    }
    return lists;
}

void readHero(FrameBytes& frame, const ModeRules& mode, SocketHeroData& hero) {
    // This byte and the one for `bReliveFlag` are sent only in modes with monsters. Reading them
    // in another mode would misplace all later fields.
    if (mode.hasMonsters) hero.type = frame.byte();
    hero.point.x = frame.ground();
    hero.point.y = frame.ground();
    hero.hp = frame.real();
    hero.blueHp = frame.real();
    hero.userId = frame.take<std::int32_t>();
    hero.nickName = frame.name();
    hero.level = frame.byte();
    hero.exp = static_cast<float>(frame.take<std::int32_t>());
    hero.hpMax = frame.take<std::int16_t>();
    hero.moving = frame.byte();
    hero.eTime = frame.time();
    hero.fightNum = frame.take<std::int16_t>();
    hero.topFightNum = frame.take<std::int16_t>();
    constexpr int everyones = 1;
    const int skin = frame.byte();
    hero.skinId = skin == 0 ? everyones : skin;
    if (mode.hasMonsters) hero.bReliveFlag = frame.byte() == 1;
    // The four optional parts are recognized only in this order. A part that comes too early is
    // not taken up here, and as `readRecords` doesn't know its tag either, the list of records
    // ends there.
    if (frame.skip(tag('b', 'u'))) hero.buffs = readBuffs(frame);
    if (frame.skip(tag('b', 'a'))) hero.babys = readPets(frame, hero.entityId);
    if (frame.skip(tag('s', 'k'))) hero.skill = readAim(frame);
    if (frame.skip(tag('s', '}'))) hero.newSkilLDic = readSkills(frame);
}

Obj readFood(FrameBytes& frame) {
    constexpr int skillBox = 5, chest = 6;
    Obj food;
    food.id = frame.take<std::int16_t>();
    food.type = frame.byte();
    // The extra field stands between the kind and the position, so it must be read before `x` and
    // `y`. Other kinds have none, and their `skillId` and `count` stay 0.
    if (food.type == skillBox) food.skillId = frame.take<std::int16_t>();
    if (food.type == chest) food.count = frame.take<std::int16_t>();
    food.x = frame.ground();
    food.y = frame.ground();
    return food;
}

void readEntity(FrameBytes& frame, const ModeRules& mode, HerosList& room) {
    enum { ofHero, ofFood };
    const int kind = frame.byte();
    if (kind == ofFood) {
        constexpr std::size_t shortest = 10;                                    // bytes, including the tag
        // This is an upper bound, so the vector need not grow while the frame is read: with 100
        // bytes left, space for 11 pieces is reserved.
        if (room.objs.empty()) room.objs.reserve(frame.left() / shortest + 1);  // food is usually followed by more food
        room.objs.push_back(readFood(frame));
    }
    if (kind != ofHero) return;
    const auto id = frame.take<std::int64_t>();
    const auto count = room.heros.size();
    // The end is a hint that makes the insertion cheap if ids arrive in ascending order; any other
    // order works too. With a hint, `try_emplace` doesn't tell whether it inserted anything, hence
    // the comparison of sizes.
    SocketHeroData& hero = room.heros.try_emplace(room.heros.end(), id)->second;
    if (room.heros.size() == count) return frame.spoil();  // a hero must not appear twice
    hero.timestamp = room.timestamp;
    // Must be set before `readHero`, which passes it on to the pets as their owner.
    hero.entityId = id;
    readHero(frame, mode, hero);
}

CircularSaw readSaw(FrameBytes& frame) {
    CircularSaw saw;
    saw.idx = frame.byte();
    saw.x = frame.ground();
    saw.y = frame.ground();
    saw.mx = frame.real();
    saw.my = frame.real();
    return saw;
}

ToxicSmog readSmog(FrameBytes& frame) {
    ToxicSmog smog;
    smog.idx = frame.byte();
    smog.x = frame.ground();
    smog.y = frame.ground();
    // The radius is read in the same way as a position, so both have the same scale.
    smog.radius = frame.ground();
    return smog;
}

void readKills(FrameBytes& frame, std::vector<KillBroadCast>& kills) {
    constexpr int hasKiller = 1;
    constexpr bool mayLackItsEnd = false;
    for (int count = frame.byte(); count > 0; --count) {
        KillBroadCast& kill = kills.emplace_back();
        kill.eidDeath = frame.take<std::int64_t>();
        kill.nameDeath = frame.name(mayLackItsEnd);
        kill.type = frame.byte();
        // Without a killer, the record ends after its type; `eidAtt` stays 0 and `nameAtt` empty.
        if (kill.type == hasKiller) {
            kill.eidAtt = frame.take<std::int64_t>();
            kill.nameAtt = frame.name(mayLackItsEnd);
        }
    }
}

/// Reads records until something else follows.
void readRecords(FrameBytes& frame, const ModeRules& mode, HerosList& room) {
    // Records of different kinds may be mixed in any order. A tag that none of the branches knows,
    // such as that of the ranking, is left in place for the caller.
    for (;;) {
        if (frame.skip(tag('E', 'n'))) {
            readEntity(frame, mode, room);
        } else if (frame.skip(tag('s', 'p'))) {
            Spike& spike = room.spikes.emplace_back();
            spike.idx = frame.byte();
            spike.state = frame.byte();
        } else if (frame.skip(tag('c', 'i'))) {
            room.circularSaws.push_back(readSaw(frame));
        } else if (frame.skip(tag('U', '#'))) {
            room.toxicSmogs.push_back(readSmog(frame));
        } else if (frame.skip(tag(0x11, 0x12))) {
            readKills(frame, room.killBroadCasts);
        } else if (frame.skip(tag('e', 'r'))) {
            room.enterRoomTime = frame.time();
        } else {
            return;
        }
    }
}

// The columns depend on the mode. With teams and no monsters, a row is `eid`, `name`, `icon`,
// `killed`; with monsters, but neither teams nor a ranking by kills, it is `eid`, `rank`, `name`,
// `score`, `icon`, `killed`, `killMonsterNum`. Fields that are not sent keep their defaults.
std::vector<ScoreData> readRanks(FrameBytes& frame, const ModeRules& mode) {
    // At this limit, a factor of up to 21 still fits into an `int`.
    constexpr int highestScore = 100'000'000;  // it is multiplied later
    const auto number = [&frame] { return frame.take<std::int32_t>(); };
    std::vector<ScoreData> ranks(frame.byte());
    for (ScoreData& row : ranks) {
        row.eid = number();
        if (!mode.hasTeams) row.rank = frame.byte();
        row.name = frame.name();
        if (!mode.hasTeams && !mode.ranksKills) row.score = std::clamp(number(), 0, highestScore);
        row.icon = number();
        if (mode.hasTeams || mode.ranksKills || mode.hasMonsters) row.killed = number();
        if (mode.hasMonsters) row.killMonsterNum = number();
    }
    return ranks;
}

}  // namespace

std::optional<BattleFrame> NetByteClassData::read(std::span<const std::uint8_t> bytes, const ModeRules& mode) {
    FrameBytes frame(bytes);
    BattleFrame brought;
    if (frame.skip(tag('D', 'a'))) {
        brought.room = std::make_shared<HerosList>();
        HerosList& room = *brought.room;
        room.codeData.code = frame.byte();
        // After the end of the match, nothing behind the code is read, so the room has no time
        // stamps and no content.
        if (brought.isOver()) return brought;
        room.timestamp = frame.time();
        room.upTimestamp = frame.time();
        readRecords(frame, mode, room);
    }
    // Ranking, time flag and the numbers of the last survivors may each be missing, but must come
    // in this order. Modes with teams have their own tags for the first two.
    if (frame.skip(mode.hasTeams ? tag(0x83, 0x8C) : tag('s', 'l'))) brought.ranks = readRanks(frame, mode);
    if (frame.skip(mode.hasTeams ? tag(0x84, 0x8D) : tag('t', 'm'))) brought.timeFlag = frame.byte();
    // The mode is checked first, so in other modes this tag is not consumed.
    if (mode.hasOneLife && frame.skip(tag('s', '`'))) {
        brought.last = BattleFrame::Last();
        brought.last->alive = frame.byte();
        brought.last->rank = frame.byte();
    }
    if (frame.isSpoiled()) return std::nullopt;
    return brought;
}
