/*
 * Sends numbered fingers to the widgets of a page through touches and checks who takes them, in
 * which order and with which clicks. Clicked buttons write their names into heard; take() hands
 * that text over and empties it, so a check covers just what happened since the one before. The
 * joystick tests read Sticks instead, since a lean is a lasting state and not an event.
 */
#include "engine/device/Events.h"
#include "engine/device/Sticks.h"
#include "engine/widget/controls/Joystick.h"
#include "engine/widget/layout/ScrollView.h"
#include "tests/unit/widget/Page.h"

namespace {

using TouchTest = Page;

TEST_F(TouchTest, TheTopmostHitBoxTakesTheTap) {
    // This one spans -100 to 100, so the tap at 50 lies on both buttons and the tap at -50 on this
    // one alone.
    button("below", {0, 0}, {200, 200});
    Button& above = button("above", {50, 0});
    tap({50, 0});
    tap({-50, 0});
    EXPECT_EQ(take(), "above below ");

    above.setEnabled(false);  // still in the way
    tap({50, 0});
    EXPECT_EQ(take(), "");
    above.setTouchable(false);
    tap({50, 0});
    EXPECT_EQ(take(), "below ");

    above.setTouchable(true);
    above.setEnabled(true);
    // 300 wide around x = 50 reaches from -100 to 200, so the tap at -50 now belongs to the upper
    // button.
    above.setHitBox({300, 300});
    tap({-50, 0});
    EXPECT_EQ(take(), "above ");
    above.object().hide();
    tap({-50, 0});
    EXPECT_EQ(take(), "below ");
    EXPECT_FALSE(touches.press(0, {500, 0}));  // no widget takes it
}

TEST_F(TouchTest, InvisibleWidgetsTakeNoTouches) {
    button("below", {0, 0});
    Object& page = panel.object().addChild("page");
    button("above", {0, 0}, vec2(100), &page);
    // The alpha is set on the parent: at 0 its button lets the tap through, at 0.1 it already
    // takes it.
    for (const float alpha : {0.0f, 0.1f}) {
        page.transform().setAlpha(alpha);
        tap({0, 0});
    }
    EXPECT_EQ(take(), "below above ");
}

TEST_F(TouchTest, ASmallButtonIsEasyToHitButTakesNothingFromItsNeighbours) {
    button("small", {0, 0}, {30, 30});
    // The button ends at 15, so this tap misses it by 25 both ways and still counts.
    tap({40, 40});
    EXPECT_EQ(take(), "small ");
    button("row", {0, 0}, {300, 100}).object().setSiblingIndex(0);  // below the small one
    // 30 is beside the small button but on the row; the extra reach of the upper one wins.
    tap({30, 0});
    tap({100, 0});
    EXPECT_EQ(take(), "small row ");
    button("next", {45, 0}, {30, 30});
    // The gap between the two buttons runs from 15 to 30, and a tap in it goes to the nearer one.
    tap({18, 0});
    tap({28, 0});
    EXPECT_EQ(take(), "small next ");
}

TEST_F(TouchTest, AFingerThatLeavesTheButtonDoesNotClickUnlessItComesBack) {
    Button& one = button("one", {0, 0});
    // A touch gives one down and one up even if the finger leaves and returns, while state()
    // follows the finger. The up comes before the click.
    one.pressed.add(ear, [this](Object&, bool down) { heard += down ? "down " : "up "; });
    touches.press(0, {0, 0});
    EXPECT_EQ(one.state(), Button::State::pressed);
    touches.move(0, {200, 0});
    EXPECT_EQ(one.state(), Button::State::normal);
    touches.release(0, {200, 0});
    EXPECT_EQ(take(), "down up ");
    touches.press(0, {0, 0});
    touches.move(0, {200, 0});
    touches.move(0, {10, 0});
    touches.release(0, {10, 0});
    EXPECT_EQ(take(), "down up one ");
    touches.press(0, {0, 0});
    // Cancelling lets go of the button as a release does, but without a click.
    touches.cancel();
    EXPECT_EQ(take(), "down up ");
}

TEST_F(TouchTest, FingersDoNotDisturbEachOther) {
    button("left", {-100, 0});
    button("right", {100, 0});
    touches.press(1, {-100, 0});
    touches.press(2, {100, 0});
    EXPECT_TRUE(touches.press(3, {100, 10}));  // another finger on a held button is ignored
    touches.release(3, {100, 10});
    EXPECT_EQ(take(), "");
    // Clicks come in the order in which the fingers lift, not in which they went down.
    touches.release(2, {100, 0});
    touches.release(1, {-100, 0});
    EXPECT_EQ(take(), "right left ");
}

TEST_F(TouchTest, APanelCanBeLeftFromInsideItsOwnHandler) {
    Button& leave = button("leave", {0, 0});
    leave.clicked.add(ear, [this](Object&) { panel.object().destroy(); });
    // The handler before this one destroys the sender, yet this one still runs and can ask whether
    // it lives. The sender counts as dead at once, before any step.
    leave.clicked.add(ear, [this](Object& sender) { heard += sender.isAlive() ? "alive " : "dead "; });
    touches.press(1, {0, 10});
    tap({0, 0}, 2);
    EXPECT_EQ(take(), "");  // held by another finger
    touches.release(1, {0, 10});
    EXPECT_EQ(take(), "leave dead ");
    EXPECT_FALSE(touches.press(0, {0, 0}));
    game.step();
    // The press of this finger was refused, so its release must cope with holding nothing.
    touches.release(0, {0, 0});
    panels.refresh();
    EXPECT_TRUE(panels.all().empty());
}

TEST_F(TouchTest, AMovedButtonBelongsToItsNewPanel) {
    Panel& other = game.world().add<Panel>("other");
    Object& bare = panel.object().addChild("bare");  // shows nothing, only takes touches
    Button& moved = bare.add<Button>();
    moved.clicked.add(ear, [this](Object&) { heard += "bare "; });
    tap({0, 0});
    bare.setParent(&other.object());
    panel.object().hide();
    tap({0, 0});
    EXPECT_EQ(take(), "bare bare ");
    // The old panel is shown again so that it cannot be what keeps the last tap silent.
    panel.object().show();
    other.object().destroy();
    game.step();
    tap({0, 0});
    EXPECT_EQ(take(), "");
}

// The hit box covers x from -500 to -100 and y from -300 to 100. A lean is the distance of the
// thumb from the base divided by the reach of 50, at most 1. The members stick and base are read
// from object, so they must stay declared after it.
struct JoystickTest : Page {
    Sticks& sticks = game.part<Sticks>();
    Object& object = build(R"(<object>
        <joystick stick="MoveJoy" reach="50" hitBox="400" base="base" knob="base/knob"/>
        <object name="base"><object name="knob"/></object>
    </object>)");
    Joystick& stick = *object.get<Joystick>();
    Object* base = object.child("base");

    void SetUp() override { object.transform().setPosition({-300, -100, 0}); }
};

TEST_F(JoystickTest, TheBaseMovesToTheThumbWhichThenLeansTheStick) {
    touches.press(0, {-350, -150});
    game.step();
    EXPECT_EQ(vec2(base->transform().worldPosition()), vec2(-350, -150));
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));  // the thumb only rests there
    touches.move(0, {-350, -125});
    game.step();
    EXPECT_EQ(sticks.axis("MoveJoy"), vec2(0, 0.5f));
    EXPECT_EQ(vec2(base->child("knob")->transform().position()), vec2(0, 25));
    touches.move(0, {0, -150});  // outside of the hit box, it still holds
    EXPECT_NEAR(sticks.axis("MoveJoy").x, 1, 1e-5f);
    touches.release(0, {0, -150});
    game.step();
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));
    EXPECT_EQ(vec2(base->transform().position()), vec2(0));
    EXPECT_EQ(vec2(base->child("knob")->transform().position()), vec2(0));
}

TEST_F(JoystickTest, WhoeverUsesTheMouseNeverSeesTheStick) {
    // The stick is disabled during the hover, so enabling it has to notice the mouse without a new
    // event and hide the base before any step.
    stick.setEnabled(false);
    touches.hover({0, 0});
    stick.setEnabled(true);
    EXPECT_EQ(base->transform().alpha(), 0) << "not even in the first picture";
    touches.press(0, {-300, -100});
    game.step();
    EXPECT_GT(base->transform().alpha(), 0);
    touches.release(0, {-300, -100});
}

TEST_F(JoystickTest, ATremblingThumbDoesNothingAndAFarOneHasNoLongWayBack) {
    touches.press(0, {-300, -100});
    touches.move(0, {-295, -100});
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));
    touches.move(0, {100, -100});
    touches.move(0, {0, -100});
    // -0.4 of a reach of 50 puts the base at x = 20, which is 80 behind the farthest point of the
    // thumb. Had it stayed near -300, the stick would still lean to the right.
    EXPECT_NEAR(sticks.axis("MoveJoy").x, -0.4f, 1e-5f) << "its base had come along";
    touches.release(0, {0, -100});
}

TEST_F(JoystickTest, APalmThatRestsOnAStickLeavesItToTheThumb) {
    touches.press(0, {-480, -280});
    touches.press(1, {-300, -100});
    touches.press(3, {-480, -250});  // another part of the palm, while the thumb waits
    // Of the fingers that rest on the stick, the first to lean takes it: 40 of 50 is 0.8. The palm
    // lifts 40 away from where it went down and changes nothing.
    touches.move(1, {-260, -100});
    touches.release(0, {-480, -240});
    EXPECT_EQ(sticks.axis("MoveJoy"), vec2(0.8f, 0));
    touches.press(2, {-300, -200});  // whatever comes later does not disturb it
    touches.move(2, {-350, -200});
    EXPECT_EQ(sticks.axis("MoveJoy"), vec2(0.8f, 0));
    touches.release(1, {-260, -100});
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));
}

TEST_F(JoystickTest, ADisabledStickIsReleasedAndFollowsTheWaitingThumbOnceEnabled) {
    touches.press(0, {-300, -100});
    touches.move(0, {-260, -100});
    stick.setEnabled(false);
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));
    touches.move(0, {-300, -60});
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));
    // The place of the thumb is kept up to date during the pause: 40 above where it went down
    // gives 0.8 without another move.
    stick.setEnabled(true);
    EXPECT_EQ(sticks.axis("MoveJoy"), vec2(0, 0.8f));
    touches.release(0, {-300, -60});
    EXPECT_FALSE(sticks.isHeld("MoveJoy"));
    EXPECT_FALSE(touches.press(Event::mouse, {-300, -100}));  // the mouse aims on its own
}

}  // namespace
