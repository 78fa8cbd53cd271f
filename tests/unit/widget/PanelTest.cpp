/*
 * Checks what panels draw and which touches reach their buttons: order, clipping, screen size,
 * pressed and disabled looks, and motion between steps. Widgets are put on the panel of the Page
 * fixture, game.step() advances the game, and panels.refresh() brings the batches up to date,
 * after which a test reads the vertices. The order counts, as some effects need a step while
 * others must show after a refresh alone. A quad has four vertices, the first at its top and the
 * third at its foot, and each vertex carries its colour, its greyness and the way it has moved.
 */
#include <algorithm>
#include <glm/gtc/packing.hpp>

#include "engine/widget/Dismiss.h"
#include "engine/widget/Label.h"
#include "engine/widget/layout/Fit.h"
#include "engine/widget/layout/ScrollView.h"
#include "tests/unit/widget/Page.h"

namespace {

using PanelTest = Page;

/// The red of each quad of a batch, which tells the widgets apart.
std::vector<int> reds(const Panel& of) {
    std::vector<int> all;
    const auto corners = of.batch().vertices();
    // Takes the first of each quad's four corners; the red is in the lowest eight bits of the
    // colour.
    for (std::size_t i = 0; i < corners.size(); i += 4) all.push_back(static_cast<int>(corners[i].colour & 255));
    return all;
}

TEST_F(PanelTest, DepthLiftsAPanelAndLayerAWidgetAboveLaterOnes) {
    Panel& second = game.world().add<Panel>("second");
    button("first", {0, 0});
    button("second", {0, 0}, vec2(100), &second.object());
    tap({0, 0});
    // At equal depth the later panel got the first tap. Depth 1 now lifts the earlier one above
    // it; after that the depth is equal again and the order of siblings decides.
    panel.setDepth(1);
    tap({0, 0});
    panel.setDepth(0);
    second.object().setSiblingIndex(0);
    tap({0, 0});
    EXPECT_EQ(take(), "second first first ");

    const auto sprite = [this](float red, int layer) {
        Sprite& made = panel.object().addChild("sprite").add<Sprite>();
        made.setSize(vec2(10));
        made.setTint({red, 0, 0});
        made.setLayer(layer);
    };
    // Removes the first button with its sprite, which would otherwise appear among the reds.
    panel.object().destroyChildren();
    sprite(0.2f, 1);
    sprite(0.4f, 0);
    sprite(0.6f, 0);
    panels.refresh();
    // The tints 0.4, 0.6 and 0.2 become 102, 153 and 51. The one on layer 1 comes last although it
    // was added first; equal layers keep their order.
    EXPECT_EQ(reds(panel), (std::vector{102, 153, 51}));
}

TEST_F(PanelTest, ParticlesBelongToTheirPanelAndADisabledPanelTakesNoTouches) {
    Panel& between =
        *build(R"(<object><panel depth="1"/><particles burst="5" size="20" life="9"/></object>)").get<Panel>();
    button("sparks", {0, 0}, vec2(100), &between.object());
    game.step();
    panels.refresh();
    // Five particles and the button's sprite. None of them may land in the outer panel, although
    // it is an ancestor of both.
    EXPECT_EQ(between.batch().size(), 6);
    EXPECT_EQ(panel.batch().size(), 0);
    tap({0, 0});
    // The same tap as before must now go unheard, so the name is recorded once.
    between.setEnabled(false);
    tap({0, 0});
    EXPECT_EQ(take(), "sparks ");
}

/// Closes its panel in the middle of a frame, as one that has waited for an answer.
struct Closing : Component {
    void onFrame() override { dismiss(object()); }
};

TEST_F(PanelTest, TheImageOfAClosedPanelRemainsWithoutAGap) {
    Object& closing = game.world().add<Panel>("closing").object();
    closing.addChild("sprite").add<Sprite>().setSize(vec2(10));
    game.step();
    panels.refresh();
    // Added after the panel has been drawn once, since there must be an image that can remain.
    closing.add<Closing>();
    game.step();
    panels.refresh();
    // Some panel other than the fixture's must still have content right after the closing step, or
    // the screen would show a gap.
    EXPECT_TRUE(std::ranges::any_of(panels.all(), [this](Panel* one) { return one != &panel && !one->isEmpty(); }));
}

TEST_F(PanelTest, APageStaysUntilTheOneThatReplacesItIsComplete) {
    const auto addPage = [this](int red) -> Object& {
        Object& page = panel.object().addChild("page").add<Panel>().object();
        // The number goes into the red byte of the hex colour, so reds() gives it back and
        // identifies the page.
        page.addChild("sprite").add<Sprite>().setTint(Colour::hex(static_cast<std::uint32_t>(red) << 16));
        return page;
    };
    const auto seen = [this] {
        std::vector<int> all;
        panel.visit([&all](const Panel& page, int, int) { all.push_back(reds(page).front()); });
        return all;
    };
    Object& before = addPage(1);
    game.step();
    panels.refresh();
    before.hide();
    Object& passedBy = addPage(2);
    panels.refresh();
    // Page 1 is hidden already, but page 2 has had no step yet, so the old page still fills the
    // place.
    EXPECT_EQ(seen(), std::vector{1});
    EXPECT_TRUE(panel.isEmpty());
    // Page 2 is given up before it was ever shown. The picture must stay with page 1 until page 3
    // has had its step, and page 2 must not flash up between.
    passedBy.hide();
    addPage(3);
    panels.refresh();
    EXPECT_EQ(seen(), std::vector{1});
    game.step();
    panels.refresh();
    EXPECT_EQ(seen(), std::vector{3});
}

/// Until then the previous picture stays on screen, so nothing flashes up between a match and its result.
TEST_F(PanelTest, TheFirstPanelOverTheWorldCountsAsComingUntilItIsDrawn) {
    // Refreshes first, so that the answer takes in the panels added just before.
    const auto isComing = [&] {
        panels.refresh();
        return panels.isComing();
    };
    EXPECT_FALSE(isComing()) << "there is none";
    game.step();
    panel.object().addChild("page").add<Panel>().object().addChild("ground").add<Sprite>().setSize(vec2(10));
    EXPECT_TRUE(isComing());
    game.step();
    EXPECT_FALSE(isComing()) << "it is there";
    // This panel is as new as the page was, but the page is already drawn, so there is no need to
    // hold the previous picture.
    game.world().add<Panel>("next").object().addChild("ground").add<Sprite>().setSize(vec2(10));
    EXPECT_FALSE(isComing()) << "another one can be seen meanwhile";
}

TEST_F(PanelTest, APanelIsRefilledOnlyWhenSomethingInItChanges) {
    Label& label = panel.object().addChild("label").add<Label>();
    label.setText("Hello");
    Button& one = button("one", {0, 0});
    Panel& inner = panel.object().addChild("inner").add<Panel>();
    Sprite& inside = inner.object().addChild("inside").add<Sprite>();
    inside.setSize(vec2(20));
    // Tells for the outer and the inner panel whether its batch was filled again since the last
    // call. The revisions are kept inside the lambda, which is why it is mutable; they start at 0,
    // so the first fill counts as a change.
    auto isNew = [&, before = std::pair{0u, 0u}](auto change) mutable {
        change();
        game.step();
        panels.refresh();
        const std::pair now{panel.batch().revision(), inner.batch().revision()};
        const std::pair changed{now.first != before.first, now.second != before.second};
        before = now;
        return changed;
    };
    using Changed = std::pair<bool, bool>;
    EXPECT_EQ(isNew([] {}), Changed(true, true));
    EXPECT_EQ(isNew([] {}), Changed(false, false));
    // Setting the values that are already there must not cost a refill.
    EXPECT_EQ(isNew([&] { label.setText("Hello"), inside.setSize(vec2(20)); }), Changed(false, false));
    EXPECT_EQ(isNew([&] { label.setText("World"); }), Changed(true, false));
    EXPECT_EQ(isNew([&] { inside.transform().setPosition({5, 0, 0}); }), Changed(false, true));
    // Moving the inner panel concerns its own batch alone, whereas the outer panel's alpha in the
    // next check reaches both.
    EXPECT_EQ(isNew([&] { inner.object().transform().setPosition({5, 0, 0}); }), Changed(false, true));
    EXPECT_EQ(isNew([&] { panel.transform().setAlpha(0.5f); }), Changed(true, true));
    EXPECT_EQ(isNew([&] { touches.press(0, {0, 0}); }), Changed(true, false));
    EXPECT_EQ(isNew([&] { one.setEnabled(false); }), Changed(true, false));
    EXPECT_EQ(isNew([&] { inside.object().hide(); }), Changed(false, true));
}

TEST_F(PanelTest, AnchorsFollowTheScreen) {
    Object& corner = build(R"(<object><anchor to="top right" offset="-60 -50"/></object>)");
    // The origin is the middle of the screen. On 1280 by 720 the corner is at 640, 360, and the
    // offset leads to 580, 310.
    EXPECT_EQ(vec2(corner.transform().worldPosition()), vec2(580, 310));
    panels.setScreen({2340, 1080});
    EXPECT_EQ(vec2(corner.transform().worldPosition()), vec2(1110, 490));

    // A hidden object misses the change of size and has to catch up when it is shown.
    corner.hide();
    panels.setScreen({1280, 720});
    corner.show();
    EXPECT_EQ(vec2(corner.transform().worldPosition()), vec2(580, 310));

    // A page that is scaled to the screen still has the screen's edges, even if its parts were there first.
    Object& page = build(R"(<object>
        <object name="sky"><sprite/><anchor fills="yes"/></object>
        <object name="corner"><anchor to="top right" offset="-60 -50"/></object>
    </object>)");
    page.add<Fit>();
    for (const vec2 screen : {vec2(2560, 1440), vec2(1024, 768), vec2(2340, 1080)}) {
        panels.setScreen(screen);
        // On a page with Fit the offset is scaled by the zoom while the edge remains that of the
        // real screen, so the two are worked out separately.
        const vec2 edge = screen * 0.5f - vec2(60, 50) * panels.zoom();
        EXPECT_LT(glm::distance(vec2(page.child("corner")->transform().worldPosition()), edge), 0.01f);
        const vec2 sky = page.child("sky")->get<Sprite>()->areaOnScreen().size();
        EXPECT_LT(glm::distance(sky, screen), 0.01f);
    }
}

TEST_F(PanelTest, PartsOutsideTheClipAreNeitherSeenNorTouched) {
    // Middle and size: the clip reaches from -100 to 100 across. The button covers 50 to 150, so
    // its right half is cut off at 100.
    panel.setClip({0, 0, 200, 100});
    button("half", {100, 0});
    panels.refresh();
    const auto corners = panel.batch().vertices();
    ASSERT_EQ(corners.size(), 4u);
    for (const Vertex& corner : corners) EXPECT_LE(corner.at.x, 100.001f);
    tap({90, 0});
    tap({110, 0});
    // Moves the clip to -50 to 150, which lets in the tap at 110 that was refused before.
    panel.setClipOffset({50, 0});
    tap({110, 0});
    EXPECT_EQ(take(), "half half ");
}

TEST_F(PanelTest, ADisabledButtonTurnsGreyAndAPressedOneSinksWithItsContent) {
    Button& one = button("one", {0, 0});
    one.setSink(10);
    Sprite& icon = one.object().addChild("icon").add<Sprite>();
    icon.setSize(vec2(20));
    panels.refresh();
    // A copy, because the next refresh changes the batch's vertices.
    const std::vector before(panel.batch().vertices().begin(), panel.batch().vertices().end());
    touches.press(0, {0, 0});
    panels.refresh();
    ASSERT_EQ(panel.batch().vertices().size(), before.size());
    // How far a corner has come down. The foot stays in place and the rest sinks in proportion to
    // its height, so the top moves by the full 10.
    const auto sunk = [&](std::size_t i) { return before[i].at.y - panel.batch().vertices()[i].at.y; };
    EXPECT_NEAR(sunk(0), 10, 1e-4f);  // its top
    EXPECT_NEAR(sunk(2), 0, 1e-4f);   // its foot
    EXPECT_NEAR(sunk(4), 6, 1e-4f);   // the top of the icon, which is 60 above the foot
    one.setEnabled(false);
    panels.refresh();
    for (const Vertex& corner : panel.batch().vertices()) EXPECT_EQ(corner.grey, 255);
}

TEST_F(PanelTest, APanelInAButtonSinksAndTurnsGreyWithItUntilItLeaves) {
    Button& one = button("one", {0, 0});
    one.setSink(10);
    Object& reel = one.object().addChild("reel");
    reel.add<Panel>().setClip({0, 0, 40, 40});
    Panel& strip = reel.addChild("strip").add<Panel>();
    strip.object().add<Sprite>().setSize(vec2(100));
    // Refreshes without a step, so a press, a release or a new parent has to show at once.
    const auto top = [&] {
        panels.refresh();
        return strip.batch().vertices()[0];
    };
    // The strip is 100 high but cut to 40 by the panel around it, so its visible top is at 20
    // instead of 50.
    EXPECT_NEAR(top().at.y, 20, 1e-4f);
    touches.press(0, {0, 0});
    // The cut edge sinks by 70 percent of 10, from 20 to 13, together with the button.
    EXPECT_NEAR(top().at.y, 13, 1e-4f);  // 70 of 100 above the foot
    touches.release(0, {0, 0});
    EXPECT_NEAR(top().at.y, 20, 1e-4f);
    one.setEnabled(false);
    EXPECT_EQ(top().grey, 255);
    reel.setParent(&panel.object());
    EXPECT_EQ(top().grey, 0);
}

TEST_F(PanelTest, WhatMovesGoesOnEvenlyWhenSomethingJoinsItsPanel) {
    Object& name = panel.object().addChild("name");
    name.add<Sprite>().setSize(vec2(10));
    for (int i = 0; i < 5; ++i) {
        // A newcomer in the panel changes the batch halfway through; the first sprite must still
        // report its 8 units for that step, without a stop or a jump.
        if (i == 3) panel.object().addChild("other").add<Sprite>().setSize(vec2(10));
        name.transform().setPosition({8 * i, 0, 0});
        game.step();
        panels.refresh();
        // The first round is left out, as there is no earlier position to move from.
        if (i > 0) EXPECT_EQ(glm::unpackHalf1x16(panel.batch().vertices()[0].way[0]), 8) << i;
    }
}

TEST_F(PanelTest, NothingIsOnItsWayWhenTheScreenChangesSizeBetweenTwoSteps) {
    build(R"(<object>
        <fit/><sprite size="400 300"/>
        <object><sprite size="90 90"/><anchor to="top right" offset="-60 -50"/></object>
    </object>)");
    for (int i = 0; i < 3; ++i) {
        game.step();
        panels.refresh();
    }
    // The layout jumps here without a step between. Were the jump taken for motion, the widgets
    // would be seen sliding to their new places.
    panels.setScreen({1340, 760});
    panels.refresh();
    for (const Vertex& corner : panel.batch().vertices())
        EXPECT_EQ(corner.way, Vertex{}.way) << corner.at.x << " " << corner.at.y;
}

TEST_F(PanelTest, AListIsShownPartwayWhileItGlidesButNotUnderAFinger) {
    panel.setClip({0, 0, 200, 200});
    ScrollView& list = panel.object().add<ScrollView>();
    list.setHitBox(vec2(200));
    Sprite& row = panel.object().addChild("row").add<Sprite>();
    // Much taller than the clip of 200, so the list has room to scroll.
    row.setSize({100, 1000});
    game.step();
    panels.refresh();
    const auto wayAtOnce = [this] {
        panels.refresh();
        return glm::unpackHalf1x16(panel.batch().vertices()[0].way[1]);
    };
    const auto way = [&] {
        game.step();
        return wayAtOnce();
    };
    touches.press(0, {0, 0});
    for (int i = 1; i < 9; ++i) {
        touches.move(0, {0, 10 * i});
        // The list follows the finger by 10 units each time, yet it must report no motion, neither
        // right after the move nor after a step.
        EXPECT_EQ(wayAtOnce(), 0);
        EXPECT_EQ(way(), 0) << "it is where the finger is";
    }
    touches.release(0, {0, 80});
    // Lets one step of the glide go by before measuring.
    way();
    // The position is read before way() takes the next step, so the difference below spans exactly
    // that step and must equal the motion it reported.
    const float before = row.areaOnScreen().min.y, told = way();
    EXPECT_GT(told, 1);
    EXPECT_NEAR(row.areaOnScreen().min.y - before, told, 0.01f);
}

}  // namespace
