/*
 * Plays matches against computer-controlled heroes in a simulated arena and checks their number,
 * strength, names, skills and behaviour. The fixture prepares the scene object, the names and the
 * stored setting; a test then places the player's hero with own() and either lets AIManager fill
 * m_AIList through reset() or puts an AIController on a single fighter. AIManager, GameValues and
 * MatchPlan are shared state, so a test has to set what it depends on before it resets or starts
 * the bots. Things happen as game.step() or wait() moves time on.
 */
#include "game/combat/AIController.h"
#include "game/combat/AIManager.h"
#include "game/core/NativeDataManager.h"
#include "game/core/mode/MatchPlan.h"
#include "game/data/UserDataManager.h"
#include "game/hero/legs/Legs.h"
#include "game/net/online/Identity.h"
#include "tests/unit/combat/Fights.h"

struct BotTest : Fights {
    AIManager& bots = *AIManager::Instance();

    BotTest() {
        GameValues::Instance()->AIObjects = game.world().addObject("Rivals");
        // Twelve names for eight bots leave a choice. "Ida" is among them and is also the player's
        // name in NoneHasTheNameOrTheLooksOfThePlayer, so a bot could take it there if nothing
        // prevented it.
        GameValues::Instance()->takeNames(
            {"Ada", "Bo", "Cy", "Di", "Ed", "Flo", "Gus", "Hal", "Ida", "Jo", "Kim", "Lu"});
        store.setInt("KEY_AI_ABTEST", 1);
    }
    // A further call points GameValues at the new hero but does not remove the earlier one; a test
    // that loops has to clear the arena itself.
    PlayerEvent& own(vec2 place = vec2(0)) {
        PlayerEvent& made = fighter({}, place, ePlayer);
        GameValues::Instance()->player = made.object();
        return made;
    }
    std::array<int, 3> tiers() const {
        std::array<int, 3> count{};
        // The type serves as the index. at() throws for a type outside 0 to 2, so an unexpected
        // one fails the test instead of writing past the array.
        for (const Ref<Object>& bot : bots.m_AIList) ++count.at(bot->get<AIController>()->aiType);
        return count;
    }
    /// One bot of that strength beside a player's hero of that level.
    const PlayerEvent& grown(EAIType type, int level) {
        // The player comes first, with its level set, because the level that setLevel() gives the
        // bot depends on it.
        own({18, 18}).skills().level = level;
        PlayerEvent& bot = fighter();
        bot.object().add<AIController>().setLevel(type);
        game.step();
        return bot;
    }
};

TEST_F(BotTest, ThereAreEightAndAFallenOneIsReplacedByAnEqual) {
    own();
    // The mix may differ from one reset to the next, hence the rounds. With one or two strong and
    // two or three middle ones among 8, between 3 and 5 weak ones are left.
    for (int round = 0; round < 20; ++round) {
        bots.reset();
        const auto [weak, middle, strong] = tiers();
        EXPECT_EQ(weak + middle + strong, 8);
        EXPECT_TRUE(strong == 1 || strong == 2) << strong;
        EXPECT_TRUE(middle == 2 || middle == 3) << middle;
        const auto before = tiers();
        const Ref<Object> fallen = bots.m_AIList.front();
        bots.destoryAI(*fallen);
        // The Ref was copied out of the list, so it does not change when the list does: it tests
        // false because its object is gone by the time destoryAI() returns.
        EXPECT_FALSE(fallen);
        // No step has run since, so the substitute must already be in the list, with the same type
        // as the fallen one.
        EXPECT_EQ(tiers(), before);
    }
    PlayerEvent& stranger = fighter();
    bots.destoryAI(stranger.object());
    EXPECT_EQ(bots.m_AIList.size(), 8u) << "nobody comes for a hero who was no bot";
}

TEST_F(BotTest, NoneHasTheNameOrTheLooksOfThePlayer) {
    own();
    Identity::now().nickName = "Ida";
    for (int match = 0; match < 20; ++match) {
        bots.reset();
        for (const Ref<Object>& bot : bots.m_AIList) {
            EXPECT_NE(bot->name(), "Ida");
            EXPECT_NE(bot->get<PlayerEvent>()->skinId, profile().getSkinId());
        }
    }
}

TEST_F(BotTest, TheBoardIsRightWhileBotsStillSleep) {
    own();
    bots.onStart();
    GameValues::Instance()->AIObjects->hide();  // as the whole arena is, while a match is made ready
    bots.reset();
    bots.StopAI();
    const auto scores = [this] {
        std::vector<int> all;
        for (const Ref<Object>& bot : bots.m_AIList) all.push_back(bot->get<SkillController>()->totalCount);
        return all;
    };
    // Nothing has stepped since reset(), so these scores have to come from setting the bots up,
    // not from an update of theirs.
    const auto asleep = scores();
    EXPECT_GE(std::ranges::max(asleep), 500);
    GameValues::Instance()->AIObjects->show();
    bots.StartAI();
    game.step();
    // The scores are compared in list order. Waking up must neither add to them nor draw them
    // anew.
    EXPECT_EQ(scores(), asleep);
}

TEST_F(BotTest, ItsLevelFollowsThePlayerAndItsSkillsFollowItsLevel) {
    // The bounds least and most are inclusive, and group goes into KEY_AI_ABTEST. Case{eLow, 1,
    // Middle, 8, 4, 6} says that in eLow a middle bot beside a player of level 8 gets a level from
    // 4 to 6.
    struct Case {
        EArenaType arena;
        int group;
        EAIType type;
        int player, least, most;
    };
    for (const Case& one :
         {Case{eLow, 1, Common, 7, 1, 1}, Case{eLow, 1, Heigh, 1, 5, 6}, Case{eLow, 1, Middle, 8, 4, 6},
          Case{eLow, 1, Heigh, 25, 20, 24}, Case{eLow, 2, Heigh, 25, 24, 25}, Case{eHeigh, 1, Common, 25, 12, 20},
          Case{eHeigh, 1, Heigh, 18, 20, 25}, Case{eHeigh, 1, Heigh, 25, 25, 25}}) {
        MatchPlan::set({.arena = one.arena});
        store.setInt("KEY_AI_ABTEST", one.group);
        // The arena and the group are set before the weights are updated and the bots started, so
        // that both work with the values of this case.
        SkillManager::Instance()->updateWeightCSV();
        bots.onStart();
        const PlayerEvent& bot = grown(one.type, one.player);
        EXPECT_GE(bot.skills().level, one.least) << one.arena << one.type << one.player;
        EXPECT_LE(bot.skills().level, one.most) << one.arena << one.type << one.player;
        // A skill for which isReSpin() holds uses up a level without showing in m_learnSkillList.
        // A bot of level 6 with one of them has 5 learned skills, and 5 + 1 gives the level again.
        const auto spent = std::ranges::count_if(bot.skills().m_currentSkillList,
                                                 [](const auto& skill) { return isReSpin(skill.first); });
        EXPECT_EQ(std::ssize(bot.skills().m_learnSkillList) + spent, bot.skills().level);
        EXPECT_EQ(bot.skills().totalCount % 10, 0);
        const auto strong = std::ranges::count_if(bot.skills().m_learnSkillList, [](int skill) {
            constexpr std::array ofTheStrong{13, 14, 17, 26, 37, 99, 122, 130, 602};
            return std::ranges::count(ofTheStrong, skill) > 0;
        });
        // The limit does not apply in eLow. Elsewhere a bot may have two of the listed skills, or
        // three at level 25.
        EXPECT_TRUE(one.arena == eLow || strong <= (bot.skills().level == 25 ? 3 : 2)) << bot.skills().level;
        arena.destroyChildren();
    }
}

TEST_F(BotTest, ItShootsAtANearbyHeroAndStaysInTheArena) {
    PlayerEvent& player = own({19, 19});
    // With this much health the hero outlasts thirty seconds of fire, and the loss can be read at
    // the end.
    player.health().setMaxHP(10000);
    player.health().setHP(10000);
    PlayerEvent& bot = fighter({}, {16, 17});
    bot.object().add<AIController>();
    float farthest = 0;
    for (int second = 0; second < 30; ++second) {
        wait(1);
        const vec3 place = bot.transform().position();
        farthest = std::max({farthest, std::abs(place.x), std::abs(place.z)});
        // In seconds 0, 5, 10 and so on the bot is put back near the player. This follows the
        // measuring, so it cannot hide how far the bot had strayed.
        if (second % 5 == 0) bot.transform().setPosition({16, PlayerEvent::playerY, 17});
    }
    EXPECT_GT(lost(player), 0);
    EXPECT_LE(farthest, 20);

    player.object().destroy();
    wait(0.1f);
    EXPECT_FALSE(bot.legs().isMoving()) << "it waits for another hero";
}

TEST_F(BotTest, ItMissesANewcomerButNeverTurnsItsBackOnThem) {
    PlayerEvent& player = own({0, 0});
    PlayerEvent& bot = fighter({}, {1.5f, 0});
    bot.object().add<AIController>();
    const float health = player.health().getHP();
    wait(1);
    for (int step = 0; step < 5 * Game::stepsPerSecond; ++step) {
        // Putting the bot back before every step keeps the player exactly to its left, so the
        // right heading stays that of {-1, 0, 0} however the bot walks.
        bot.transform().setPosition({1.5f, PlayerEvent::playerY, 0});
        game.step();
        // std::remainder brings the difference into -180 to 180, so headings of 350 and 10 count
        // as 20 apart and not 340.
        ASSERT_LT(std::abs(std::remainder(bot.attack().heading() - headingOf({-1, 0, 0}), 360.0f)), 90);
    }
    EXPECT_EQ(player.health().getHP(), health);
}

TEST_F(BotTest, AWeakOneComesFromTheOtherEndOfTheArena) {
    const PlayerEvent& player = own({-15, -15});
    const PlayerEvent& bot = fighter({}, {15, 15});
    bot.object().add<AIController>();
    // They start about 42 apart, 30 along each axis, and must come within 16 in this time.
    wait(60);
    EXPECT_LT(glm::distance(bot.transform().position(), player.transform().position()), 16);
}

TEST_F(BotTest, NeitherABotNorItsPetSeesAHiddenHero) {
    PlayerEvent& player = own();
    player.skills().switchSkillType(Special_StaticStealth, ELearnSkillType::eLevel);
    player.health().setMaxHP(10000);
    player.health().setHP(10000);
    PlayerEvent& bot = fighter({Pet_TrackBaby}, {3, 0});
    bot.object().add<AIController>();
    wait(5);
    EXPECT_EQ(lost(player), 0);
    // Until here the hero has done nothing and must be unharmed; its own action ends the hiding,
    // and from then on it must lose health.
    player.attack().press({0, 1});
    for (int second = 0; second < 20; ++second) {
        bot.transform().setPosition({3, PlayerEvent::playerY, 0});
        wait(1);
    }
    EXPECT_GT(lost(player), 0);
}

TEST_F(BotTest, BotsStandStillUntilTheyAreStarted) {
    own();
    bots.reset();
    bots.StopAI();
    wait(1);
    const auto areRunning = [this] {
        return std::ranges::any_of(bots.m_AIList, [](const Ref<Object>& bot) { return bot->get<Legs>()->isMoving(); });
    };
    EXPECT_FALSE(areRunning());
    bots.StartAI();
    wait(1);
    EXPECT_TRUE(areRunning());
    bots.StopAI();
    EXPECT_FALSE(areRunning());
    // The substitute is created while the bots are stopped, so it has to take over that state and
    // not start running by itself.
    bots.destoryAI(*bots.m_AIList[0]);
    wait(1);
    EXPECT_FALSE(areRunning()) << "nor does who takes the place of a fallen one";
}
