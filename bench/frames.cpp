/*
 * Races our reader of room frames against FlatBuffers, with the same room for both. fullRoom()
 * writes a frame in our format, our reader turns it into a HerosList, and written() turns that
 * list into a FlatBuffers buffer. copied() then brings those bytes back into a HerosList of its
 * own, so the peer too pays for checking its input and for building the records, rather than
 * merely pointing into the buffer. The buffer is made once, before the clock starts.
 */
#include <frame_generated.h>

#include "bench/Bench.h"
#include "game/net/battle/NetByteClassData.h"
#include "tests/unit/gamenet/FrameWriter.h"

namespace {

constexpr int heroCount = 40, foodCount = 170;

/// A full room in the middle of a match: everybody has a shield, a pet and some skills.
FrameWriter fullRoom() {
    FrameWriter frame;
    frame.head();
    for (int i = 0; i < heroCount; ++i) {
        frame.hero(i, true, "Hero " + std::to_string(i));
        // The byte after "bu" and after "ba" counts the entries that follow, one each here.
        frame.letters("bu").byte(1).put<std::int16_t>(33).put<std::int64_t>(77);
        frame.letters("ba").byte(1);
        for (const int place : {100, 200, -100, 50}) frame.put<std::int16_t>(static_cast<std::int16_t>(place));
        frame.put<float>(90).put<std::int64_t>(66).put<std::int16_t>(1).put<std::int16_t>(41);
        frame.letters("sk").put<float>(0.5f).put<float>(-0.5f).put<std::int64_t>(4400);
        // Two lists follow, each a way, a count and that many skills: way 1 with four, then way 2
        // with one. The counts have to match what is written.
        frame.letters("s}").byte(2).byte(1).byte(4);
        for (const int skill : {9, 27, 33, 41}) frame.put<std::int16_t>(static_cast<std::int16_t>(skill));
        frame.byte(2).byte(1).put<std::int16_t>(20);
    }
    for (int i = 0; i < foodCount; ++i) {
        // The last piece lies at 30 * 169 = 5070, well within 16 bits.
        const auto place = static_cast<std::int16_t>(30 * i);
        frame.letters("En")
            .byte(1)
            .put<std::int16_t>(static_cast<std::int16_t>(i))
            .byte(i % 5)
            .put<std::int16_t>(place);
        frame.put<std::int16_t>(place);
    }
    return frame;
}

// Parts come before the whole, since FlatBuffers can't begin one table or vector inside another: a
// hero's skill lists are finished before the hero, and the heroes before the frame. Buffs, pets
// and food are structs without offsets, so plain vectors of them are enough until then.
std::vector<std::uint8_t> written(const HerosList& room) {
    flatbuffers::FlatBufferBuilder out;
    std::vector<flatbuffers::Offset<peer::Hero>> heroes;
    for (const auto& [id, hero] : room.heros) {
        std::vector<peer::Buff> buffs;
        for (const Buff& buff : hero.buffs) buffs.emplace_back(buff.skillId, buff.time);
        std::vector<peer::Pet> pets;
        for (const Baby& pet : hero.babys)
            pets.emplace_back(pet.point.x, pet.point.y, pet.point.vx, pet.point.vy, pet.atk.angle, pet.atk.atkTime,
                              pet.entityId, pet.skillId);
        std::vector<flatbuffers::Offset<peer::Skills>> skills;
        for (const auto& [way, list] : hero.newSkilLDic) {
            // The room holds skills as int, the buffer as 16 bits, so they are narrowed here and
            // widened again in heroOf().
            const std::vector<std::int16_t> ids(list.begin(), list.end());
            skills.push_back(peer::CreateSkillsDirect(out, way, &ids));
        }
        const peer::Point place(hero.point.x, hero.point.y);
        const peer::Aim aim(hero.skill->moveX, hero.skill->moveY, hero.skill->skillTime);
        heroes.push_back(peer::CreateHeroDirect(
            out, id, hero.type, &place, hero.hp, hero.blueHp, hero.userId, hero.nickName.c_str(), hero.level,
            static_cast<int>(hero.exp), static_cast<std::int16_t>(hero.hpMax), hero.moving, hero.eTime, hero.fightNum,
            hero.topFightNum, hero.skinId, hero.bReliveFlag, &buffs, &pets, &aim, &skills));
    }
    std::vector<peer::Food> food;
    for (const Obj& piece : room.objs)
        food.emplace_back(piece.id, piece.type, piece.skillId, piece.count, piece.x, piece.y);
    out.Finish(peer::CreateFrameDirect(out, room.timestamp, room.upTimestamp, &heroes, &food));
    // Copied out, because the builder frees its buffer when it goes.
    return {out.GetBufferPointer(), out.GetBufferPointer() + out.GetSize()};
}

// Relies on the place, name, aim and all lists being present, as written() puts them into every
// hero.
SocketHeroData heroOf(const peer::Hero& told, std::int64_t time) {
    SocketHeroData hero;
    // A hero's record holds no timestamp of its own; the frame's is handed down.
    hero.timestamp = time;
    hero.entityId = told.entity();
    hero.type = told.kind();
    hero.point = {told.place()->x(), told.place()->y()};
    hero.hp = told.health();
    hero.blueHp = told.shield();
    hero.userId = told.user();
    hero.nickName = told.name()->str();
    hero.level = told.level();
    hero.exp = static_cast<float>(told.experience());
    hero.hpMax = told.most();
    hero.moving = told.moving();
    hero.eTime = told.entered();
    hero.fightNum = told.kills();
    hero.topFightNum = told.kills_above();
    hero.skinId = told.skin();
    hero.bReliveFlag = told.revived();
    hero.buffs.reserve(told.buffs()->size());
    for (const peer::Buff* buff : *told.buffs()) hero.buffs.push_back({buff->skill(), buff->time()});
    hero.babys.reserve(told.pets()->size());
    // The owner isn't stored with the pet, so it is filled in from the hero being read.
    for (const peer::Pet* pet : *told.pets())
        hero.babys.push_back({.atk = {pet->angle(), pet->time()},
                              .entityId = pet->entity(),
                              .point = {pet->x(), pet->y(), pet->vx(), pet->vy()},
                              .skillId = pet->skill(),
                              .topEntityId = told.entity()});
    hero.skill = {told.aim()->x(), told.aim()->y(), told.aim()->time()};
    for (const peer::Skills* list : *told.skills())
        hero.newSkilLDic.emplace_hint(hero.newSkilLDic.end(), list->way(),
                                      std::vector<int>(list->list()->begin(), list->list()->end()));
    return hero;
}

/// None when the bytes are inconsistent, as with our own reader.
std::shared_ptr<HerosList> copied(std::span<const std::uint8_t> bytes) {
    // GetFrame() checks nothing itself, so offsets and sizes have to be verified before the first
    // access.
    flatbuffers::Verifier verifier(bytes.data(), bytes.size());
    if (!peer::VerifyFrameBuffer(verifier)) return nullptr;
    const peer::Frame& frame = *peer::GetFrame(bytes.data());
    auto room = std::make_shared<HerosList>();
    room->timestamp = frame.time();
    room->upTimestamp = frame.echo();
    for (const peer::Hero* hero : *frame.heroes())
        room->heros.emplace_hint(room->heros.end(), hero->entity(), heroOf(*hero, frame.time()));
    room->objs.reserve(frame.food()->size());
    for (const peer::Food* piece : *frame.food())
        room->objs.push_back({piece->id(), piece->kind(), piece->skill(), piece->x(), piece->y(), piece->count()});
    return room;
}

}  // namespace

void benchFrames(Bench& bench) {
    const FrameWriter frame = fullRoom();
    const ModeRules& mode = ModeRules::of(eOneUnlimitedRoomNew);
    const auto read = [&] { return NetByteClassData::read(frame.bytes(), mode); };
    const auto told = read();
    bench.require(told && told->room->heros.size() == heroCount && told->room->objs.size() == foodCount, "a full room");
    const std::vector<std::uint8_t> bytes = written(*told->room);
    // Writing the copy again must give the same bytes, so whatever written() stores has survived
    // the way back.
    bench.require(written(*copied(bytes)) == bytes, "the same records from both");
    bench.compare(
        "a frame of 40 heroes and 170 food, to FlatBuffers", 1, [&] { read(); }, [&] { copied(bytes); }, 5001);
}
