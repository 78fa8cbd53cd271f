/*
 * Checks when the contents of new or changed panels appear while the game is hurried, and that
 * nothing goes missing in the meantime. The fixture writes a folder of large pictures, gives the
 * game an Atlas over it and puts up a lobby panel. The tests then add or change objects and drive
 * the game by hand with Game::step and Panels::refresh. They read the outcome from the batch of a
 * panel and from whether the workshop is still busy.
 */
#include "engine/draw/Workshop.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Squeeze.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/text/Font.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/widget/Dismiss.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sprite.h"
#include "tests/Folder.h"

namespace {

/// A hurried game with a visible panel, and with pictures that take longer to read than a frame may wait.
struct WorkshopTest : testing::Test {
    static constexpr int pictures = 12;

    // Declared before the game and so destroyed after it, which keeps the folder in place for as
    // long as the game may read from it. The references below need the game in turn.
    const Folder folder;
    Game game;
    Panels& panels = game.part<Panels>();
    Workshop& workshop = game.part<Workshop>();

    WorkshopTest() {
        constexpr int side = 400;
        const std::string pixels = squeeze(std::vector<std::uint8_t>(std::size_t(side) * side * 4, 255));
        std::ofstream bytes(folder / "pictures.bin"), table(folder / "pictures.tsv");
        table
            << "name\tfrom\tbytes\thalfBytes\tw\th\toffsetX\toffsetY\tfullW\tfullH\tleft\ttop\tright\tbottom\tdetail\n";
        for (int i = 0; i < pictures; ++i) {
            // Asks for the position before the picture is written, since that is where it starts.
            // If a squeezed picture has n bytes, the rows say 0, n, 2n and so on.
            table << i << '\t' << bytes.tellp() << '\t' << pixels.size()
                  << "\t0\t400\t400\t0\t0\t400\t400\t0\t0\t0\t0\t1\n";
            bytes << pixels;
        }
        // Closing flushes both streams, so the Atlas finds complete files.
        bytes.close(), table.close();
        game.provide<Atlas>(std::make_unique<Atlas>(game.part<Pages>(), workshop, folder.path()));
        game.world().add<Panel>("lobby").object().addChild("ground").add<Sprite>().setSize(vec2(100));
        panels.setHurried(true);
        for (int i = 0; i <= 10; ++i) game.step(), panels.refresh();
    }
    /// A panel with all pictures and as many texts.
    Panel& open() { return fill(game.world().add<Panel>("shop")); }
    static Panel& fill(Panel& panel) {
        for (int i = 0; i < pictures; ++i) {
            addSprite(panel.object(), PictureName::fromOutside(std::to_string(i)), vec2(400));
            panel.object().addChild("text").add<Label>().setText("Hero");
        }
        return panel;
    }
};

TEST_F(WorkshopTest, ANewPanelAppearsOnceItIsCompleteWithoutHoldingUpFrames) {
    Panel& shop = open();
    game.step();
    panels.refresh();
    // One refresh is too short for twelve large pictures, and the panel stays wholly empty rather
    // than showing some of them.
    EXPECT_TRUE(shop.isEmpty());
    EXPECT_TRUE(workshop.isBusy());
    while (shop.isEmpty()) panels.refresh();
    EXPECT_FALSE(workshop.isBusy());
    // Each picture counts once and each "Hero" four times, once for each letter: 12 + 12 * 4 = 60.
    EXPECT_EQ(shop.batch().size(), pictures * 5);
    // The same revision after another refresh shows that a complete panel is not filled again.
    const std::uint32_t filled = shop.batch().revision();
    panels.refresh();
    EXPECT_EQ(shop.batch().revision(), filled);
}

/// Otherwise the lobby would flash up between the room of a team and the page on which it waits for rivals.
TEST_F(WorkshopTest, AClosedPageStaysUntilTheOneThatOpensInItsPlaceIsComplete) {
    Panel& pages = game.world().add<Panel>("pages");
    Object& room = pages.object().addChild("room").add<Panel>().object();
    // Without something to see in the room, the loop below could not tell whether the room stays.
    room.addChild("ground").add<Sprite>().setSize(vec2(100));
    game.step();
    panels.refresh();
    dismiss(room);
    const Panel& next = fill(pages.object().addChild("next").add<Panel>());
    while (next.isEmpty()) {
        game.step();
        panels.refresh();
        // Tested in every round, because a single empty frame would already be a flash.
        ASSERT_FALSE(pages.isEmpty());
    }
    for (int i = 0; i < 20; ++i) game.step();
    EXPECT_EQ(pages.object().children().size(), 1U) << "then it fades";
}

/// Takes longer to draw than a hurried frame may spend on what is new.
struct Laborious final : Drawable {
    void draw(Batch&) override {
        // Spins without adding anything to the batch, so the corners that the test finds come from
        // the number.
        const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(2);
        while (std::chrono::steady_clock::now() < end) {
        }
    }
};

TEST_F(WorkshopTest, ACountdownShowsEachDigitAtOnceHoweverLongTheRestOfThePanelTakes) {
    Panel& panel = game.world().add<Panel>("clock");
    panel.object().addChild("rest").add<Laborious>();
    Label& number = panel.object().addChild("number").add<Label>();
    number.setFontSize(250);  // so large that a single digit takes longer, too
    number.setOutline(10);
    // Each digit gets a single refresh before it is checked, so one that comes a frame late fails.
    for (int left = 9; left > 0; --left) {
        number.setNumber(left);
        game.step();
        panels.refresh();
        const auto corners = panel.batch().vertices();
        EXPECT_TRUE(!corners.empty() && corners.front().colour != 0) << left;
    }
}

TEST_F(WorkshopTest, NoTextIsMissingWhenThePlayerChoosesAnotherLanguage) {
    Label& title = game.world().add<Panel>("settings").object().addChild("title").add<Label>();
    title.setFontSize(100);
    game.part<Fonts>().choose("ru");
    title.setText("Настройки звука и музыки");
    game.step();
    panels.refresh();
    EXPECT_FALSE(workshop.isBusy());
}

TEST_F(WorkshopTest, NoTextIsMissingWhileThePlayerResizesTheWindow) {
    Label& title = game.world().add<Panel>("settings").object().addChild("title").add<Label>();
    title.setFontSize(100);
    title.setText("Settings for sound and music");
    // The check follows the first refresh at each height, so letters that were put off until a
    // later frame would show up as a busy workshop.
    for (const float height : {722, 780, 900}) {
        panels.setScreen({1920, height});
        panels.refresh();
        EXPECT_FALSE(workshop.isBusy()) << height;
        game.step();
    }
}

TEST_F(WorkshopTest, AnUnhurriedGameShowsEverythingAtOnce) {
    panels.setHurried(false);
    const Panel& shop = open();
    game.step();
    panels.refresh();
    EXPECT_EQ(shop.batch().size(), pictures * 5);
    EXPECT_FALSE(shop.isEmpty());
}

TEST_F(WorkshopTest, AGameMayEndWhileTheWorkshopIsBusy) {
    open();
    panels.refresh();
    // What matters comes after this line: the fixture destroys the game while work is still
    // pending.
    EXPECT_TRUE(workshop.isBusy());
}

}  // namespace
