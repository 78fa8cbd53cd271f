/*
 * Builds small pages from XML, works their widgets by touches, setters and steps, and checks what
 * they report and where things end up. Listeners added with ear append to heard, and take()
 * returns that text and empties it, so each check starts afresh. Setters and touches mostly show
 * their effect at once, while rows, animations, gliding lists and cells made later need
 * game.step(), which advances 1/60 of a second. ScrollTest and CellsTest share a window 200 wide
 * and 300 high, with rows of 100, from which their numbers follow.
 */
#include <numeric>

#include "engine/device/ImageFile.h"
#include "engine/widget/FrameAnimation.h"
#include "engine/widget/Label.h"
#include "engine/widget/controls/PopupList.h"
#include "engine/widget/controls/Slider.h"
#include "engine/widget/controls/TextInput.h"
#include "engine/widget/controls/Toggle.h"
#include "engine/widget/layout/Cells.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"
#include "tests/unit/widget/Page.h"

namespace {

using WidgetTest = Page;

TEST_F(WidgetTest, AToggleReportsEveryChangeWhateverCausedIt) {
    Object& object = build(R"(<object>
        <toggle hitBox="100" shownOn="on" shownOff="off"/><object name="on"/><object name="off"/>
    </object>)");
    Toggle& toggle = *object.get<Toggle>();
    toggle.changed.add(ear, [this](bool on) { heard += on ? "on " : "off "; });
    EXPECT_FALSE(object.child("on")->isActive());
    toggle.setOn(true);
    // Setting the same value again is no change and must not be reported, so only one "on" is
    // heard.
    toggle.setOn(true);
    EXPECT_TRUE(object.child("on")->isActive());
    EXPECT_FALSE(object.child("off")->isActive());
    tap({0, 0});
    EXPECT_EQ(take(), "on off ");
}

TEST_F(WidgetTest, ExactlyOneToggleOfAGroupIsOn) {
    Object& tabs = *build(R"(<object><object name="tabs" active="no">
        <object name="first" position="-100 0"><toggle group="tabs" hitBox="100" on="yes"/></object>
        <object name="second" position="100 0"><toggle group="tabs" hitBox="100"/></object>
    </object></object>)")
                        .child("tabs");
    Toggle &first = *tabs.child("first")->get<Toggle>(), &second = *tabs.child("second")->get<Toggle>();
    // The toggles are still inactive here, yet the group must already work: choosing the second
    // overrides the on="yes" of the first.
    second.setOn(true);  // chosen before the page opens
    EXPECT_FALSE(first.isOn());
    first.setOn(true);
    tabs.show();
    // Added after the page is shown, so that only the changes caused by the taps are heard.
    first.changed.add(ear, [this](bool on) { heard += on ? "first " : "no first "; });
    tap({100, 0});
    EXPECT_TRUE(second.isOn());
    tap({100, 0});  // a tap cannot switch the last one off
    EXPECT_TRUE(second.isOn());
    tap({-100, 0});
    EXPECT_FALSE(second.isOn());
    EXPECT_EQ(take(), "no first first ");
}

TEST_F(WidgetTest, ASliderFollowsTheFingerAndAProgressBarDoesNot) {
    Object& object = build(R"(<object>
        <slider value="0.5" bar="bar" knob="knob"/>
        <sprite name="bar" position="-100 0" pivot="0 0.5" size="200 20"/><object name="knob"/>
    </object>)");
    Slider& slider = *object.get<Slider>();
    const Sprite& bar = *object.child("bar")->get<Sprite>();
    slider.changed.add(ear, [this](float value) { heard += std::to_string(std::lround(value * 100)) + " "; });
    EXPECT_EQ(bar.size().x, 100);
    // The bar runs from -100 to 100, so the value is (x + 100) / 200: 6 gives 0.53 and 42 gives
    // 0.71. The finger may leave the bar in height, places beyond the ends are clamped to 0 and 1,
    // and the release sets a value too.
    touches.press(0, {6, 0});
    touches.move(0, {42, 30});
    touches.move(0, {500, 0});
    touches.release(0, {-500, 0});
    EXPECT_EQ(take(), "53 71 100 0 ");
    EXPECT_EQ(bar.size().x, 0);
    EXPECT_EQ(object.child("knob")->transform().position().x, -100);
    // An untouchable slider is a progress bar: it refuses the press, which could then go to
    // something else.
    slider.setTouchable(false);
    EXPECT_FALSE(touches.press(0, {0, 0}));
}

TEST_F(WidgetTest, AValueSetBeforeTheFirstShowingScalesTheWholeBar) {
    Object& object = *build(R"(<object><object name="bar" active="no">
        <slider bar="fill"/><sprite name="fill" pivot="0 0.5" size="200 20"/>
    </object></object>)")
                          .child("bar");
    // The full width of 200 must not be lost to this early value. If the slider took the shrunken
    // 50 for the whole bar when first shown, the 0.5 below would give 25 instead of 100.
    object.get<Slider>()->setValue(0.25f);
    object.show();
    object.get<Slider>()->setValue(0.5f);
    EXPECT_EQ(object.child("fill")->get<Sprite>()->size().x, 100);
}

TEST_F(WidgetTest, AnInputTakesLettersUpToItsLimitWhileItHasTheFocus) {
    Object& object = build(R"(<object>
        <textInput hitBox="200 50" limit="6" placeholder="Your name"/><label name="text"/>
    </object>)");
    TextInput& input = *object.get<TextInput>();
    const Label& label = *object.child("text")->get<Label>();
    input.changed.add(ear, [this](const std::string& value) { heard += value + ";"; });
    input.submitted.add(ear, [this](const std::string& value) { heard += "done " + value + ";"; });
    EXPECT_EQ(label.text(), "Your name");
    tap({0, 0});
    ASSERT_EQ(touches.focus(), &input);
    EXPECT_EQ(label.text(), "Your name");  // until something is typed
    input.type("Zoë");
    EXPECT_EQ(label.text(), "Zoë");
    // The tab is dropped and "def" no longer fits: the limit counts letters, so the ë is one of
    // the six although it takes two bytes. One call of type() gives one report.
    input.type("\tabcdef");
    EXPECT_EQ(take(), "Zoë;Zoëabc;");
    input.edit(TextInput::Edit::begin);
    // Three steps from the beginning put the caret behind the ë; erase takes the letter before the
    // caret, eraseNext the "a" behind it.
    for (int i = 0; i < 3; ++i) input.edit(TextInput::Edit::right);
    input.edit(TextInput::Edit::erase);  // a whole letter, not half of one
    input.edit(TextInput::Edit::eraseNext);
    EXPECT_EQ(take(), "Zoabc;Zobc;");
    // A tap elsewhere takes the focus away, and losing the focus submits the text.
    tap({300, 300});
    EXPECT_EQ(touches.focus(), nullptr);
    EXPECT_EQ(take(), "done Zobc;");
    input.setValue("[-]");  // not taken for a colour code: the player sees what was typed
    EXPECT_GT(label.textSize().x, 0);
    input.setValue("");
    EXPECT_EQ(label.text(), "Your name");
    input.setFocus(true);
    // An input that is destroyed while it has the focus must give it up, or touches would keep a
    // pointer to a dead widget.
    object.destroy();
    EXPECT_EQ(touches.focus(), nullptr);
}

TEST_F(WidgetTest, APopupListOpensWhereThereIsRoomAndReportsTheChoice) {
    Object& object = build(R"(<object template="prefab/widgets/PopupList">
        <popupList value="one" items="one, two, three"/>
    </object>)");
    PopupList& list = *object.get<PopupList>();
    list.changed.add(ear, [this](const std::string& value) { heard += value + " "; });
    // Follows the child pointers unchecked, so it is meant for an open list and for names that are
    // in it; the ASSERT below stops the test before a list that failed to open is searched.
    const auto rowAt = [&](std::string_view name) {
        return vec2(object.child("List(Clone)")->child(name)->transform().worldPosition());
    };
    tap({0, 0});
    ASSERT_TRUE(list.isOpen());
    EXPECT_LT(rowAt("two").y, 0);
    tap(rowAt("two"));
    EXPECT_FALSE(list.isOpen());
    EXPECT_EQ(object.child("text")->get<Label>()->text(), "two");
    EXPECT_EQ(take(), "two ");

    // So far down the rows no longer fit below, so the list opens upwards and they lie above the
    // object.
    object.transform().setPosition({0, -300, 0});
    tap({0, -300});
    EXPECT_GT(rowAt("three").y, -300);
    button("behind", {500, 300});
    // The button lies right under this tap but must stay silent, as the empty take() shows.
    tap({500, 300});  // only closes the list
    EXPECT_FALSE(list.isOpen());
    EXPECT_EQ(take(), "");

    object.transform().setPosition({0, -50, 0});  // no room for ten rows, neither below nor above
    list.setItems({"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"});
    tap({0, -50});
    EXPECT_LT(rowAt("a").y, 340);
    EXPECT_GT(rowAt("j").y, -340);
}

// The window spans y from -150 to 150. The six rows have their centres at 100, 0, -100 and so on
// down to -400, so the content is 600 high and can scroll by 300. The member scroll is read from
// view and must stay declared after it.
struct ScrollTest : Page {
    Object& view = build(R"(<object>
        <panel clip="0 0 200 300"/><scrollView/>
        <object name="rows" position="0 100"><grid cell="200 100" columns="1"/></object>
    </object>)");
    ScrollView& scroll = *view.get<ScrollView>();

    void SetUp() override {
        Object& rows = *view.child("rows");
        // All six start at the same place; the grid has to lay them out before a test can touch
        // one by its position.
        for (const char* name : {"a", "b", "c", "d", "e", "f"}) button(name, {0, 0}, {200, 100}, &rows);
        rows.get<Grid>()->layOut();
    }
    // Two seconds, enough for gliding and springing back to come to rest.
    void settle() {
        for (int i = 0; i < 120; ++i) game.step();
    }
};

TEST_F(ScrollTest, AFingerThatMovesOnScrollsInsteadOfTapping) {
    tap({0, 100});
    touches.press(0, {0, -100});
    touches.move(0, {3, -97});  // fingers tremble a little when they tap
    touches.release(0, {3, -97});
    EXPECT_EQ(take(), "a c ");
    touches.press(0, {0, -100});
    // Once the finger has gone too far for a tap, the touch belongs to the list, and the button
    // under it gets no click on release.
    touches.move(0, {0, -50});
    touches.move(0, {0, 50});
    EXPECT_GT(scroll.scrolled().y, 0.2f);
    touches.release(0, {0, 50});
    EXPECT_EQ(take(), "");
    // At the end the content has moved up by 300, which brings "f" from -400 to -100.
    scroll.setScrolled({0, 1});
    tap({0, -100});
    EXPECT_EQ(take(), "f ");
    scroll.resetPosition();
    tap({0, 100});
    EXPECT_EQ(take(), "a ");
}

TEST_F(ScrollTest, AFingerOnARunningListStopsItAndTapsNothing) {
    touches.press(0, {0, -100});
    // 20 a step gives the list speed, so that it still runs after the release.
    for (int i = 0; i < 5; ++i) {
        touches.move(0, {0, -100 + 20 * i});
        game.step();
    }
    touches.release(0, {0, -20});
    game.step();
    const float before = view.transform().position().y;
    game.step();
    EXPECT_GT(view.transform().position().y, before);
    // The press stops the list and is used up by that; only the next tap reaches a button again.
    tap({0, 0});
    EXPECT_EQ(take(), "");
    const float stopped = view.transform().position().y;
    game.step();
    EXPECT_NEAR(view.transform().position().y, stopped, 0.1f);
    tap({0, 0});
    EXPECT_NE(take(), "");
}

TEST_F(ScrollTest, AListStandsStillOnceTheFingerHasStopped) {
    touches.press(0, {0, -100});
    game.step();
    touches.move(0, {0, -50});
    touches.move(0, {0, 0});
    // A tenth of a second without a move: the speed from before has to be forgotten, or the
    // release would send the list gliding.
    for (int i = 0; i < 6; ++i) game.step();
    const float stopped = view.transform().position().y;
    touches.release(0, {0, 0});
    settle();
    EXPECT_EQ(view.transform().position().y, stopped);
}

TEST_F(ScrollTest, AListGlidesAsFarWithFewPicturesASecond) {
    // Draws the finger 60 upwards in 12 steps, reporting its place at each step or only at each
    // third. Its speed is the same both times, so the list should glide about equally far. Each
    // flick starts with a reset, so the order in which the two calls below are evaluated does not
    // matter.
    const auto flick = [this](int stepsInAPicture) {
        scroll.resetPosition();
        touches.press(0, {0, -100});
        for (int i = 1; i <= 12; ++i) {
            if (i % stepsInAPicture == 0) touches.move(0, {0, -100 + 5 * i});
            game.step();
        }
        touches.release(0, {0, -40});
        settle();
        return view.transform().position().y;
    };
    EXPECT_NEAR(flick(3) / flick(1), 1, 0.15f);
}

TEST_F(ScrollTest, ContentPulledBeyondItsEndSpringsBackWhateverIsTappedMeanwhile) {
    // The list is already at its beginning, so pulling it down moves it beyond its end. The second
    // round taps it while it springs back: the touch may stop a gliding list, but must not leave
    // this one hanging outside its limits.
    for (const bool isTapped : {false, true}) {
        touches.press(0, {0, 0});
        touches.move(0, {0, -20});
        touches.move(0, {0, -120});
        touches.release(0, {0, -120});
        const float pulled = view.transform().position().y;
        EXPECT_LT(pulled, -20);
        if (isTapped) {
            touches.press(0, {0, 0});
            touches.release(0, {0, 0});
        }
        settle();
        EXPECT_NEAR(view.transform().position().y, 0, 1);
    }
}

TEST_F(ScrollTest, AListLeavesNoGapAtItsEndWhenTheScreenShowsMoreOfIt) {
    game.step();
    scroll.setScrolled({0, 1});
    // The window now reaches down to -250 while the content still ends at -150, so the list has to
    // come down by 100 to close the gap.
    view.get<Panel>()->setClip({0, 0, 200, 500});
    panels.setScreen({1280, 1024});
    settle();
    EXPECT_NEAR(scroll.content().min.y, scroll.window().min.y, 1);
}

TEST_F(ScrollTest, ContentThatFitsDoesNotScroll) {
    const auto rows = view.child("rows")->children();
    // Three rows of 100 are left, which fill the window of 300 exactly.
    for (std::size_t i = 3; i < rows.size(); ++i) rows[i]->hide();
    touches.press(0, {0, 0});
    touches.move(0, {0, 30});
    // Since nothing scrolls, the touch stays with its button: "b" spans -50 to 50, so a release at
    // 30 is still a click.
    touches.release(0, {0, 30});
    settle();
    EXPECT_EQ(view.transform().position().y, 0);
    EXPECT_EQ(take(), "b ");
}

TEST_F(ScrollTest, ContentThatFitsIsCentredIfWanted) {
    // The list of the fixture lies in the same place and would otherwise take part in the touches.
    view.hide();
    Object& few = build(R"(<object>
        <panel clip="0 0 200 300"/><scrollView centred="yes"/><object name="rows"/>
    </object>)");
    // The button spans 20 to 120 where it is put, so the tap at 0 can hit it only after it has
    // been centred to -50 to 50.
    button("one", {0, 70}, {200, 100}, few.child("rows"));
    game.step();
    tap({0, 0});
    touches.press(0, {0, 0});
    touches.move(0, {0, 60});
    touches.release(0, {0, 60});
    settle();
    // Hitting at 40 and missing at 60 shows that the button is back in the centre after the drag.
    tap({0, 40});
    tap({0, 60});
    EXPECT_EQ(take(), "one one ");
}

TEST_F(ScrollTest, TheWheelAlsoMovesAListThatGoesSideways) {
    view.hide();
    Object& line = build(R"(<object>
        <panel clip="0 0 200 300"/><scrollView way="horizontal"/><object name="row"/>
    </object>)");
    // The content is 600 wide in a window of 200, so it can scroll sideways by 400.
    for (const float x : {0.0f, 200.0f, 400.0f}) button("one", {x, 0}, {200, 100}, line.child("row"));
    game.step();
    const auto turn = [&](vec2 way) {
        touches.wheel({0, 0}, way);
        settle();
        return line.get<ScrollView>()->scrolled().x;
    };
    const float down = turn({0, 60});
    EXPECT_GT(down, 0.1f);
    EXPECT_GT(turn({-60, 0}), down + 0.1f);
    // Turning by 60 downwards and by 60 to the side went the same way, so 120 back undoes both.
    EXPECT_NEAR(turn({0, -120}), 0, 0.01f);
}

// A list whose rows are made from a prefab as they are needed. Its callback notes each item in
// made and names the row after it, so the tests can tell which rows were filled, when and in which
// order. It also runs in later steps, long after show() has returned.
struct CellsTest : Page {
    Object& view = build(R"(<object>
        <panel clip="0 0 200 300"/><scrollView/>
        <object name="rows" position="0 100"><grid cell="200 100" columns="1"/><cells of="prefab/widgets/ListRow"/></object>
    </object>)");
    ScrollView& scroll = *view.get<ScrollView>();
    Cells& rows = view.at<Cells>("rows");
    std::vector<int> made;

    void show(int count) {
        std::vector<int> items(static_cast<std::size_t>(count));
        std::iota(items.begin(), items.end(), 0);
        rows.show(items, [this](Object& row, int item) {
            made.push_back(item);
            row.setName(std::to_string(item));
        });
    }
    // Returns the items whose rows were made while what() ran, in the order of making; earlier
    // ones are cleared away first.
    std::vector<int> makes(auto what) {
        made.clear();
        what();
        return made;
    }
    void finish() {
        // The limit of 100 steps lets a list that never becomes whole fail its test instead of
        // hanging it.
        for (int i = 0; i < 100 && !rows.isWhole(); ++i) game.step();
    }
};

TEST_F(CellsTest, VisibleCellsAreMadeFirstAndTheOthersAFewAtATime) {
    using Rows = std::vector<int>;
    EXPECT_EQ(makes([this] { show(100); }), (Rows{0, 1, 2, 3, 99}));  // the last one shows where the content ends
    game.step();
    const float length = scroll.content().size().y;
    // 100 rows are 10000 high, less the window of 300 leaves 9700 to scroll; half of that is 4850,
    // so row 48 is at the top and its surroundings come next.
    scroll.setScrolled({0, 0.5f});
    const Rows next = makes([this] { game.step(); });
    // This has to be an ASSERT, because front() below must not be called on an empty vector.
    ASSERT_GT(next.size(), 3u);
    EXPECT_LT(next.size(), 15u);
    EXPECT_NEAR(next.front(), 48, 3);
    // Asking for a cell makes it at once, ahead of its turn; asking again returns the same one
    // without filling it anew.
    EXPECT_EQ(makes([this] { rows.cell(77); }), Rows{77});
    EXPECT_EQ(makes([this] { rows.cell(77); }), Rows{});
    finish();
    // The last row was there from the start, so the content had its full length, and a scroll
    // position its meaning, before the rows between were made.
    EXPECT_EQ(scroll.content().size().y, length);
    // They are in order in the tree, too, so that the grid can lay them out again.
    const auto all = rows.object().children();
    ASSERT_EQ(all.size(), 100u);
    for (int i = 0; i < 100; ++i) EXPECT_EQ(all[static_cast<std::size_t>(i)]->name(), std::to_string(i));
}

TEST_F(CellsTest, ACellCanBeRemovedAndAllCanBeReplacedAtAnyTime) {
    show(50);
    rows.cell(1)->destroy();
    // With row 1 gone, 29 rows lie above row 30, hence -2900, and 48 above row 49, hence -4800.
    // The places count the rows that are left, while cell() keeps the old numbers and returns null
    // for the removed one.
    rows.object().get<Grid>()->layOut();
    EXPECT_EQ(rows.cell(1), nullptr);
    EXPECT_EQ(rows.cell(30)->transform().position().y, -2900);
    finish();
    EXPECT_EQ(rows.object().children().size(), 49u);
    EXPECT_EQ(rows.cell(49)->transform().position().y, -4800);
    // Both new rows fit into the window, so the list is whole without a step, and none of the 49
    // old rows remains among the children.
    show(2);
    EXPECT_TRUE(rows.isWhole());
    EXPECT_EQ(rows.object().children().size(), 2u);
}

TEST_F(WidgetTest, AGridSkipsHiddenObjectsUnlessItKeepsTheirPlaces) {
    // Builds a new object for each setting. The first raw string ends after the opening quote of
    // the attribute and the second begins with its closing quote, so the value lands between them.
    const auto places = [this](const std::string& keepsHidden) {
        const Object& object = build(R"(<object>
            <grid cell="10 20" columns="2" keepsHidden=")" +
                                     keepsHidden + R"("/>
            <object name="a"/><object name="hidden" active="no"/><object name="b"/><object name="c"/>
        </object>)");
        std::vector<vec2> all;
        for (const char* name : {"a", "b", "c"}) all.emplace_back(object.child(name)->transform().position());
        return all;
    };
    EXPECT_EQ(places("no"), (std::vector<vec2>{{0, 0}, {10, 0}, {0, -20}}));
    // The hidden object keeps the second place, (10, 0), which pushes "b" into the next line.
    EXPECT_EQ(places("yes"), (std::vector<vec2>{{0, 0}, {0, -20}, {10, -20}}));
}

TEST_F(WidgetTest, ARowStaysCentredWhateverItContains) {
    Object& object = build(R"(<object>
        <sideBySide gap="10" room="200" ground="ground" margin="5"/>
        <sprite name="ground" size="1 50"/><sprite name="coin" size="40"/><sprite name="gem" size="60" active="no"/>
        <sprite name="number" size="90 30" pivot="0 0.5"/>
    </object>)");
    const auto xOf = [&](const char* name) { return object.child(name)->transform().position().x; };
    game.step();
    // 40 + 10 + 90 make 140, so the row runs from -70 to 70: the coin has its middle at -50, and
    // the number, placed by its left edge, begins at -20. The inactive gem takes no room. The
    // ground adds the margin of 5 on both sides, which makes 150.
    EXPECT_EQ(xOf("coin"), -50);
    EXPECT_EQ(xOf("number"), -20);
    EXPECT_EQ(object.at<Sprite>("ground").size().x, 150);
    object.at("coin").hide();
    game.step();
    EXPECT_EQ(xOf("number"), -45);
    // 400 is twice the room of 200, so the whole object is scaled by a half.
    object.at<Sprite>("number").setWidth(400);
    game.step();
    EXPECT_EQ(object.transform().scale().x, 0.5f);
}

TEST_F(WidgetTest, LongNumbersAreGroupedButNotColourCodes) {
    Label& label = *build(R"(<object><label size="40" groups="yes" evenDigits="yes"/></object>)").get<Label>();
    // The comma sets the text first and then measures it, so each call leaves the label with its
    // own text.
    const auto widthOf = [&](std::string_view text) { return label.setText(text), label.textSize().x; };
    EXPECT_GT(widthOf("1234"), widthOf("12") + widthOf("34"));
    // The digits inside the codes are not part of a number, and a code between 12 and 34 keeps
    // them from being grouped as 1234, so no gap adds to the width.
    EXPECT_EQ(widthOf("[575454]12[35BF15]34[-][-]"), widthOf("12") + widthOf("34"));
}

TEST_F(WidgetTest, ALabelShrinksIntoItsBoxAndColoursItsParts) {
    Object& object = build(R"(<object>
        <sprite size="200 60"/><label name="text" text="ab" size="40" margin="20 5"/>
    </object>)");
    Label& label = *object.child("text")->get<Label>();
    // The sprite of 200 by 60 less the margin of 20 and 5 on each side.
    EXPECT_EQ(label.size(), vec2(160, 50));
    label.setText("much longer than the button");
    EXPECT_LE(label.textSize().x, 160.5f);
    EXPECT_LT(label.drawnSize(), 40);
    object.get<Sprite>()->setSize({1000, 60});
    // The size is worked out again from the box, so a label that was shrunk returns to its own 40
    // once there is room.
    EXPECT_EQ(label.drawnSize(), 40);

    object.get<Sprite>()->setTint({1, 1, 1, 0});
    // Codes nest and [-] goes back by one: "d" is red again after the blue "c", and "e" has the
    // colour of the label. The last two digits are the alpha, 80 being 128 of 255.
    label.setText("a[ff0000]b[0000ff80]c[-]d[-]e");
    panels.refresh();
    std::vector<std::uint32_t> colours;
    const auto corners = panel.batch().vertices();
    // Each letter has four corners of one colour, so one of them is enough. The first four belong
    // to the sprite, which is in the batch even with an alpha of 0.
    for (std::size_t i = 4; i < corners.size(); i += 4) colours.push_back(corners[i].colour);
    const std::uint32_t white = Batch::pack({}), red = Batch::pack({1, 0, 0}),
                        blue = Batch::pack({0, 0, 1, 128 / 255.0f});
    EXPECT_EQ(colours, (std::vector{white, red, blue, red, white}));
}

TEST_F(WidgetTest, ALabelKeepsToTheTopOrTheBottomOfItsBoxAndStillShrinksIntoIt) {
    Object& object = build(R"(<object>
        <label name="top" box="200 100" verticalAlign="top"/><label name="bottom" box="200 100" verticalAlign="bottom"/>
    </object>)");
    const auto footOf = [&](const char* name, std::string_view text) {
        Label& label = *object.child(name)->get<Label>();
        label.setText(text);
        EXPECT_LE(label.textSize().y, 100);
        return label.caret(0).y;  // of the first line
    };
    EXPECT_GT(footOf("top", "one"), 15);
    EXPECT_NEAR(footOf("bottom", "one"), -50, 0.01f);
    const std::string_view many = "one\ntwo\nthree\nfour\nfive\nsix\nseven\neight";
    // Eight lines are too high for 100 and shrink until they fill the box; then both alignments
    // put the first line in the same place.
    EXPECT_NEAR(footOf("top", many), footOf("bottom", many), 1);  // both fill it
}

TEST_F(WidgetTest, ASpriteShowsAFileThatWasNeverPacked) {
    const Folder folder;
    // Four bytes a pixel: 3 x 2 x 4 = 24, and 9000 x 1 x 4 = 36000 below.
    ASSERT_TRUE(writeImage(folder / "photo.png", {{3, 2}, std::vector<std::uint8_t>(24, 200)}));
    ASSERT_TRUE(writeImage(folder / "endless.png", {{9000, 1}, std::vector<std::uint8_t>(36000, 200)}));
    EXPECT_TRUE(readImage(folder / "photo.png"));
    EXPECT_FALSE(readImage(folder / "endless.png")) << "a small file can fill the memory";
    // The stream is a temporary, so the file is written and closed by the end of this statement,
    // before the sprite reads it.
    std::ofstream(folder / "broken.png") << "no picture";
    Sprite& sprite = *build("<object><sprite/></object>").get<Sprite>();
    EXPECT_TRUE(sprite.setFile(folder / "photo.png"));
    EXPECT_FALSE(sprite.setFile(folder / "broken.png"));
    // A file that cannot be read leaves the sprite with the picture it had.
    EXPECT_EQ(sprite.size(), vec2(3, 2));
}

TEST_F(WidgetTest, AnObjectSpringsInEachTimeItIsShown) {
    Object& object = build(R"(<object scale="2" alpha="0.4"><springIn delay="0.1" duration="0.2"/></object>)");
    // Six steps are the delay of 0.1: the object waits unseen at 0.8 of its own scale, 1.6. Twelve
    // more are the duration and bring it to its own 2 and 0.4. The second round shows that these
    // are still the goal after it was hidden and shown again.
    for (int showing = 0; showing < 2; ++showing) {
        for (int i = 0; i < 6; ++i) game.step();
        EXPECT_EQ(object.transform().scale().x, 1.6f);
        EXPECT_EQ(object.transform().alpha(), 0);
        for (int i = 0; i < 12; ++i) game.step();
        EXPECT_EQ(object.transform().scale().x, 2);
        EXPECT_EQ(object.transform().alpha(), 0.4f);
        object.hide();
        object.show();
    }
}

TEST_F(WidgetTest, AButtonGrowsAndShrinksFromItsPresentSize) {
    Object& object = build(R"(<object><sprite size="100"/><button/><pressScale hover="2.1" pressed="1.9"/></object>)");
    const auto scale = [&] {
        game.step();
        return object.transform().scale().x;
    };
    // One step passes at a scale of 1 before it is changed, so a widget that kept the first scale
    // it saw would return to 1 at the end instead of 2.
    scale();
    object.transform().setScale(2);  // as when it is fitted to the screen later
    touches.hover({0, 0});
    // The two values are scales to reach and not factors: at a scale of 2 the hover gives 2.1, not
    // 4.2.
    EXPECT_EQ(scale(), 2.1f);
    touches.press(0, {0, 0});
    EXPECT_EQ(scale(), 1.9f);
    touches.release(0, {0, 0});
    touches.hover({500, 0});
    EXPECT_EQ(scale(), 2);
}

TEST_F(WidgetTest, AnAnimationShowsItsPicturesInTurnAndEnds) {
    Object& object =
        build(R"(<object><sprite size="10"/><frames pictures="fox, wolf, frog" pause="0.05" loops="no"/></object>)");
    const Sprite& sprite = *object.get<Sprite>();
    game.step();
    // A pause of 0.05 is three steps, so after five steps in all the second picture is showing.
    for (int i = 0; i < 4; ++i) game.step();
    EXPECT_EQ(sprite.picture(), "wolf");
    for (int i = 0; i < 10; ++i) game.step();
    EXPECT_EQ(sprite.picture(), "frog");
    EXPECT_FALSE(object.get<FrameAnimation>()->isPlaying());
    object.get<FrameAnimation>()->play();
    // play() begins again with the first picture at once, without waiting for a step.
    EXPECT_EQ(sprite.picture(), "fox");
}

}  // namespace
