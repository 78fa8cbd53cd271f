/*
 * Takes the picture packer from its tables to the pages that the game loads. The fixture writes a
 * few drawings and tables into a folder of its own, and read() turns them into a list of wanted
 * pictures. The tests then look at that list, draw from it with drawAll, or pack it and load the
 * result through an Atlas. Where a mistake is expected, a FaultCatcher has to exist before the
 * call that reports it, since the text of the fault is compared as well.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"
#include "engine/draw/Atlas.h"
#include "tests/Folder.h"
#include "tools/pack/Drawing.h"
#include "tools/pack/Pack.h"
#include "tools/pack/Tables.h"

namespace {

constexpr std::string_view square = R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10">
    <rect class="light" width="10" height="10" fill="#f00"/></svg>)";

/// The smallest assets that can be packed; each test changes one of the files.
class PackTest : public testing::Test {
protected:
    // The tables lean on one another: own.tsv gives tile the colour blue of colours.tsv, which
    // makes the tile_blue that skills.tsv and skin.tsv refer to. Renaming one entry here breaks
    // the others.
    PackTest() {
        write("pictures/tile.svg", square);
        write("pictures/level_2.svg", square);
        write("pictures/colours.tsv", "name\tlight\tstrong\tdark\tskills\nblue\t0000ff\t000080\t000040\tdefence\n");
        write("pictures/own.tsv", "name\tleft\ttop\tright\tbottom\tdetail\tcolours\ntile\t\t\t\t\t1\tblue\n");
        write("pictures/names.tsv", "name\tpicture\tsize\n");
        write("pictures/skills.tsv", "icon\tpicture\nskill_a\ttile_blue .5 .2 0\n");
        write("CSV/skin.tsv", "picture\tskinId\twuqi_icon\n-\n-\n-\ntile_blue\t7\t-1\n");
        write("CSV/skill.tsv", "family\ticon\n-\n-\n-\ndefence\tskill_a_2\n");
        write("CSV/prop_config.tsv", "propSprite\nchar_7\n");
    }
    void write(const std::string& name, std::string_view text) {
        const auto file = folder_.path() / name;
        std::filesystem::create_directories(file.parent_path());
        // The stream is a temporary, so the text is flushed and the file closed before the next
        // statement reads it. An existing file is replaced as a whole.
        std::ofstream(file) << text;
    }
    auto read() { return readTables(folder_.path(), folder_.path()); }

    Folder folder_;
};

TEST_F(PackTest, ReportsWhereAMistakeIs) {
    const struct {
        const char *file, *text, *told;
    } cases[]{
        {"pictures/names.tsv", "name\tpicture\tsize\nfox\t1f98a\t64\n", "names.tsv:2: there is no picture 1f98a"},
        {"pictures/names.tsv", "name\tpicture\tsize\nfox\ttile_blue 1 x\t64\n", "names.tsv:2: not a picture, its size"},
        {"pictures/names.tsv", "name\tpicture\tsize\nfox\ttile_blue\tbig\n", "names.tsv:2: size cannot be big"},
        {"pictures/names.tsv", "name\tpicture\tsize\ntile_blue\ttile_blue\n",
         "names.tsv:2: tile_blue is already named"},
        {"pictures/own.tsv", "name\tcolours\ntile\tpink\n", "own.tsv:2: there is no colour pink"},
        {"pictures/own.tsv", "name\tcolours\ntile\tblue\nwall\t\n", "own.tsv:3: there is no"},
        {"pictures/colours.tsv", "name\tlight\tstrong\tdark\nblue\t0000ff\t000080\tdeep\n",
         "colours.tsv:2: dark is no colour"},
        {"CSV/skill.tsv", "family\ticon\n-\n-\n-\ndefence\tskill_b\n",
         "skill.tsv:5: skills.tsv has no picture for skill_b"},
        {"CSV/prop_config.tsv", "propSprite\nchar_7\nchar_8\n", "prop_config.tsv:3: there is no picture char_8"},
    };
    for (const auto& [file, text, told] : cases) {
        // The valid text is put back after each case. Otherwise the next case would fail over this
        // mistake as well as its own.
        const std::string before = readFile(folder_.path() / file).value();
        write(file, text);
        const FaultCatcher faults;
        // One mistake refuses the whole result. The check does not end the test, so the table is
        // still restored and the other cases run.
        EXPECT_FALSE(read());
        EXPECT_NE(faults.all().find(told), std::string::npos) << faults.all();
        write(file, before);
    }
}

TEST_F(PackTest, ReportsAPictureThatFitsNoPage) {
    auto pictures = read();
    ASSERT_TRUE(pictures);
    // The side is changed after reading, so it is pack() that has to refuse the picture and not
    // the tables.
    pictures->front().side = 2100;
    const FaultCatcher faults;
    EXPECT_FALSE(pack(*pictures, folder_.path() / "out"));
    EXPECT_NE(faults.all().find("larger than a page"), std::string::npos) << faults.all();
}

TEST_F(PackTest, ComposesAPictureFromItsLayers) {
    // The skill's picture lies on its tile, with a level in the corner. On the tile, its own size and offset shrink,
    // too.
    const auto pictures = read();
    ASSERT_TRUE(pictures);
    // The name comes from skill.tsv: skill_a of skills.tsv at level 2, which is why level_2.svg is
    // the third layer.
    const auto skill = std::ranges::find(*pictures, "skill_a_2", &Wanted::name);
    ASSERT_NE(skill, pictures->end());
    ASSERT_EQ(skill->layers.size(), 3u);
    EXPECT_EQ(skill->layers[0].size, 1);
    // skills.tsv asks for size .5 and offset .2. The tile scales both by the same idea: the size
    // ends below 0.5, and the offset between 0.1 and 0.2.
    EXPECT_LT(skill->layers[1].size, 0.5f);
    EXPECT_GT(skill->layers[1].centre.x, 0.1f);
    EXPECT_LT(skill->layers[1].centre.x, 0.2f);
    EXPECT_EQ(skill->layers[2].file.filename(), "level_2.svg");
}

TEST_F(PackTest, DrawsADarkLineAroundAPictureWithAnOutline) {
    // The row asks for size 20 and an outline of 3, and the drawing comes out 40 wide, twice the
    // size.
    write("pictures/names.tsv", "name\tpicture\tsize\toutline\nhero\ttile_blue\t20\t3\n");
    const auto pictures = read();
    ASSERT_TRUE(pictures);
    const auto hero = std::ranges::find(*pictures, "hero", &Wanted::name);
    const auto drawn = drawAll(std::span(&*hero, 1));
    ASSERT_TRUE(drawn);
    const Drawing& drawing = drawn->front();
    const int middle = drawing.size.x / 2, blue = 2;
    EXPECT_EQ(drawing.full, ivec2(40));  // the line does not add to the size
    EXPECT_EQ(drawing.at(middle, middle)[blue], 255);
    // Near the edge the blue is weak although the pixel is almost opaque, so this is the dark line
    // and not a faded rim of the tile.
    EXPECT_LT(drawing.at(2, middle)[blue], 150);
    EXPECT_GT(drawing.at(2, middle)[3], 200);
}

TEST_F(PackTest, WritesWhatTheGameReads) {
    const auto pictures = read();
    ASSERT_TRUE(pictures);
    ASSERT_TRUE(pack(*pictures, folder_.path() / "out"));
    Pages pages;
    Workshop workshop;
    Atlas atlas(pages, workshop, folder_.path() / "out");
    const Picture& tile = atlas.get("tile_blue");
    EXPECT_EQ(tile.size, vec2(10));
    // Loading may have queued uploads already. Taking them first leaves only the one that
    // tile.at(1) causes.
    pages.takeUploads();
    tile.at(1);
    const auto uploads = pages.takeUploads();
    ASSERT_EQ(uploads.size(), 1u);
    const Pages::Upload& sent = uploads.front();
    // The tile has its own colour, and its edge is repeated around it.
    for (int y = 0; y < 18; ++y)
        for (int x = 0; x < 18; ++x) ASSERT_EQ(sent.pixels[static_cast<std::size_t>(y * sent.size.x + x)], 0xffff0000u);
}

}  // namespace
