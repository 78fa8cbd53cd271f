/*
 * Checks what happens when shots, blades and nails meet heroes: the damage, who is hit, how often,
 * and what lights up. The first test calls Strike::damage directly with values set by hand, while
 * others let a hero attack and read the loss of health from lost, which adds up over a whole test.
 */
#include "game/combat/Strike.h"

#include <set>

#include "engine/widget/Sprite.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/look/PlayerEffect.h"
#include "tests/unit/combat/Fights.h"

struct StrikeTest : Fights {};

TEST_F(StrikeTest, TheDamageOfOneHit) {
    struct Case {
        const char* what;
        float expected;
        // The defaults describe a plain hit of 25, so a row names just what differs.
        float hit = 25, defence = 0, hitted = 1;
        ESkillType weapon = TYPE_END;
        std::map<int, float> guards{};
        float nails = 1, challenge = 1;
        EModeType mode = eOneUnlimited;
    };
    PlayerEvent &one = fighter(), &other = fighter({}, {3, 0});
    game.step();
    // Defence is subtracted: 25 - 30 falls below 0 and is raised to 5. Guards take off their
    // share, 25 * (1 - 0.3) = 17.5, and only the one for the weapon's kind counts, so Melee_Fire
    // uses 0.5 and gives 12.5. The nail ratio doubles 50 to 100, past the usual limit of 50.
    for (const Case& it : {
             Case{.what = "plain", .expected = 25},
             Case{.what = "in a room with many", .expected = 17.75f, .mode = eOneUnlimitedNew},
             Case{.what = "never less than 5", .expected = 5, .defence = 30},
             Case{.what = "never more than 50", .expected = 50, .hit = 100},
             Case{.what = "who bears it badly", .expected = 37.5f, .hitted = 1.5f},
             Case{.what = "guarded", .expected = 17.5f, .guards = {{Dec_Throw, 0.3f}}},
             Case{.what = "only against its kind",
             .expected = 12.5f,
             .weapon = Melee_Fire,
             .guards = {{Dec_Melee, 0.5f}, {Dec_Throw, 0.3f}}},
             Case{.what = "spikes above all limits", .expected = 100, .hit = 50, .weapon = Change_Radial, .nails = 2},
             Case{.what = "against a higher level", .expected = 30, .hit = 20, .challenge = 1.5f},
         }) {
        Shot& shot = *Shot::make(one, Weapon::of(it.weapon), "prefab/arrow/arrow"_template);
        shot.hit = it.hit;
        other.now.defence = it.defence;
        other.now.hitted = it.hitted;
        other.m_decList = it.guards;
        other.nailRatio = it.nails;
        other.skills().level = it.challenge > 1 ? 5 : 1;
        one.chanllengeRatio = it.challenge;
        // Set for each row, so the mode of the row before does not linger.
        MatchPlan::set({.mode = it.mode});
        EXPECT_FLOAT_EQ(Strike::damage(shot, other), it.expected) << it.what;
        shot.object().destroy();
    }
}

TEST_F(StrikeTest, AnArrowStopsAtTheFirstRivalAndAJavelinGoesOn) {
    PlayerEvent &one = fighter(), &near = target({3, 0}), &far = target({5, 0});
    one.arrows().fire();
    wait(0.4f);
    EXPECT_FLOAT_EQ(lost(near), 25);
    EXPECT_EQ(lost(far), 0) << "an arrow stops";
    EXPECT_EQ(lost(one), 0);

    one.skills().switchSkillType(Change_Javelin, ELearnSkillType::eLevel);
    one.arrows().fire();
    wait(0.4f);
    // The arrow already took 25, and lost counts from the start.
    EXPECT_GT(lost(near), 25);
    EXPECT_GT(lost(far), 0) << "a javelin does not";
}

TEST_F(StrikeTest, FastShotsSkipNobody) {
    PlayerEvent &one = fighter(), &rival = target({3.3f, 0});
    // So fast a shot can be before its rival in one step and behind it in the next, so a look at
    // its places alone would miss the hit.
    one.now.hitSpeed = 150;
    one.arrows().fire();
    wait(0.2f);
    EXPECT_GT(lost(rival), 0);
}

TEST_F(StrikeTest, ABladeHurtsRepeatedlyButNotTwiceAtOnce) {
    PlayerEvent &one = fighter({Melee_Fire, Arrow_Forward}), &rival = target({1.4f, 0});
    // Without this the hits could push the rival out of reach of the blades.
    rival.fall().canHitBack = false;
    wait(0.4f);
    const float once = lost(rival);
    EXPECT_GT(once, 0);
    wait(0.6f);
    // If the first hit falls at t, the next come at t + 0.3 and t + 0.6. One hit by 0.4 and three
    // by 1.0 seconds fit a first touch between 0.1 and 0.4.
    EXPECT_FLOAT_EQ(lost(rival), 3 * once) << "every 0.3 seconds, however many blades there are";
    EXPECT_EQ(lost(one), 0);
}

TEST_F(StrikeTest, EachHitMayBeCriticalByItself) {
    PlayerEvent &one = fighter({Melee_Fire}), &rival = target({1.4f, 0});
    rival.fall().canHitBack = false;
    one.critRate = 0.5f;
    one.arrows().updateArrow();
    wait(0.4f);
    std::set<float> hits;
    for (int hit = 0; hit < 20; ++hit) {
        const float before = lost(rival);
        while (lost(rival) == before) game.step();
        hits.insert(lost(rival) - before);
    }
    // Both values must turn up and no others. At a rate of one half, twenty equal hits have a
    // chance of about one in 500,000.
    EXPECT_EQ(hits, (std::set{one.now.hit, 2 * one.now.hit}));
}

TEST_F(StrikeTest, CaltropsDealNoCriticalHits) {
    PlayerEvent &one = fighter({Special_Nail}), &careless = target({0.8f, 0});
    // At a rate of 1, a critical hit would show as twice value2 below.
    one.critRate = 1;
    one.transform().setPosition({0.8f, PlayerEvent::playerY, 0});
    wait(0.2f);
    EXPECT_FLOAT_EQ(lost(careless), one.skills().learned(Special_Nail)->value2);
}

TEST_F(StrikeTest, BladesAndNailsShineInTheColourOfTheirSide) {
    for (const int skill : {Get_Bodyguard, Get_Nail, Special_Nail})
        for (const EPlayerType type : {ePlayer, eAI}) {
            PlayerEvent& one = fighter({skill}, vec2(0), type);
            one.transform().setPosition({0.8f, PlayerEvent::playerY, 0});
            wait(0.1f);
            const auto shines = [&](const Sprite* light) { return light->tint() == Shot::sideOf(one); };
            EXPECT_TRUE(std::ranges::any_of(arena.allInChildren<Sprite>(), shines)) << skill << ", hero " << type;
            // Lights left over from earlier heroes could stand in for a missing one of the same
            // side.
            arena.destroyChildren();
            game.step();
        }
}

TEST_F(StrikeTest, AFireballAlsoBurnsNearbyRivals) {
    PlayerEvent &one = fighter({Change_FireBall}), &hit = target({4, 0}), &beside = target({4, 1.3f});
    one.arrows().fire();
    wait(0.6f);
    EXPECT_GT(lost(hit), lost(beside));
    EXPECT_GT(lost(beside), 0);
}

TEST_F(StrikeTest, ShieldsStopArrowsButNotJavelins) {
    PlayerEvent& rival = target({4, 0});
    Object& shield = rival.object().at("rotateDun").addChild("dun");
    shield.setTag("Dun");
    // Puts the shield on the way to the rival at x 4, whatever the place of its parent.
    shield.transform().setWorldPosition({3, PlayerEvent::playerY, 0});
    BoxCollider& box = shield.add<BoxCollider>();
    box.setSize({0.4f, 2, 1});
    box.setTrigger(true);
    PlayerEvent& one = fighter();
    one.arrows().fire();
    wait(0.4f);
    EXPECT_EQ(lost(rival), 0);
    one.skills().switchSkillType(Change_Javelin, ELearnSkillType::eLevel);
    one.arrows().fire();
    wait(0.4f);
    EXPECT_GT(lost(rival), 0);
}

TEST_F(StrikeTest, HitsThatFollowCloselyFlashOnce) {
    PlayerEvent& one = target({5, 5});
    const auto lightsUp = [&one] {
        PlayerEffect::Instance()->Hitted(one);
        const Object* hit = one.look().effects().children().back();
        EXPECT_TRUE(hit->at("sparks").isShown());
        return hit->at("flash").isShown();
    };
    EXPECT_TRUE(lightsUp());
    wait(0.2f);
    EXPECT_FALSE(lightsUp());
    // The hit in between did not flash and does not put off the next flash: 0.4 seconds have
    // passed since the first one, though only 0.2 since the last hit.
    wait(0.2f);
    EXPECT_TRUE(lightsUp());
}
