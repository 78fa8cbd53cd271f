/*
 * Checks how the reply that opens a match is read into heroes, objects and the room. room() builds
 * a sound reply, and the tests change one thing in a fresh copy and read it with getHerosList.
 * Some faults refuse the whole reply with a null result, others cost a single hero or go
 * unnoticed, and the tests fix which is which.
 */
#include <gtest/gtest.h>

#include "engine/object/Game.h"
#include "game/core/text/JsonObject.h"
#include "game/core/text/Record.h"
#include "game/net/battle/NetClassData.h"

namespace {

// Numbers stand here partly as texts, since the reader has to take both. Places are in hundredths:
// 1234 is read as 12.34 and "-50" as -0.5.
Json hero(int id) {
    return {{"eid", id},
            {"hattr",
             {{"hp", "80.5"},
              {"dhp", 0},
              {"uid", "31"},
              {"name", "B%c3%b6+1%25"},
              {"lev", 4},
              {"exp", 12},
              {"max", 125},
              {"move", 1},
              {"etime", "4000"}}},
            {"loc", {{"x", 1234}, {"y", "-50"}}}};
}

Json room() {
    Json full = hero(9);
    // update adds to the members that hero(9) already has, so the full hero keeps his name and hit
    // points.
    full["hattr"].update(Json::parse(R"({"fight":"3","skinId":"7","buffs":[{"sid":33,"time":"77"}],"babies":[{"eid":3,
        "att":{"angle":90,"time":66,"sid":41},"loc":{"x":100,"y":200},"vector":{"vx":-100,"vy":50}}],
        "skill":{"mx":0.5,"my":"-0.5","time":4400},"skillClassifies":[{"type":1,"skillList":[9,27]},{"type":2}]})"));
    // The number before the dot sorts the entries: those with 0 are read as heroes and the one
    // with 1 as an object. The one with 2 shows up in neither list, and its unreadable eid does no
    // harm.
    return {{"entities",
             {{"0.9", full},
              {"0.10", hero(10)},
              {"1.5", {{"eid", 5}, {"pattr", {{"type", 2}}}, {"loc", {{"x", 10}, {"y", 20}}}}},
              {"2.6", {{"eid", "?"}}}}},
            {"enterRoomTime", "5000"},
            {"room",
             {{"roomId", 12},
              {"state", 1},
              {"aliveNumber", 2},
              {"level", 1},
              {"number", 40},
              {"roomMap", 23},
              {"createTime", "4000"},
              {"beginTime", 4100}}}};
}

TEST(RoomSnapshotTest, ListsHeroesAndObjects) {
    const auto read = NetClassData::getHerosList(room());
    ASSERT_TRUE(read);
    EXPECT_EQ(read->enterRoomTime, 5000);
    EXPECT_EQ(read->room->roomMap, 23);
    EXPECT_EQ(read->room->createTime, 4000);
    ASSERT_EQ(read->heros.size(), 2u);
    const SocketHeroData& full = read->heros.at(9);
    // The name travels URL-encoded: %c3%b6 is the UTF-8 of ö, the plus is a space, and %25 is the
    // percent sign.
    EXPECT_EQ((std::tuple{full.hp, full.userId, full.nickName, full.level}), (std::tuple{80.5f, 31, "Bö 1%", 4}));
    EXPECT_EQ((std::pair{full.point.x, full.point.y}), (std::pair{12.34f, -0.5f}));
    EXPECT_EQ((std::pair{full.fightNum, full.skinId}), (std::pair{3, 7}));
    EXPECT_EQ(full.buffs.at(0).time, 77);
    EXPECT_EQ(full.babys.at(0).point.vx, -1);
    // The baby's own JSON does not name its hero, so the reader fills in the eid of the hero that
    // holds it.
    EXPECT_EQ(full.babys.at(0).topEntityId, 9);
    EXPECT_EQ(full.skill->moveY, -0.5f);
    // Type 2 came without a skillList and gets no entry.
    EXPECT_EQ(full.newSkilLDic, (std::map<int, std::vector<int>>{{1, {9, 27}}}));
    EXPECT_EQ(read->heros.at(10).skinId, 0);
    ASSERT_EQ(read->objs.size(), 1u);
    EXPECT_EQ(read->objs[0].type, 2);

    // A reply without any members is still read, with a room full of defaults, so callers can use
    // room without a check for null.
    const auto empty = NetClassData::getHerosList(Json::object());
    ASSERT_TRUE(empty && empty->room);
    EXPECT_EQ(empty->room->roomId, 0);
}

TEST(RoomSnapshotTest, MembersThatTheMatchNeedsAreRequired) {
    // Each change works on a new room, so the cases cannot influence one another.
    const auto reads = [](auto change) {
        Json changed = room();
        change(changed);
        return NetClassData::getHerosList(changed) != nullptr;
    };
    EXPECT_TRUE(reads([](Json& data) { data["entities"]["0.9"]["hattr"].erase("buffs"); }));
    // A hero can do without buffs, so a value of the wrong kind is treated like a missing one.
    EXPECT_TRUE(reads([](Json& data) { data["entities"]["0.9"]["hattr"]["buffs"] = "none"; }));
    // Eid 10 now stands under both 0.10 and 0.11, and the reply is refused as a whole.
    EXPECT_FALSE(reads([](Json& data) { data["entities"]["0.11"] = hero(10); }));
    EXPECT_FALSE(reads([](Json& data) { data["entities"]["hero"] = hero(11); }));
    // A room that is there has to name its map, although a reply with no room at all passes, as
    // the test above shows.
    EXPECT_FALSE(reads([](Json& data) { data["room"].erase("roomMap"); }));
    EXPECT_FALSE(reads([](Json& data) { data = Json::array(); }));
}

TEST(RoomSnapshotTest, AHeroThatCannotBeReadCostsOnlyThatHero) {
    const auto heroes = [](auto change) {
        Json changed = room();
        change(changed["entities"]["0.9"]);
        // The lambda returns a copy of the map, so the result does not depend on the room that was
        // read.
        return NetClassData::getHerosList(changed)->heros;
    };
    // Only hero 9 is changed, so the one that is left is hero 10.
    EXPECT_EQ(heroes([](Json& one) { one["hattr"].erase("name"); }).size(), 1u);
    EXPECT_EQ(heroes([](Json& one) { one["hattr"]["uid"] = "me"; }).size(), 1u);
    EXPECT_EQ(heroes([](Json& one) { one.erase("loc"); }).size(), 1u);
    // Both values are cut to 32767, the largest std::int16_t.
    const auto strong = heroes([](Json& one) { one["hattr"]["max"] = one["hattr"]["hp"] = 1e9; });
    EXPECT_EQ(strong.at(9).hpMax, 32767) << "no frame can say more";
    EXPECT_EQ(strong.at(9).hp, 32767);
}

TEST(RoomSnapshotTest, ReadersSurviveAnyText) {
    Random random(5);
    const std::string whole = textOf(room());
    for (int round = 0; round < 10'000; ++round) {
        std::string text = whole;
        for (int change = random.whole(1, 6); change > 0; --change) {
            const auto at = static_cast<std::size_t>(random.whole(0, static_cast<int>(text.size())));
            // Puts one character in the place of none, one or two, so the text never becomes empty
            // and there is always a place to draw.
            text.replace(at, random.whole(0, 3), std::string(1, "0{}[]\",:-9ex"[random.whole(0, 12)]));
        }
        // Damage that leaves no valid JSON ends at parse. The rest goes to the reader, which may
        // refuse it but has to return.
        if (const auto json = record::parse(text)) NetClassData::getHerosList(*json);
    }
}

}  // namespace
