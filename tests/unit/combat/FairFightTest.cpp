#include <functional>
#include <set>

#include "game/arena/map/GrassMapController.h"
#include "game/combat/Notice.h"
#include "game/combat/PlayerMove.h"
#include "game/combat/gear/Circling.h"
#include "game/combat/gear/Stealth.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/LevelManager.h"
#include "game/hero/Referee.h"
#include "game/net/TempNetData.h"
#include "tests/unit/combat/Fights.h"

namespace {

/// A room in which two sides of five fight. The player's hero is number 1; its friends are 2 to 5, its rivals 6 to 10.
struct FairFightTest : Fights {
    enum { friendly = 2, rivalling = 6 };
    TempNetData& told = *TempNetData::Instance();
    PlayerEvent* own = nullptr;

    FairFightTest() {
        MatchPlan::set({.mode = e5V5Limited, .isOnline = true});
        told.herosList = std::make_shared<HerosList>();
        begin();
    }
    void begin() {
        arena.destroyChildren();
        game.step();
        told.clear();
        told.herosList = std::make_shared<HerosList>();
        told.entityId = 1;
        own = &fighter({}, vec2(0), ePlayer);
        own->object().add<PlayerMove>();
    }
    /// Another player's hero, as this device shows it.
    PlayerEvent& other(std::int64_t entity, vec2 place, const std::vector<int>& skills = {}) {
        PlayerEvent& made = fighter(skills, place, eEnemy);
        made.eid = entity;
        return made;
    }
    void aim(const PlayerEvent& one, float heading) { one.look().body().transform().setAngles({0, heading - 90, 0}); }
    static bool wasHit(const PlayerEvent& one) { return one.fall().lastHitAt() >= 0; }
    /// What the player's hero does is in the messages; returns the damage in all that are waiting, by enemy.
    std::map<std::int64_t, float> reported() {
        std::map<std::int64_t, float> hurt;
        for (; told.enemyId != 0; told.clearTold()) hurt[told.enemyId] -= told.enemyHurt;
        return hurt;
    }
    /// What a burning laser of the player's hero does to a rival, while another one may burn it, too.
    float burnt(bool hasCompany) {
        begin();
        PlayerEvent& rival = other(rivalling, {3, 0});
        rival.fall().canHitBack = false;
        own->skills().switchSkillType(Change_LaserCannon, ELearnSkillType::eLevel);
        if (hasCompany) {
            PlayerEvent& ally = other(friendly, {3, -3}, {Change_LaserCannon});
            aim(ally, 0);
            ally.arrows().fire();
            game.step();
        }
        own->arrows().fire();
        wait(0.6f);
        return reported()[rivalling];
    }
    /// The next frame of the server about the player's hero.
    void frame(float health, int level = 1) {
        SocketHeroData hero{.entityId = 1, .hp = health, .hpMax = own->health().getMaxHP(), .level = level};
        own->object().get<PlayerMove>()->onPlayerUpdate(hero);
    }
    void growGrass(vec2 from, vec2 to) {
        Object& map = arena.addChild("map");
        Object& grass = map.addChild("grass");
        for (const char* name : {"grass1", "grass2", "halfgrass1", "halfgrass2"}) grass.addChild(name);
        for (float x = from.x; x <= to.x; ++x)
            for (float z = from.y; z <= to.y; ++z)
                grass.at("grass1").addChild("tile").transform().setPosition({x, 0.5f, z});
        GrassMapController::Instance()->Init(map);
    }
};

TEST_F(FairFightTest, EverybodyGetsWhatTheCardsPromise) {
    struct Case {
        const char* what;
        std::function<float()> happens;
        float expected;
    };
    const Case cases[]{
        // Friends
        {"a friend's arrow does not shove the player",
         [&] {
             other(friendly, {-3, 0}).arrows().fire();
             wait(0.4f);
             return wasHit(*own) + own->transform().position().x;
         },
         0},
        {"a rival's arrow is felt",
         [&] {
             other(rivalling, {-3, 0}).arrows().fire();
             wait(0.4f);
             return wasHit(*own);
         },
         1},
        {"a friend is hit by a rival, as one sees",
         [&] {
             const PlayerEvent& ally = other(friendly, {0, 4});
             other(rivalling, {-3, 4}).arrows().fire();
             wait(0.4f);
             return wasHit(ally);
         },
         1},
        {"a friend's shield lets the player's arrow pass",
         [&] {
             other(rivalling, {4, 0});
             PlayerEvent& ally = other(friendly, {2, 1}, {Get_Shield});
             ally.gear<Shields>().getShield();
             ally.object().at("rotateDun").children()[0]->transform().setWorldPosition({2, PlayerEvent::playerY, 0});
             ally.gear<Shields>().setEnabled(false);
             own->arrows().fire();
             wait(0.4f);
             return static_cast<float>(reported().count(rivalling));
         },
         1},
        {"a rival's shield does not",
         [&] {
             other(rivalling, {4, 0});
             PlayerEvent& foe = other(rivalling + 1, {2, 2}, {Get_Shield});
             foe.gear<Shields>().getShield();
             foe.object().at("rotateDun").children()[0]->transform().setWorldPosition({2, PlayerEvent::playerY, 0});
             foe.gear<Shields>().setEnabled(false);
             own->arrows().fire();
             wait(0.4f);
             return static_cast<float>(reported().size());
         },
         0},
        {"the caltrops of a fallen friend spare the player",
         [&] {
             PlayerEvent& ally = other(friendly, {3, 0}, {Special_Nail});
             ally.transform().setPosition({5, PlayerEvent::playerY, 0});
             game.step();
             ally.object().destroy();
             own->transform().setPosition({5, PlayerEvent::playerY, 0});
             wait(0.3f);
             return told.myHurt;
         },
         0},

        // Several at once
        {"a laser through three rivals hurts each of them",
         [&] {
             for (int i = 0; i < 3; ++i) other(rivalling + i, {2 + static_cast<float>(i), 0});
             own->skills().switchSkillType(Change_LaserCannon, ELearnSkillType::eLevel);
             own->arrows().fire();
             wait(0.1f);
             return static_cast<float>(reported().size());
         },
         3},
        {"two gems eaten in a step are both told",
         [&] {
             told.eat(3, 1);
             told.eat(4, 1);
             int sum = 0;
             for (; told.eatObjId != -1; told.clearTold()) sum += told.eatObjId;
             return static_cast<float>(sum);
         },
         7},
        {"a friend's laser takes nothing from the player's", [&] { return burnt(true) / burnt(false); }, 1},

        // The way back
        {"the chosen Sickle replaces the skin's Dumbbell",
         [&] {
             own->skills().checkNewSkill({{1, {Change_Sickle}}, {2, {Change_Dumbbell}}});
             return static_cast<float>(own->arrows().weapon().type);
         },
         Change_Sickle},
        {"back at a lower level, it is smaller and faster",
         [&] {
             frame(100, 9);
             const float slow = own->now.moveSpeed;
             frame(100, 1);
             return own->look().playerCurrentScale() + (own->now.moveSpeed > slow);
         },
         2},

        // Seen by everybody
        {"an archer who hides is seen as it shoots",
         [&] {
             PlayerEvent& archer = other(rivalling, {4, 4}, {Special_StaticStealth});
             wait(0.6f);
             const bool hid = Stealth::isHidden(archer);
             archer.arrows().onNetAttack();
             wait(0.1f);
             return hid && !Stealth::isHidden(archer);
         },
         1},
        {"a trap catches who saw it, and nobody who came later",
         [&] {
             PlayerEvent& early = other(rivalling, {8, 8});
             own->skills().switchSkillType(Change_Trap, ELearnSkillType::eLevel);
             own->arrows().createArrows(true);
             const vec3 trap = shots().at(0)->transform().worldPosition();
             PlayerEvent& late = other(rivalling + 1, {8, 4});
             late.transform().setPosition(trap);
             wait(0.1f);
             late.transform().setPosition({8, PlayerEvent::playerY, 4});
             const std::size_t before = reported().size();
             early.transform().setPosition(trap);
             wait(0.1f);
             return static_cast<float>(before) * 100 + static_cast<float>(reported().size());
         },
         1},
        {"a loss without a hit is shown",
         [&] {
             frame(own->health().getHP());
             frame(own->health().getHP() - 30);
             wait(0.2f);
             return wasHit(*own);
         },
         1},
        {"and so is a fall",
         [&] {
             frame(0);
             return wasHit(*own);
         },
         1},

        // Paths
        {"a bouncing bomb still lands at a wall",
         [&] {
             wall({3, 0}, {1, 8});
             for (const int skill : {+Special_ReboundWall, +Change_BombCross})
                 own->skills().switchSkillType(skill, ELearnSkillType::eLevel);
             own->arrows().fire();
             float farthest = 0;
             for (; !shots().empty(); game.step())
                 farthest = std::max(farthest, shots()[0]->transform().worldPosition().x);
             return farthest > 3.5f;
         },
         0},
        {"a boomerang comes back on every path",
         [&] {
             float missed = 0;
             for (const int path : {59, 60, 61, 62, 63, 64}) {
                 begin();
                 for (const int skill : {+Change_Boomerang, path})
                     own->skills().switchSkillType(skill, ELearnSkillType::eLevel);
                 own->arrows().fire();
                 vec3 last{0};
                 for (; !shots().empty(); game.step()) last = shots()[0]->transform().worldPosition();
                 missed += glm::length(vec2(last.x, last.z)) > 2.3f;
             }
             return missed;
         },
         0},

        // Hidden is hidden
        {"nobody goes for a rival in the grass, nor for one who hides",
         [&] {
             growGrass({3, -2}, {7, 2});
             const PlayerEvent &inGrass = other(rivalling, {5, 0}), &open = other(rivalling + 1, {0, 4}),
                               &hider = other(rivalling + 2, {0, -4}, {Special_StaticStealth});
             wait(0.1f);
             const float found = 100 * notices(*own, inGrass) + 10 * notices(*own, hider) + notices(*own, open);
             GrassMapController::Instance()->Clear();
             return found;
         },
         1},
        {"a homing arrow flies past the grass",
         [&] {
             growGrass({3, 1}, {7, 3});
             const PlayerEvent& inGrass = other(rivalling, {5, 1.6f});
             own->skills().switchSkillType(Change_Track, ELearnSkillType::eLevel);
             own->arrows().fire();
             wait(0.4f);
             GrassMapController::Instance()->Clear();
             return wasHit(inGrass);
         },
         0},

        {"Charged Volley takes no shots away",
         [&] {
             for (const int skill : {+Arrow_Continue, +Arrow_Continue1, +Arrow_Continue2, +Special_Continue3})
                 own->skills().switchSkillType(skill, ELearnSkillType::eLevel);
             return static_cast<float>(own->arrows().continueCount);
         },
         4},
    };
    for (const Case& it : cases) {
        begin();
        EXPECT_FLOAT_EQ(it.happens(), it.expected) << it.what;
    }
}

TEST_F(FairFightTest, NoOfferHasTwoCardsThatReadTheSame) {
    constexpr int offers = 300;
    for (const EArenaType place : {eLow, eHeigh, eHot, eDark}) {
        MatchPlan::set({.arena = place, .isOnline = true});
        SkillManager::Instance()->updateWeightCSV();
        SkillPool pool;
        pool.initCurrentList();
        for (int i = 0; i < offers; ++i) {
            pool.random9();
            std::set<int> cards;
            for (const int slot : {2, 5, 8})
                cards.insert(SkillManager::Instance()->m_SkillList.at(pool.random(slot)).ContentID);
            EXPECT_EQ(cards.size(), 3u) << pool.random(2) << ", " << pool.random(5) << ", " << pool.random(8);
        }
    }
}

}  // namespace
