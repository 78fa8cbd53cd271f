/*
 * Checks what learned skills add to a hero: shields and blades that circle it, pets, spikes and
 * changes to damage or visibility. The tests take a hero from knowing(), let it act and read its
 * children, health or current values. The skill table has to be loaded before anything is learned,
 * which the fixture's constructor does.
 */
#include "game/combat/SkillManager.h"
#include "game/combat/gear/GloveSwing.h"
#include "game/combat/gear/Pets.h"
#include "game/hero/Attack.h"
#include "game/hero/HPController.h"
#include "game/hero/Invincibility.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/skills/SkillController.h"
#include "tests/unit/hero/Heroes.h"

struct GearTest : Heroes {
    GearTest() { SkillManager::Instance()->initCSV(); }

    PlayerEvent& knowing(std::initializer_list<int> skills, vec2 place = vec2(0)) {
        PlayerEvent& one = hero(place, 19);  // has no skills of its own
        for (const int skill : skills) one.skills().switchSkillType(skill, ELearnSkillType::eLevel);
        game.step();
        return one;
    }
};

TEST_F(GearTest, LearnedShieldsAndBladesCircleTheHero) {
    struct Case {
        std::initializer_list<int> skills;
        std::size_t shields, blades;
    };
    // 33 and 118 bring a shield each, but 118 learned twice brings only one. 132 brings three
    // blades, and 34 and 119 together two, so the last case has 3 + 2 = 5.
    for (const auto& [skills, shields, blades] : {Case{{33, 118}, 2, 0}, Case{{118, 118}, 1, 0}, Case{{132}, 0, 3},
                                                  Case{{34, 119}, 0, 2}, Case{{33, 34, 132, 119}, 1, 5}}) {
        const Object& one = knowing(skills).object();
        EXPECT_EQ(one.child("rotateDun")->children().size(), shields);
        EXPECT_EQ(one.child("rotateSh")->children().size(), blades);
    }
}

TEST_F(GearTest, ABladeHitsARivalAndPushesItAway) {
    PlayerEvent &one = knowing({132}), &other = hero({0, 2});
    other.gear<Invincibility>().createWudi(false, 3);  // does not protect from blades
    // Even so the attacker keeps its full health, as the last expectation shows: a blade's damage
    // does not come back to it.
    other.reboundHitRatio = 1;
    wait(0.7);
    EXPECT_LT(other.health().getHP(), other.health().getMaxHP());
    EXPECT_GT(other.transform().position().z, 2.5f);
    EXPECT_EQ(one.health().getHP(), one.health().getMaxHP());
}

TEST_F(GearTest, GlovesDashAndStrike) {
    PlayerEvent &one = knowing({}), &other = hero({0, 2});
    // Gives the dash its direction, straight at the rival.
    one.attack().lean({0, 1});
    one.gear<GloveSwing>().begin(1);
    wait(0.2);
    // The hero is still on its way here; the blow lands within the next 0.2 seconds.
    EXPECT_NEAR(one.transform().position().z, 0.8f, 0.1f);
    wait(0.2);
    EXPECT_LT(other.health().getHP(), other.health().getMaxHP());
    wait(0.5);
    EXPECT_FALSE(one.gear<GloveSwing>().isEnabled());
}

TEST_F(GearTest, StandingStillBehindAShieldReducesDamage) {
    PlayerEvent& one = knowing({Special_StaticDefenceUp});
    // Read from the loaded table, so that the test holds when the skill's value is changed there.
    const float factor = one.skills().learned(Special_StaticDefenceUp)->value1;
    EXPECT_FLOAT_EQ(one.now.hitted, factor);
    // No frame passes between these calls and the expectations, so run() and stand() have to
    // update the factor themselves.
    one.legs().run({1, 0});
    EXPECT_FLOAT_EQ(one.now.hitted, 1);
    one.legs().stand();
    EXPECT_FLOAT_EQ(one.now.hitted, factor);
}

TEST_F(GearTest, OnlyAHeroThatStandsStillIsInvisible) {
    PlayerEvent& one = knowing({Special_StaticStealth, Pet_Shuriken});
    const auto seen = [&] {
        // Long enough for the fading to end. The pet has to fade along with its hero, or it would
        // give the place away.
        wait(0.6);
        EXPECT_EQ(one.gear<Pets>().m_babyList.front()->transform().alpha(), one.transform().alpha());
        return one.transform().alpha();
    };
    EXPECT_EQ(seen(), 0);
    one.legs().run({1, 0});
    EXPECT_EQ(seen(), 1);
    one.legs().stand();
    EXPECT_EQ(seen(), 0);
    // An attack reveals the hero too, although its legs stand still.
    one.attack().press({1, 0});
    EXPECT_EQ(seen(), 1);
}

TEST_F(GearTest, SpikesLieBehindARunnerForAWhile) {
    PlayerEvent& one = knowing({Special_Nail});
    // Spikes become children of the arena and not of the hero, so they stay where they were laid
    // and the difference in children counts them.
    const std::size_t before = arena.children().size();
    one.legs().run({1, 0});
    wait(1);
    one.legs().stand();
    EXPECT_EQ(arena.children().size() - before, 6u) << "one for each 0.7 of nearly 5 units";
    // Each spike lasts for value1 seconds; the extra 0.1 covers the one laid last.
    wait(one.skills().learned(Special_Nail)->value1 + 0.1f);
    EXPECT_EQ(arena.children().size(), before);
}
