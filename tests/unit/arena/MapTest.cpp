/*
 * Checks the ground of a match: reading map files, placing obstacles, handing out free cells,
 * growing food, and the grass, dark rooms and tall things that hide heroes. The fixture supplies a
 * bare scene with the parents and templates that the managers look up through GameValues. Most
 * tests load a map by its id, then compare what the managers or Space answer with the cells as
 * drawn, where 0 is free ground. TileMapManager keeps track of the cells in use, so a map has to
 * be read before places are drawn from it.
 */
#include <gtest/gtest.h>

#include <deque>
#include <set>

#include "engine/object/World.h"
#include "engine/space/Space.h"
#include "game/arena/FoodsManager.h"
#include "game/arena/map/GrassMapController.h"
#include "game/arena/map/MapRandomer.h"
#include "game/arena/map/TallThing.h"
#include "game/arena/map/Terrain.h"
#include "game/arena/map/TileMapManager.h"
#include "game/core/GameValues.h"
#include "game/core/mode/MatchPlan.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/Pricks.h"
#include "game/hero/skills/SkillPool.h"
#include "game/match/online/Hazards.h"

namespace {

TEST(TileMapTest, ReadsTheCellsOfAMapEditorFile) {
    // The second row yields only 3 and 0, its missing third cell stays 0, and the 9s of the second
    // layer are not read.
    const auto map = TileMap::parse(
        "<map width='3' height='2' tilewidth='100' tileheight='100'><tileset/><layer><data encoding='csv'>\n"
        "0, 1,2,\n"
        "3,0,4\n"
        "  </data></layer><layer><data>\n9,9,9,\n</data></layer></map>");
    ASSERT_TRUE(map);
    EXPECT_EQ(map->cells, (std::vector{0, 1, 2, 3, 0, 0})) << "what follows the last comma of a row is no cell";

    // Each text fails for a reason of its own: nothing at all, no attributes, a width that is no
    // number, a negative height, and a cell that is no number.
    for (const char* broken :
         {"", "<map/>", "<map width='a' height='2' tilewidth='1' tileheight='1'/>",
          "<map width='1' height='-2' tilewidth='1' tileheight='1'/>",
          "<map width='1' height='1' tilewidth='1' tileheight='1'><layer><data>\nx,\n</data></layer></map>"})
        EXPECT_FALSE(TileMap::parse(broken)) << broken;
}

/// An arena map in a scene that contains only the objects that the map needs as parents.
class ArenaTest : public testing::Test {
protected:
    ArenaTest() {
        GameValues& scene = *GameValues::Instance();
        scene.ObstacleObjects = game_.world().addObject("Obstacles");
        scene.ExpObjects = game_.world().addObject("Exp");
        scene.HPObjects = game_.world().addObject("HP");
        scene.ExpObj = "prefab/Foods/Exp"_template;
        scene.HPObj = "prefab/Foods/HP"_template;
    }
    void steps(int count) {
        while (count-- > 0) game_.step();
    }

    Game game_;
    TileMapManager& cells_ = *TileMapManager::Instance();
    FoodsManager& foods_ = *FoodsManager::Instance();
};

/// How many cells a hero of the largest size, who covers two by two of them, can reach.
std::size_t cellsInReach(const TileMap& map) {
    // holds() comes first, so that at() is asked only about cells inside the map.
    const auto isFree = [&map](ivec2 cell) { return map.holds(cell) && map.at(cell) == 0; };
    const auto hasRoom = [&](ivec2 at) {
        return isFree(at) && isFree(at + ivec2(1, 0)) && isFree(at + ivec2(0, 1)) && isFree(at + 1);
    };
    // A position in seen is the first cell of a two by two square; covered collects the four cells
    // under it. The result counts covered, because neighbouring squares overlap.
    std::set<std::pair<int, int>> seen, covered;
    std::deque<ivec2> todo;
    // The search starts at the first square with room in the row a quarter of the way down, row 10
    // of 40. That row must have one, or the loop finds no start.
    for (int i = 0; todo.empty(); ++i)
        if (hasRoom(ivec2(i, map.height / 4))) todo.emplace_back(i, map.height / 4);
    while (!todo.empty()) {
        const ivec2 at = todo.front();
        todo.pop_front();
        // Neighbours are queued without a check, so squares that are blocked, outside the map or
        // already visited are dropped here. That is also what brings the search to an end.
        if (!hasRoom(at) || !seen.emplace(at.x, at.y).second) continue;
        for (const ivec2 cell : {at, at + ivec2(1, 0), at + ivec2(0, 1), at + 1}) covered.emplace(cell.x, cell.y);
        for (const ivec2 way : {ivec2(1, 0), ivec2(-1, 0), ivec2(0, 1), ivec2(0, -1)}) todo.push_back(at + way);
    }
    return covered.size();
}

TEST_F(ArenaTest, TheLargestHeroReachesEveryFreeCellAndObstaclesMatchTheMap) {
    for (int id = 1; id <= 18; ++id) {
        SCOPED_TRACE(id);
        const TileMap* map = cells_.drawn(id);
        ASSERT_TRUE(map);
        EXPECT_EQ(ivec2(map->width, map->height), ivec2(40));
        EXPECT_EQ(map->tilewidth, 100);
        const auto free = static_cast<std::size_t>(std::ranges::count(map->cells, 0));
        // Food alone needs 170 cells, 140 for Exp and 30 for HP, because each piece lies on a cell
        // of its own.
        EXPECT_GE(free, 170u);
        // Equal counts mean that no free cell lies in a gap or a pocket too narrow for the largest
        // hero.
        EXPECT_EQ(cellsInReach(*map), free);

        MapRandomer::Instance()->loadScene(id);
        steps(2);
        Space& space = game_.part<Space>();
        for (int i = 0; i < 1600; ++i) {
            // Cells are stored row by row: index 85 is column 5 of row 2.
            const ivec2 cell(i % 40, i / 40);
            const vec2 at = cells_.readTileMap(id) ? cells_.placeOf(cell) : vec2(0);
            // The small radius keeps the question within one cell, so an obstacle next door does
            // not count.
            EXPECT_EQ(space.isBlocked({at.x, 1, at.y}, 0.1f), map->at(cell) != 0) << cell.x << ":" << cell.y;
        }
    }
}

TEST_F(ArenaTest, NoObstacleStandsWhereTheServerPlacesPlayers) {
    for (int id = 19; id <= 23; ++id) {
        SCOPED_TRACE(id);
        const TileMap* map = cells_.drawn(id);
        ASSERT_TRUE(map);
        MapRandomer::Instance()->loadScene(id);
        steps(2);
        Space& space = game_.part<Space>();
        // Here the place is worked out by hand instead of with placeOf(): the map is centred on
        // the origin, and rows run towards negative z. On a map of 40 by 40, cell (0, 0) would be
        // at x -19.5 and z 19.5.
        const vec2 half = vec2(map->width, map->height) * 0.5f;
        for (int i = 0; i < map->width * map->height; ++i) {
            const ivec2 cell(i % map->width, i / map->width);
            const vec2 at = vec2(cell) + 0.5f - half;
            const bool isFree = map->at(cell) == 0;
            EXPECT_EQ(space.isBlocked({at.x, 1, -at.y}, 0.1f), !isFree) << at.x << " " << -at.y;
        }
    }
}

TEST_F(ArenaTest, SpikesAreSeenWhileTheyHurt) {
    constexpr int in = 1, out = 2;  // as the server says it
    MapRandomer::Instance()->loadScene(19);
    const Object& spikes = *MapRandomer::Instance()->part("spikes1");
    // Out comes twice, so that the way back out is tested as well as the way in.
    for (const auto& [state, size] : {std::pair(out, 1.0f), {in, 0.0f}, {out, 1.0f}}) {
        // No game step runs in between: the spikes have to get to their size through the five
        // repeated messages alone.
        for (int frame = 0; frame < 5; ++frame) Hazards::Instance()->onUpdateSpikes({{.idx = 1, .state = state}});
        EXPECT_NEAR(spikes.at("map").transform().scale().x, size, 0.01f);
        EXPECT_EQ(spikes.get<Pricks>()->isOut, state == out);
    }
}

TEST_F(ArenaTest, TheLowArenaHasTwoMapsAndTheOthersNine) {
    const auto drawn = [](EArenaType arena) {
        MatchPlan::set({.arena = arena});
        std::set<int> maps;
        // If nine maps are equally likely, the chance that 200 draws miss one of them is less than
        // one in a billion.
        for (int i = 0; i < 200; ++i) {
            EXPECT_TRUE(MapRandomer::Instance()->randomMapId());
            maps.insert(MapRandomer::Instance()->getCurrentMapId());
        }
        return maps;
    };
    EXPECT_EQ(drawn(eLow), (std::set{1, 2}));
    EXPECT_EQ(drawn(eHot), (std::set{1, 2, 3, 4, 5, 6, 7, 8, 9}));
}

TEST_F(ArenaTest, OnlyAMapWithWaterOffersToWalkOverIt) {
    // With a single skill in the table, the pool can only offer that one or none.
    SkillTables::shared().m_skillWeight = {{1, {Special_ThroughBlankG}}};
    for (const int id : {1, 5, 8, 22, 28}) {
        MapRandomer::Instance()->loadScene(id);
        // A fresh pool is filled after the map has loaded, because its list depends on the water
        // in that map.
        SkillPool pool;
        pool.initCurrentList();
        const bool hasWater = std::ranges::count(cells_.drawn(id)->cells, TileSet::pond) > 0;
        EXPECT_EQ(pool.getMonsterV1(), hasWater ? Special_ThroughBlankG : SkillPool::none) << id;
    }
}

TEST_F(ArenaTest, EachCellIsTakenOnceAndFreeAgainInTheNextMatch) {
    ASSERT_TRUE(cells_.readTileMap(1));
    const auto free = std::ranges::count(cells_.drawn(1)->cells, 0);
    std::set<std::pair<int, int>> taken;
    // Draws exactly as many places as there are free cells. Every draw must succeed, and the set
    // afterwards proves that no cell came twice.
    for (int i = 0; i < free; ++i) {
        const auto place = cells_.randomXY();
        ASSERT_TRUE(place);
        EXPECT_EQ(cells_.drawn(1)->at(place->cell), 0);
        // Drawing a place already marks its cell as taken; the caller does not have to.
        EXPECT_FALSE(cells_.isFree(place->at.x, place->at.y));
        taken.emplace(place->cell.x, place->cell.y);
    }
    EXPECT_EQ(taken.size(), static_cast<std::size_t>(free));
    EXPECT_FALSE(cells_.randomXY());
    cells_.removeXY(-30, 4);  // outside the map
    EXPECT_FALSE(cells_.randomXY());
    // This is the centre of cell (0, 0). As the only cell given back, it must be the next one
    // drawn.
    cells_.removeXY(-19.5f, 19.5f);
    EXPECT_EQ(cells_.randomXY()->cell, ivec2(0));
    // Reading the map again forgets all taken cells, though it is the same map.
    ASSERT_TRUE(cells_.readTileMap(1));
    EXPECT_TRUE(cells_.randomXY());
}

TEST_F(ArenaTest, EatenFoodGrowsBackElsewhereAtOnce) {
    ASSERT_TRUE(cells_.readTileMap(1));
    foods_.initFoods();
    const Ref<Object> exps = GameValues::Instance()->ExpObjects, hps = GameValues::Instance()->HPObjects;
    // Two pieces on the same spot would merge in the set, so a size of 170 shows that all of them
    // lie apart.
    const auto places = [&] {
        std::set<std::pair<float, float>> all;
        for (const Ref<Object>& parent : {exps, hps})
            for (const Object* piece : parent->children())
                all.emplace(piece->transform().position().x, piece->transform().position().z);
        return all;
    };
    EXPECT_EQ(exps->children().size(), 140u);
    EXPECT_EQ(hps->children().size(), 30u);
    EXPECT_EQ(places().size(), 170u);
    for (int i = 0; i < 2000; ++i) {
        // The index stays valid because a new piece replaces the eaten one within the same call.
        foods_.removeFood(*exps->children()[static_cast<std::size_t>(i % 140)]->get<FoodsController>());
        EXPECT_EQ(places().size(), 170u);
    }
    // The map has 1600 cells, so 2000 meals would have used them up if eaten food kept its cell.
    EXPECT_TRUE(cells_.randomXY()) << "where it was eaten, the ground is free again";

    Object* left = foods_.createExp(5.5f, {0.5f, 0.5f, 0.5f}, true);
    EXPECT_EQ(left->get<FoodsController>()->value, 5.5f);
    foods_.removeFood(*left->get<FoodsController>());
    EXPECT_EQ(exps->children().size(), 140u) << "what a hero left does not grow again";

    foods_.reset();
    EXPECT_TRUE(exps->children().empty());
}

TEST_F(ArenaTest, ANewHeroStandsOnFreeGroundAndNotBesideThePlayers) {
    ASSERT_TRUE(cells_.readTileMap(1));
    Object& own = game_.world().addObject("own");
    GameValues::Instance()->player = own;
    for (int i = 0; i < 500; ++i) {
        const vec3 place = MapRandomer::Instance()->randomPosition();
        EXPECT_TRUE(cells_.isFree(place.x, place.z)) << place.x << " " << place.z;
        // The player's hero has not been moved from the origin, so the length of the place is the
        // distance to it.
        EXPECT_GT(glm::length(place), 4.9f);
    }
}

TEST_F(ArenaTest, GrassAndTheDarkRoomComeAndGoWithTheirMap) {
    Object& map = game_.world().addObject("map");
    Object& group = map.addChild("grass").addChild("plain");
    // Two tiles share a place on purpose; they count once, hence two tiles below.
    for (const vec2 at : {vec2(2, 0), vec2(3, -2), vec2(3, -2)})
        group.addChild("tile").transform().setPosition({at.x, 0, at.y});
    Object& room = map.addChild("roofBox");
    room.transform().setPosition({10, 1, 4});
    room.transform().setScale({6, 2, 1});

    GrassMapController& grass = *GrassMapController::Instance();
    EXPECT_FALSE(grass.IsInGrass(2, 0));
    grass.Init(map);
    EXPECT_EQ(grass.tiles().size(), 2u);
    // A tile covers half a unit to each side of its centre: (2.4, -0.4) belongs to the tile at (2,
    // 0), while (2.6, 0.4) would need one at (3, 0).
    EXPECT_TRUE(grass.IsInGrass(2.4f, -0.4f));
    EXPECT_TRUE(grass.IsInGrass(2.6f, -2.4f));
    EXPECT_FALSE(grass.IsInGrass(2.6f, 0.4f));
    // The edge belongs to the room: x 7 is 10 - 6 / 2 and z 5 is 4 + 2 / 2.
    EXPECT_TRUE(grass.IsInBlackRoom(7, 5));
    EXPECT_FALSE(grass.IsInBlackRoom(7, 5.1f));
    // A map without grass or a roof replaces the old one completely, so nothing of it may linger.
    grass.Init(game_.world().addObject("meadow"));
    EXPECT_FALSE(grass.IsInGrass(2.4f, -0.4f));
    EXPECT_FALSE(grass.IsInBlackRoom(8, 4));
}

TEST_F(ArenaTest, ATallThingTurnsTransparentForAVisibleHeroBehindIt) {
    const Object& tree = game_.world().add<TallThing>("tree").object();
    Transform& hero = game_.world().add<InSight>("hero").transform();
    const auto alphaWith = [&](vec3 place, float seen) {
        hero.setPosition(place);
        hero.setAlpha(seen);
        // Half a second, enough for the fading in either direction. The last case below starts
        // from a transparent tree and must get back to exactly 1.
        for (int i = 0; i < 30; ++i) game_.step();
        return tree.transform().alpha();
    };
    EXPECT_EQ(alphaWith({0, 0, -1}, 1), 1) << "in front of it";
    EXPECT_LT(alphaWith({0.3f, 0, 1}, 1), 0.5f);
    // The hero stands in the same place as before but is invisible itself, so a tree that turned
    // transparent would betray it.
    EXPECT_EQ(alphaWith({0.3f, 0, 1}, 0), 1) << "nobody is given away";
}

}  // namespace
