/*
 * Writes battle frames byte by byte with FrameWriter, lets NetByteClassData::read decode them
 * under the rules of a game mode, and compares the records that come out. One frame with every
 * kind of record serves several tests: whole, cut at each length, and with random bytes changed. A
 * frame that cannot be read completely yields an empty optional, not a partial result. The last
 * test leaves the bytes aside and checks how NetDataCache hands over decoded frames and sorts the
 * ranks of two teams.
 */
#include <gtest/gtest.h>

#include "engine/base/Maths.h"
#include "engine/object/Game.h"
#include "game/net/TempNetData.h"
#include "game/net/battle/NetByteClassData.h"
#include "game/net/battle/NetDataCache.h"
#include "tests/unit/gamenet/FrameWriter.h"

namespace {

const ModeRules& free = ModeRules::of(eOneUnlimited);
const ModeRules& room = ModeRules::of(eOneUnlimitedRoomNew);
const ModeRules& timed = ModeRules::of(eOneLimited);
const ModeRules& royale = ModeRules::of(eBattleRoyale);
const ModeRules& teams = ModeRules::of(e5V5Limited);

std::optional<BattleFrame> read(const FrameWriter& frame, const ModeRules& mode = free) {
    return NetByteClassData::read(frame.bytes(), mode);
}

/// A frame with every kind of record.
FrameWriter everything(bool monsters) {
    FrameWriter frame;
    // The hero must come first: buffs, babies and skills carry no hero id and go to the hero
    // before them.
    frame.head().hero(9, monsters);
    frame.letters("bu").byte(2).put<std::int16_t>(33).put<std::int64_t>(77).put<std::int16_t>(34).put<std::int64_t>(78);
    frame.letters("ba").byte(1);
    // Coordinates and speeds travel as whole hundredths: the 50 is read as a vy of 0.5.
    for (const int number : {100, 200, -100, 50}) frame.put<std::int16_t>(static_cast<std::int16_t>(number));
    frame.put<float>(90).put<std::int64_t>(66).put<std::int16_t>(3).put<std::int16_t>(41);
    frame.letters("sk").put<float>(0.5f).put<float>(-0.5f).put<std::int64_t>(4400);
    // Two groups follow: key 1 with the two numbers 9 and 27, then key 2 with none. The empty
    // group leaves no entry in the map.
    frame.letters("s}").byte(2).byte(1).byte(2).put<std::int16_t>(9).put<std::int16_t>(27).byte(2).byte(0);
    frame.letters("En").byte(1).put<std::int16_t>(5).byte(1).put<std::int16_t>(10).put<std::int16_t>(20);
    // The byte after the id is the kind, and it decides whether a further number precedes the
    // position: here 41, a skill.
    frame.letters("En")
        .byte(1)
        .put<std::int16_t>(6)
        .byte(5)
        .put<std::int16_t>(41)
        .put<std::int16_t>(10)
        .put<std::int16_t>(0);
    // For this kind the further number is a count, 3.
    frame.letters("En")
        .byte(1)
        .put<std::int16_t>(7)
        .byte(6)
        .put<std::int16_t>(3)
        .put<std::int16_t>(10)
        .put<std::int16_t>(0);
    frame.letters("En").byte(7);  // a kind that has no body
    frame.letters("sp").byte(1).byte(2);
    frame.letters("ci").byte(0).put<std::int16_t>(100).put<std::int16_t>(100).put<float>(1).put<float>(0);
    // The radius is in hundredths too: 3000 is read as 30.
    frame.letters("U#").byte(1).put<std::int16_t>(0).put<std::int16_t>(100).put<std::int16_t>(3000);
    // The byte after the victim's name tells whether a killer follows. The 2 announces none, so
    // eidAtt stays 0; the 1 below is followed by an id and a name.
    frame.byte(0x11).byte(0x12).byte(2).put<std::int64_t>(5).name("Al").byte(2);
    frame.put<std::int64_t>(6).name("Cy").byte(1).put<std::int64_t>(9).name("Bo");
    frame.letters("er").put<std::int64_t>(4321);
    return frame;
}

// An ASSERT needs a function that returns nothing, and it leaves only this function, not the test
// that called it.
void expectEverything(const HerosList& list, bool monsters) {
    EXPECT_EQ(list.timestamp, 5000);
    EXPECT_EQ(list.upTimestamp, 1000);
    EXPECT_EQ(list.enterRoomTime, 4321);
    ASSERT_EQ(list.heros.size(), 1u);
    const SocketHeroData& hero = list.heros.at(9);
    EXPECT_EQ(hero.timestamp, 5000);
    EXPECT_EQ(hero.type, monsters ? 2 : 0);
    EXPECT_EQ(hero.bReliveFlag, monsters);
    // The outer parentheses are needed, as the macro would otherwise take the commas between the
    // braces for its own.
    EXPECT_EQ((std::pair{hero.point.x, hero.point.y}), (std::pair{1.5f, -2.0f}));
    EXPECT_EQ((std::tuple{hero.hp, hero.blueHp, hero.hpMax, hero.exp}), (std::tuple{80.0f, 25.0f, 125.0f, 12.0f}));
    EXPECT_EQ((std::tuple{hero.userId, hero.nickName, hero.level, hero.moving}), (std::tuple{31, "Bo", 4, 1}));
    EXPECT_EQ((std::tuple{hero.eTime, hero.fightNum, hero.topFightNum, hero.skinId}), (std::tuple{4000, 3, 1, 7}));
    ASSERT_EQ(hero.buffs.size(), 2u);
    EXPECT_EQ(hero.buffs[1].time, 78);
    ASSERT_EQ(hero.babys.size(), 1u);
    // The record of a baby does not contain this id; it is taken from the hero it follows.
    EXPECT_EQ(hero.babys[0].topEntityId, 9);
    EXPECT_EQ(hero.babys[0].point.vy, 0.5f);
    EXPECT_EQ(hero.babys[0].skillId, 41);
    EXPECT_EQ(hero.skill->skillTime, 4400);
    EXPECT_EQ(hero.newSkilLDic, (std::map<int, std::vector<int>>{{1, {9, 27}}}));
    ASSERT_EQ(list.objs.size(), 3u);
    EXPECT_EQ(list.objs[1].skillId, 41);
    EXPECT_EQ(list.objs[2].count, 3);
    EXPECT_EQ(list.spikes.at(0).state, 2);
    EXPECT_EQ(list.circularSaws.at(0).mx, 1);
    EXPECT_EQ(list.toxicSmogs.at(0).radius, 30);
    ASSERT_EQ(list.killBroadCasts.size(), 2u);
    EXPECT_EQ(list.killBroadCasts[0].eidAtt, 0);
    EXPECT_EQ(list.killBroadCasts[1].nameAtt, "Bo");
}

TEST(FrameTest, EveryRecordIsReadAsTheModeWritesIt) {
    for (const auto* mode : {&free, &room, &royale}) {
        // The mode decides whether a hero carries the fields about monsters, so writer and reader
        // must be given the same answer.
        const auto frame = read(everything(mode->hasMonsters), *mode);
        ASSERT_TRUE(frame && frame->room);
        expectEverything(*frame->room, mode->hasMonsters);
        EXPECT_FALSE(frame->ranks || frame->timeFlag || frame->last);
    }
}

TEST(FrameTest, RanksFollowTheRecordsOrStandAlone) {
    // The frame is taken by value, so each call extends a copy and leaves the start it was given
    // unchanged.
    const auto row = [](FrameWriter frame, std::initializer_list<int> numbers) {
        frame.letters("sl").byte(1).put<std::int32_t>(-9).byte(2).name("Bo");
        for (const int number : numbers) frame.put<std::int32_t>(number);
        return frame.letters("tm").byte(1);
    };
    struct Case {
        const ModeRules& mode;
        std::initializer_list<int> numbers;
        int score, icon, killed, monsters;
    };
    // The same numbers mean different things by mode: 10 and 20 are score and icon in free, but
    // icon and kills in timed, where the score stays 0. Only room sends all four.
    for (const auto& [mode, numbers, score, icon, killed, monsters] :
         {Case{free, {10, 20}, 10, 20, 0, 0}, Case{timed, {10, 20}, 0, 10, 20, 0},
          Case{room, {10, 20, 30, 40}, 10, 20, 30, 40}})
        for (const FrameWriter& start : {FrameWriter(), FrameWriter().head()}) {
            const auto frame = read(row(start, numbers), mode);
            ASSERT_TRUE(frame && frame->ranks && frame->timeFlag);
            ASSERT_EQ(frame->ranks->size(), 1u);
            const ScoreData& data = frame->ranks->front();
            EXPECT_EQ((std::tuple{data.eid, data.rank, data.name}), (std::tuple{-9, 2, "Bo"}));
            EXPECT_EQ((std::tuple{data.score, data.icon, data.killed, data.killMonsterNum}),
                      (std::tuple{score, icon, killed, monsters}));
            EXPECT_EQ(frame->timeFlag, 1);
        }

    const auto last =
        read(FrameWriter().head().letters("sl").byte(0).letters("tm").byte(2).letters("s`").byte(7).byte(2), royale);
    ASSERT_TRUE(last && last->last);
    // A list of no rows is present but empty, unlike a frame without a list, where ranks is not
    // set at all.
    EXPECT_TRUE(last->ranks->empty());
    EXPECT_EQ((std::pair{last->last->alive, last->last->rank}), (std::pair{7, 2}));

    // Team modes have their own tags for the ranks and the time. Each row ends with two numbers,
    // the second being the kills.
    FrameWriter sides = FrameWriter().head().byte(0x83).byte(0x8C).byte(1);
    sides.put<std::int32_t>(3).name("Al").put<std::int32_t>(12).put<std::int32_t>(5).byte(0x84).byte(0x8D).byte(2);
    const auto team = read(sides, teams);
    ASSERT_TRUE(team && team->ranks && team->timeFlag);
    EXPECT_EQ(team->ranks->front().killed, 5);
    // In a team mode the list of the other modes is not taken for ranks, though the frame itself
    // is read.
    EXPECT_FALSE(read(FrameWriter().head().letters("sl").byte(0), teams)->ranks);
}

TEST(FrameTest, NamesEndAtAZeroOrAfterAHundredBytes) {
    const std::string longest(100, 'n');
    // Returns a copy, which is necessary because the decoded frame is a temporary that ends with
    // this statement. The frame must be readable and contain hero 1.
    const auto hero = [](const FrameWriter& frame) { return read(frame)->room->heros.at(1); };
    FrameWriter open;  // a hero whose name lacks the final zero
    open.head().letters("En").byte(0).put<std::int64_t>(1).put<std::int16_t>(0).put<std::int16_t>(0).put<float>(1);
    // The 9 comes directly after the hundredth byte of the name and is the level. A reader that
    // still waited for a zero would swallow it and shift the rest.
    open.put<float>(0).put<std::int32_t>(1).letters(longest).byte(9).put<std::int32_t>(0).put<std::int16_t>(0).byte(0);
    open.put<std::int64_t>(0).put<std::int16_t>(0).put<std::int16_t>(0).byte(0);
    const std::string shown = longest.substr(0, 20) + "…";  // a name shares its line with other things
    EXPECT_EQ(hero(open).nickName, shown);
    EXPECT_EQ(hero(open).level, 9);
    // All fields after the level were written as zero, so a skin of 0 is read as skin 1.
    EXPECT_EQ(hero(open).skinId, 1);
    // A name must not break its line or change its colour, but may contain the tag of a clan.
    for (const auto& [sent, readable] : {std::pair{"a\xff\xe7\x8e\x8b", "a\uFFFD王"},
                                         {"[ff\u200E0000]red", "(ff0000]red"},
                                         {"a\nb\t\u202Ec", "abc"},
                                         {"[ffffff00]x[[-]-]", "(ffffff00]x[(-]-]"},
                                         {"[VIP]Bo😀", "[VIP]Bo😀"}})
        EXPECT_EQ(hero(FrameWriter().head().hero(1, false, sent)).nickName, readable);

    const auto kill = [](const std::string& name) {
        return read(FrameWriter().head().byte(0x11).byte(0x12).byte(1).put<std::int64_t>(5).name(name).byte(0));
    };
    EXPECT_EQ(kill(longest)->room->killBroadCasts.at(0).nameDeath, shown);
    // One letter beyond the limit makes the whole frame unreadable instead of giving a shortened
    // name.
    EXPECT_FALSE(kill(longest + "n"));
}

TEST(FrameTest, TheDifferenceOfExtremeTimesDoesNotOverflow) {
    using Limits = std::numeric_limits<std::int64_t>;
    const auto frame = read(FrameWriter().head(Limits::min(), Limits::max()));
    // For the raw extremes this subtraction would itself overflow, so the reader has to bring the
    // times closer together while keeping their order.
    EXPECT_GT(frame->room->upTimestamp - frame->room->timestamp, 0);
}

TEST(FrameTest, IncompleteFramesAreRefused) {
    FrameWriter whole = everything(true);
    // The ranks come last and have four numbers, as room expects, so each shorter frame lacks at
    // least their end.
    whole.letters("sl").byte(1).put<std::int32_t>(9).byte(1).name("Bo");
    for (int i = 0; i < 4; ++i) whole.put<std::int32_t>(i);
    ASSERT_TRUE(read(whole, room));
    const auto bytes = whole.bytes();
    int readable = 0;
    // Begins with no bytes at all and stops one short of the whole. Where such a beginning is
    // readable, it must not claim to have ranks.
    for (std::size_t length = 0; length < bytes.size(); ++length)
        if (const auto frame = NetByteClassData::read(bytes.first(length), room)) {
            ++readable;  // cut exactly between two records
            EXPECT_FALSE(frame->ranks) << length;
        }
    // The frame has about fifteen records, so only about as many cuts can fall between two of
    // them; a reader that accepted torn records would far exceed 40.
    EXPECT_LT(readable, 40);

    // The same hero twice in one frame is refused, and so is the same key twice in the groups
    // below.
    EXPECT_FALSE(read(FrameWriter().head().hero(1, false).hero(1, false)));
    EXPECT_FALSE(read(FrameWriter()
                          .head()
                          .hero(1, false)
                          .letters("s}")
                          .byte(2)
                          .byte(1)
                          .byte(1)
                          .put<std::int16_t>(9)
                          .byte(1)
                          .byte(1)
                          .put<std::int16_t>(9)));
    // The end of a match may be told by a frame without a head.
    EXPECT_TRUE(read(FrameWriter().letters("Da").byte(3))->isOver());
    const float nowhere = std::numeric_limits<float>::quiet_NaN();
    const auto aim =
        read(FrameWriter().head().hero(1, false).letters("sk").put<float>(nowhere).put<float>(1).put<std::int64_t>(5));
    // A direction that is not a number becomes 0. NaN is unequal to everything, so it would fail
    // this comparison if it were passed on.
    EXPECT_EQ(aim->room->heros.at(1).skill->moveX, 0);
}

TEST(FrameTest, ReadersSurviveAnyBytes) {
    // The fixed seed repeats the same changes in each run, so a failure can be found again.
    Random random(11);
    const FrameWriter frames[]{everything(false), everything(true)};
    for (int round = 0; round < 30'000; ++round) {
        const auto start = frames[round % 2].bytes();
        std::vector<std::uint8_t> bytes(start.begin(), start.end());
        for (int change = random.whole(1, 8); change > 0; --change) {
            // The upper bound has to be excluded, or the index could lie just behind the last
            // byte. Cutting to at + 1 keeps at least one byte, so the next change still has a
            // place to choose.
            const auto at = static_cast<std::size_t>(random.whole(0, static_cast<int>(bytes.size())));
            if (random.whole(0, 10) == 0)
                bytes.resize(at + 1);
            else
                bytes[at] = static_cast<std::uint8_t>(random.whole(0, 256));
        }
        // The results are ignored, as damaged bytes may happen to be readable; what counts is that
        // each mode's reader returns.
        for (const auto* mode : {&free, &room, &timed, &royale, &teams}) NetByteClassData::read(bytes, *mode);
    }
}

TEST(NetDataCacheTest, HandsOverFramesOnceAndKeepsTheRanks) {
    Game game;
    NetDataCache& cache = *NetDataCache::Instance();
    for (const int time : {1, 2}) {
        auto frame = std::make_shared<HerosList>();
        frame->timestamp = time;
        cache.InsertNetData(frame);
    }
    // Takes the frames out in the order of their arrival, so a second call finds nothing.
    const auto frames = cache.GetNetData();
    ASSERT_EQ(frames.size(), 2u);
    EXPECT_EQ(frames[1]->timestamp, 2);
    EXPECT_TRUE(cache.GetNetData().empty());

    const auto& shown = cache.getRankList();
    EXPECT_TRUE(shown.empty());
    cache.updateRankData({{.eid = 4}, {.eid = 5}});
    EXPECT_EQ(cache.getRankList().size(), 2u);
    cache.clearRankData();
    EXPECT_TRUE(cache.getRankList().empty());

    TempNetData::Instance()->entityId = 2;  // in the team of the first five
    // Ids 2 and 5 belong to the first five and land in the blue list, 6 in the red one.
    cache.update5V5RankData({{.eid = 2}, {.eid = 5}, {.eid = 6}});
    EXPECT_EQ(cache.getRank5V5BlueList().size(), 2u);
    EXPECT_EQ(cache.getRank5V5RedList().at(0).eid, 6);
    // No time has been reported to this cache, which must differ from any reported value.
    EXPECT_EQ(cache.getTimeTriaEnd(), NetDataCache::untold);
}

}  // namespace
