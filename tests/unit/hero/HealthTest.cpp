/*
 * Checks a hero's health and how it is shown: the bar with its name, cells and trail, the face,
 * the colour of the side and the title. HPController holds the numbers, and HpSliderManager finds
 * the bar that belongs to a hero. Bars are placed in the user interface, so the fixture sets up
 * UIRoot with its panel before a test makes the first hero.
 */
#include "engine/draw/Batch.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Sprite.h"
#include "game/arena/GuideManager.h"
#include "game/combat/SideMark.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/look/KillTitles.h"
#include "game/hero/look/Look.h"
#include "game/net/online/OneMatch.h"
#include "tests/unit/hero/Heroes.h"

struct HealthTest : Heroes {
    Object& screen = game.world().addObject("UI");

    HealthTest() {
        screen.addChild("HpSliderPanel").add<Panel>();
        GameValues::Instance()->UIRoot = screen;
    }
    // Only for heroes that have a bar, since the result of find() is used without a check.
    const Object& barOf(const PlayerEvent& one) { return HpSliderManager::shared().find(one.object())->object(); }
};

TEST_F(HealthTest, HitsTakeTheShieldFirstAndHealingStopsAtTheMaximum) {
    struct Case {
        float hp, blue, damage, left, blueLeft;
    };
    // With 50 health and a shield of 20, a hit of 30 takes the 20 first and then 10 of the health,
    // which leaves 40. Negative damage heals and leaves the shield alone: 120 + 30 stops at 125. A
    // shield of 500 is cut to 125 when it is set, so 25 are left after a hit of 100.
    for (const auto& [hp, blue, damage, left, blueLeft] :
         {Case{50, 20, 30, 40, 0}, Case{50, 20, 10, 50, 10}, Case{50, 0, 30, 20, 0}, Case{50, 20, -30, 80, 20},
          Case{120, 0, -30, 125, 0}, Case{30, 0, 31, 0, 0}, Case{30, 500, 100, 30, 25}}) {
        HPController& health = hero().health();
        health.setHP(hp);
        health.SetBlueHP(blue);
        // reduceHP() tells whether the health is used up.
        EXPECT_EQ(health.reduceHP(damage), left == 0);
        EXPECT_FLOAT_EQ(health.getHP(), left);
        EXPECT_FLOAT_EQ(health.blueHP(), blueLeft);
    }
}

TEST_F(HealthTest, IsTheSumOfSkinAndSkills) {
    EXPECT_EQ(hero({}, 13).health().getMaxHP(), 150);
    // A skin that does not exist gives the basic health.
    EXPECT_EQ(hero({}, 4711).health().getMaxHP(), HPController::MAXHPINIT);
    // Made without hero(), which would already run the first frame.
    PlayerEvent& bot = makeHero({.skinId = 13, .name = "Bob"});
    bot.setHP(HPController::MAXHPINIT);
    bot.health().addMaxHP(25);  // learned before its first frame
    game.step();
    // Skin 13 gives 150 and the skill 25. The first frame must not overwrite what was learned
    // before it.
    EXPECT_EQ(bot.health().getMaxHP(), 175);
    EXPECT_EQ(bot.health().getHP(), 150);
}

TEST_F(HealthTest, MedicineHealsSlowlyUpToFullHealth) {
    HPController& health = hero().health();
    // Taken at full health, the medicine is not wasted: it still heals the loss that follows.
    health.HPReplySlow();
    health.HPReplySlow();
    health.reduceHP(10);
    wait(0.35);
    // Healing comes in steps. Nothing has happened after 0.35 seconds, but 0.1 later the health
    // has risen by 4.
    EXPECT_EQ(health.getHP(), 115);
    wait(0.1);
    EXPECT_EQ(health.getHP(), 119);
    wait(2);
    EXPECT_EQ(health.getHP(), 125);
    // Reaching the maximum does not end the healing, so this loss is made good as well.
    health.reduceHP(3);
    wait(0.5);
    EXPECT_EQ(health.getHP(), 125);
}

TEST_F(HealthTest, NobodyFallsWhileTheTutorialForbidsIt) {
    GuideManager::Instance()->wudi = true;
    PlayerEvent& one = hero();
    // The hit uses up the health and says so, but the hero stays alive. Once the ban is lifted, a
    // hit of 1 is enough.
    EXPECT_TRUE(one.health().reduceHP(500));
    EXPECT_FALSE(one.getIsDead());
    GuideManager::Instance()->wudi = false;
    EXPECT_TRUE(one.health().reduceHP(1));
    EXPECT_TRUE(one.getIsDead());
}

/// Strangers choose their names, with very wide signs or heaps of marks.
TEST_F(HealthTest, NoNameCoversTheArenaAround) {
    PlayerEvent& one = hero();
    Label& label = barOf(one).at<Label>("Label_Name");
    // The first two names grow in width, 20 signs side by side; the other two pile 19 marks onto a
    // single letter.
    for (const auto& [letter, sign] : {std::pair{"W", "W"}, {"﷽", "﷽"}, {"ก", "\u0E48"}, {"ب", "\u0650"}}) {
        std::string name = letter;
        for (int i = 1; i < 20; ++i) name += sign;
        one.setName(name);
        Batch seen;
        label.draw(seen);
        // With nothing drawn the room would stay empty and both limits would hold without proving
        // anything.
        ASSERT_GT(seen.size(), 0) << name;
        // Starts as a point at the label's origin, so text that is drawn far off to one side
        // counts as too large as well.
        Rect room{vec2(0), vec2(0)};
        for (const Vertex& corner : seen.vertices())
            room = {glm::min(room.min, vec2(corner.at)), glm::max(room.max, vec2(corner.at))};
        EXPECT_LT(room.size().x, 320) << name;
        EXPECT_LT(room.size().y, 55) << name;
    }
}

TEST_F(HealthTest, TheBarHasACellForEvery25AndDrainsAfterAHit) {
    PlayerEvent& one = hero();
    const Object& bar = barOf(one);
    const Object& lines = *bar.child("Panel_Blood/Texture_Fg");
    const Sprite &fill = bar.at<Sprite>("Panel_Blood/Texture_Bg"), &trail = bar.at<Sprite>("Panel_Blood/Texture_Bg1");
    EXPECT_EQ(bar.at<Label>("Label_Name").text(), "Bob");
    // Cells are counted in whole steps of 25, but there is at least one: 130 gives 5, 49 gives 1
    // and so does 24. The lines stand between the cells, so there is one fewer of them.
    for (const auto& [most, cells] : {std::pair{125.0f, 5}, {250.0f, 10}, {130.0f, 5}, {49.0f, 1}, {24.0f, 1}}) {
        one.health().setMaxHP(most);
        EXPECT_EQ(lines.children().size(), cells - 1) << most;
    }
    one.setHP(100);
    one.health().reduceHP(40);
    // 60 of 100 are left. The fill drops at once, while the trail shows the old amount for a
    // moment and then catches up.
    EXPECT_FLOAT_EQ(fill.amount(), 0.6f);
    EXPECT_GT(trail.amount(), 0.9f);
    wait(0.4);
    EXPECT_FLOAT_EQ(trail.amount(), 0.6f);

    const Object& blue = *bar.child("Panel_blue_blood");
    EXPECT_FALSE(blue.isActive());
    one.health().SetBlueHP(60);
    EXPECT_TRUE(blue.isActive());
    const Object& blueLines = blue.at("Texture_blue_fg");
    // 60 make cells of 25, 25 and 10, with two lines between them.
    ASSERT_EQ(blueLines.children().size(), 2u);
    const float first = blueLines.children()[0]->transform().position().x,
                second = blueLines.children()[1]->transform().position().x,
                left = -blue.at<Sprite>("Texture_blue_bg").size().x / 2 - blueLines.transform().position().x;
    EXPECT_FLOAT_EQ(first - left, second - first) << "only the last cell is smaller";
}

TEST_F(HealthTest, EachHeroHasItsOwnFaceAndTheColourOfItsSide) {
    MatchPlan::set({.mode = e5V5Limited});
    OneMatch::now().entityId = 1;
    PlayerEvent &own = hero({}, 1, ePlayer), &mate = hero({3, 0}, 13), &rival = hero({6, 0}, 11),
                &bot = hero({9, 0}, 6);
    // Sides go by the id within the match: with 1 for the player, 2 is on the same side and 7 on
    // the other. The bot gets no mark and still counts as a rival.
    markSide(mate, 2);
    markSide(rival, 7);
    for (const auto& [one, face, isGreen] : {std::tuple(&own, "char_1", true),
                                             {&mate, "char_13", true},
                                             {&rival, "char_11", false},
                                             {&bot, "char_6", false}}) {
        SCOPED_TRACE(face);
        EXPECT_EQ(one->look().body().at<Sprite>("figure/lean/rig/body").picture(), face);
        const Colour bar = barOf(*one).at<Sprite>("Panel_Blood/Texture_Bg").tint();
        EXPECT_EQ(bar.g > bar.r, isGreen);
    }
}

TEST_F(HealthTest, TheBarHidesAndEndsWithItsHero) {
    PlayerEvent &one = hero(), &other = hero({5, 5});
    // Ref takes an object that may be changed, hence the cast. It lets the test see that the bar
    // was destroyed.
    const Ref<Object> bar = &const_cast<Object&>(barOf(one));
    one.look().SetBodyVisible(false);
    game.step();
    EXPECT_FALSE(bar->isActive());
    one.object().destroy();
    game.step();
    EXPECT_FALSE(bar);
    EXPECT_TRUE(HpSliderManager::shared().find(other.object()));
}

TEST_F(HealthTest, AHeroEarnsTitlesByItsVictories) {
    for (const auto& [count, title] :
         {std::pair{0, "0"}, {5, "上士5"}, {12, "中尉12"}, {45, "司令45"}, {100, "司令100"}})
        EXPECT_EQ(getTitleOfIndex(count), title);
    PlayerEvent &winner = hero(), &strong = hero(), &weak = hero();
    winner.killCount = 2;
    strong.killCount = 5;
    weak.killCount = 1;
    runKillRoleLogic(winner, strong);
    // One more victory would make 3, but the loser had 5, so the winner takes over the 5. Against
    // the weaker rival it is 5 + 1 = 6.
    EXPECT_EQ(winner.killCount, 5);
    runKillRoleLogic(winner, weak);
    EXPECT_EQ(winner.killCount, 6);
    EXPECT_EQ(barOf(winner).at<Label>("Lv/Label").text(), "上士6");
}
