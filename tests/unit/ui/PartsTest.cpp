/*
 * Checks single widget components on small scenes written as XML strings. Each test sends its
 * string through build(), which stores it as a file, reads it back as a template, copies it under
 * a shared panel and steps the game once, so that a test starts from widgets that have already
 * acted. After that a test drives the widget with clicks, touches, events or passing time, and
 * reads transforms, pictures and active flags. Several checks follow each other on the same
 * object, so their order matters.
 */
#include <fstream>

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Touches.h"
#include "game/combat/SkillManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/heroes/SkillItem.h"
#include "game/ui/heroes/skinItemAni.h"
#include "game/ui/motion/ControlAllBtns.h"
#include "game/ui/motion/ExpAnimation.h"
#include "game/ui/motion/ExplodedSystem.h"
#include "game/ui/motion/GIFAni.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/unit/platform/Phone.h"

namespace {

/// Widgets as templates describe them, on a panel of their own.
struct PartsTest : Phone {
    Panel& panel = game.world().add<Panel>("panel");

    // Problems in the XML become test failures that name the problem, but they don't end the test.
    // The reference stays valid as long as the object lives in the world, since the copy doesn't
    // depend on the template that goes away here.
    Object& build(std::string_view content) {
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete when it is read back. A further call overwrites it.
        std::ofstream(folder / "Widget.xml") << content;
        std::vector<Problem> problems;
        const auto made = Template::read(folder / "Widget.xml", problems);
        for (const Problem& problem : problems) ADD_FAILURE() << problem.text();
        Object& object = made->copy(game.world(), &panel.object());
        game.step();
        return object;
    }
};

TEST_F(PartsTest, WidgetsFitTheScreen) {
    // Marks a case that says nothing about the position. It is only compared with itself, so the
    // exact comparison below is sound.
    constexpr float anywhere = 1e6f;
    struct Case {
        std::string_view component;
        ivec2 screen;
        float scale;
        vec2 at{anywhere};
    };
    // On 2340 x 1080 the expected scale is 1080 / 720 = 1.5 and not 2340 / 1280, and on 960 x 720
    // it is 960 / 1280 = 0.75: the tighter side decides. For the gold, -110 * 1.5 = -165 moves by
    // another 210 to -375, half of what 2340 has beyond 1280 * 1.5 = 1920.
    constexpr Case cases[]{
        {"RankScaler", {2340, 1080}, 1.5f},
        {"UIScaler", {960, 720}, 0.75f},
        {"ExitButtonScaler", {1136, 640}, 1, {528, 150}},
        {"Team5V5KilledNum", {2560, 1440}, 2, {-1154, 720}},
        {"UIStartGoldController", {1280, 720}, 1, {-110, 314}},
        {"UIStartGoldController", {2560, 1440}, 2, {-220, 628}},
        {"UIStartGoldController", {2340, 1080}, 1.5f, {-375, 471}},
        {"UIStartTitleScaler", {2560, 1440}, 64.0f / 39},
        {"UIStartTitleScaler", {960, 720}, 1},
        {"UIStartIconController isHero=\"yes\"", {2340, 1080}, 1.5f, {-450, -30}},
        {"UIStartIconController isHero=\"yes\"", {1920, 1080}, 1.5f, {-450, -30}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(std::string(one.component) + " " + std::to_string(one.screen.x));
        // The size is told to both the configuration and the panels, and before build(), because
        // the step in there is when the widget takes its scale.
        GameConfigs::shared().width = one.screen.x;
        GameConfigs::shared().height = one.screen.y;
        game.part<Panels>().setScreen(one.screen);
        const Transform& place =
            build("<object name=\"widget\"><" + std::string(one.component) + "/></object>").transform();
        EXPECT_NEAR(place.scale().x, one.scale, 1e-4f);
        // Without an expected position the check below compares 0 with 0, so just the scale
        // counts.
        const bool stays = one.at.x == anywhere;
        EXPECT_NEAR(stays ? 0 : glm::distance(vec2(place.position()), one.at), 0, 0.01f);
    }
}

TEST_F(PartsTest, NumberedPicturesTakeTurns) {
    Object& object = build(R"(<object name="coin"><sprite picture="coin1"/>
        <GIFAni sprite="." spriteName="coin" startIndex="1" maxIndex="3"/></object>)");
    const Sprite& sprite = *object.get<Sprite>();
    std::string shown(sprite.picture()), all = shown;
    // Only changes are noted, so a picture that stays for several steps appears once and the
    // result doesn't hang on the exact frame rate. The 40 steps have to suffice for four changes.
    for (int i = 0; i < 40; ++i) {
        game.step();
        if (sprite.picture() == std::string_view(shown)) continue;
        shown = sprite.picture();
        all += " " + shown;
    }
    EXPECT_TRUE(all.starts_with("coin1 coin2 coin3 coin1 coin2")) << all;
    object.get<GIFAni>()->maxIndex = 0;  // nothing to show, and nothing to divide by
    wait(0.5);
}

TEST_F(PartsTest, ABarFillsOnceForEachLevel) {
    Object& object = build(R"(<object name="bar"><sprite size="100 20"/><slider value="0" bar="fill"/>
        <ExpAnimation label="text"/><sprite name="fill" size="100 20"/><label name="text" text="LV 3"/></object>)");
    const Slider& bar = *object.get<Slider>();
    object.get<ExpAnimation>()->Play(2, 0.5f);
    EXPECT_FALSE(object.child("text")->isActive());
    // From 0 the bar should fill up, drop once and stop at one half. A drop of more than 0.5
    // within one step counts as a fall, which ordinary filling can't cause.
    int falls = 0;
    for (float last = 0; !object.child("text")->isActive(); last = bar.value()) {
        // The loop ends when the text comes back, so this limit stops it if that never happens.
        ASSERT_LT(game.time(), 10);
        game.step();
        falls += bar.value() < last - 0.5f;
    }
    EXPECT_EQ(falls, 1);
    EXPECT_FLOAT_EQ(bar.value(), 0.5f);
}

TEST_F(PartsTest, ABarOfButtonsFoldsOncePerPress) {
    Object& object = build(R"(<object name="bar"><ControlAllBtns wbtns="row" hbtns="column" shirnkBtn="fold"/>
        <sprite name="fold" picture="red+"><button/></sprite>
        <object name="row"><object name="a"/><object name="b" active="no"/><object name="c"/></object>
        <object name="column"><object name="d"/></object></object>)");
    wait(0.6);
    EXPECT_EQ(object.child("row/c")->transform().position(), vec3(-160, -30, 0)) << "the hidden one leaves no gap";
    ControlAllBtns& bar = *object.get<ControlAllBtns>();
    Button& fold = *object.child("fold")->get<Button>();
    fold.click();
    fold.click();  // ignored while the bar moves
    // The flag changes with the click and not at the end of the motion. Had the second click
    // counted, it would be true again.
    EXPECT_FALSE(bar.isOpen);
    // This has to outlast the motion, or the next click would be ignored too.
    wait(0.3);
    fold.click();
    wait(0.3);
    EXPECT_TRUE(bar.isOpen);
    // An open bar goes with a row squeezed to nothing, so isOpen doesn't mean that the row can be
    // seen.
    EXPECT_EQ(object.child("row")->transform().scale().x, 0);
}

TEST_F(PartsTest, ACardTurnsOver) {
    Object& card = build(R"(<object name="card"><sprite size="200"/><button/><scaleTween duration="0.1"/>
        <skinItemAni front="front" back="back" nameLabel="name" info="front/info"/>
        <object name="front"><sprite name="info" size="20"><button/></sprite></object>
        <object name="back" active="no"/><label name="name" text="Fox"/></object>)");
    // Tells whether the back is up once the turn is over. Each press starts from the side that the
    // one before left up.
    const auto press = [&](Object& object) {
        object.get<Button>()->click();
        wait(0.3);
        return card.child("back")->isActive();
    };
    EXPECT_FALSE(press(card)) << "only its sign turns it";
    EXPECT_TRUE(press(*card.child("front/info")));
    EXPECT_EQ(card.child("name")->transform().position().x, 0);
    EXPECT_FALSE(press(card)) << "and any tap turns it back";
    EXPECT_EQ(card.child("name")->transform().position().x, -25);
}

TEST_F(PartsTest, AnExplanationIsThereWhileAFingerHoldsAndAfterATapUntilTheNextTouch) {
    const Object& icon = build(R"(<object name="icon"><sprite size="100"/><button/><Explains what="tips"/>
        <object name="tips" active="no"/></object>)");
    Touches& touches = game.part<Touches>();
    const auto isShown = [&icon] { return icon.at("tips").isActive(); };
    // No step lies between a touch and its check, so the tip has to react within the call itself.
    touches.press(0, {0, 0});
    EXPECT_TRUE(isShown());
    touches.release(0, {0, 0});
    EXPECT_TRUE(isShown()) << "there is time to read";
    touches.press(0, {0, 0});
    touches.release(0, {0, 0});
    EXPECT_FALSE(isShown()) << "a second tap closes it";
    touches.press(0, {0, 0});
    // The icon is 100 wide, so 300 is well outside it.
    touches.release(0, {300, 0});
    EXPECT_FALSE(isShown()) << "the finger went elsewhere, perhaps to move a list";
}

TEST_F(PartsTest, TheSkillOfAHeroIsExplainedForAsLongAsThatTakesToRead) {
    LanguageManager::Instance()->OnStart();
    SkillManager::Instance()->initCSV();
    const Object& hero = *game.part<Templates>().copy("prefab/Skins/item_skill"_template, &panel.object());
    hero.get<SkillItem>()->show({.skinId = "1", .skillIds = "23", .wuqi_icon = "-1"});
    game.step();
    hero.at<Button>("skills/Button_skills1").click();
    EXPECT_EQ(hero.at<Label>("notice/Label").text(), "Jump over thin walls, walk a little slower");
    // The two waits enclose the moment when the notice goes: still there after 3.7 seconds, gone
    // by 3.9.
    wait(3.7);
    EXPECT_TRUE(hero.at("notice").isActive());
    wait(0.2);
    EXPECT_FALSE(hero.at("notice").isActive());
}

TEST_F(PartsTest, AnExplodedViewComesTogetherFromTheTop) {
    // The result isn't kept: the view is built apart from these anchors and has to find them in
    // the world.
    build(
        R"(<object name="anchors"><MainAnchor/><object name="lt" position="-600 300"/><object name="lb" position="-600 -300"/>
        <object name="rt" position="600 300"/><object name="rb" position="600 -300"/></object>)");
    Object& view = build(R"(<object name="view"><ExplodedSystem targetObject="top"/>
        <object name="top" position="-10 20"><object name="part" position="30 -40"/><object name="secret" active="no"/></object></object>)");
    Object &top = *view.child("top"), &part = *view.child("top/part");
    view.get<ExplodedSystem>()->tick("onkeyPlay");
    game.step();
    game.step();
    // From (-10, 20) the object is thrown out to the upper left, far beyond the anchors.
    EXPECT_LT(top.transform().position().x, -1500);
    EXPECT_GT(top.transform().position().y, 1500);
    // Each level takes a turn of its own: 1.1 seconds bring the parent home while its child is
    // still away, and the same again brings the child.
    wait(1.1);
    EXPECT_EQ(top.transform().position(), vec3(-10, 20, 0));
    EXPECT_GT(glm::length(part.transform().position()), 1000) << "it waited for the one above";
    wait(1.1);
    EXPECT_EQ(part.transform().position(), vec3(30, -40, 0));
    EXPECT_FALSE(view.child("top/secret")->isActive());
}

/// An offer that comes and goes.
struct Offer final : ILayerOutItem {
    bool isOpen = true;
    bool IsActive() const override { return isOpen; }
    void open() override { isOpen = false; }
};

TEST_F(PartsTest, TheRowOfOffersHasNoGaps) {
    Object& row = build(R"(<object name="row"><grid cell="90 0" pivot="0 0.5"/><LoginTopButtonLayoutLogic/>
        <object name="a"><button/></object><object name="b"><button/></object><object name="c"><button/></object>
        </object>)");
    Offer& first = row.child("a")->add<Offer>();
    // The offers join after build() has stepped, so the row can't rely on what it found at its
    // start.
    for (const char* other : {"b", "c"}) row.child(other)->add<Offer>();
    first.isOpen = false;
    EventDispatcher::shared().InvokeEvent(eEventUpdateFirstChargeState);
    EXPECT_FALSE(row.child("a")->isActive());
    // Cells are 90 wide and start at 0, so without the first offer the others stand at 0 and 90.
    // This is read straight after the event, with no step between.
    EXPECT_EQ(row.child("b")->transform().position().x, 0);
    EXPECT_EQ(row.child("c")->transform().position().x, 90);
    first.isOpen = true;
    EventDispatcher::shared().InvokeEvent(eEventBuyHeroActivities_Over);
    EXPECT_EQ(row.child("b")->transform().position().x, 90);
}

}  // namespace
