/*
 * Checks how pictures get from a pack on the disk, or from memory, into shared pages. The packed
 * tests write a small pack into a folder of their own, open an atlas on it and ask for pictures at
 * several zooms, reading from the pending uploads of the pages what was really loaded. Faults are
 * caught as text, which shows whether a problem is told, and told just once. The remaining tests
 * fill pages directly and look at the places they give out.
 */
#include "engine/draw/Atlas.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/Squeeze.h"
#include "tests/Folder.h"

namespace {

// Every byte is 255, so the picture is opaque white, with four bytes to a pixel.
Image plain(ivec2 size) {
    return {size, std::vector<std::uint8_t>(static_cast<std::size_t>(size.x) * size.y * 4, 255)};
}

/// A pack of one picture, 100 x 50 of its 200 x 100 pixels, whose left half is red and whose right half is blue.
struct PackedTest : testing::Test {
    const Folder folder;
    const FaultCatcher faults;
    Pages pages;
    Workshop workshop;

    std::optional<Atlas> atlas(std::string_view whole, std::string_view half) {
        // Five dots come first, so the whole picture starts at byte 5, as its row in the table
        // says, and the half-sized one follows it directly.
        std::ofstream(folder / "pictures.bin") << "....." << whole << half;
        // The last row stops after three columns. It is the fourth line of the table, after the
        // remark, the heading and the fox, which is where a test expects the fault.
        std::ofstream(folder / "pictures.tsv")
            << "# as the asset build writes it\n"
               "name\tfrom\tbytes\thalfBytes\tw\th\toffsetX\toffsetY\tfullW\tfullH\tleft\ttop\tright\tbottom\tdetail\n"
               "fox\t5\t"
            << whole.size() << '\t' << half.size() << "\t100\t50\t20\t10\t200\t100\t8\t6\t4\t2\t2\nbroken\t1\t64\n";
        // Clears what the new pages had to upload themselves, so that later calls return only what
        // the atlas adds.
        pages.takeUploads();
        return std::optional<Atlas>(std::in_place, pages, workshop, folder.path());
    }
    static std::string redAndBlue(ivec2 size) {
        std::vector<std::uint8_t> pixels;
        for (int i = 0; i < size.x * size.y; ++i)
            for (const int part : {i % size.x < size.x / 2 ? 255 : 0, 0, i % size.x < size.x / 2 ? 0 : 255, 255})
                pixels.push_back(static_cast<std::uint8_t>(part));
        return squeeze(pixels);
    }
};

TEST_F(PackedTest, APictureIsMeasuredInPixelsOfTheLayout) {
    auto all = atlas(redAndBlue({100, 50}), redAndBlue({50, 25}));
    EXPECT_NE(faults.all().find("pictures.tsv:4"), std::string::npos);
    const Picture& fox = all->get("fox");
    EXPECT_EQ(fox.size, vec2(100, 50));
    // A detail of 2 means two pixels of the file to one of the layout: 200 x 100 becomes 100 x 50,
    // and the borders 8, 6, 4, 2 are halved too.
    EXPECT_EQ(fox.border, vec4(4, 3, 2, 1));
    // The stored part starts 20 of 200 pixels from the left and is 100 wide, hence 0.1 to 0.6.
    // Downwards it takes 10 to 60 of 100 pixels, which is 0.4 to 0.9 when counted from the bottom.
    EXPECT_LT(glm::distance(fox.inner.min, vec2(0.1f, 0.4f)) + glm::distance(fox.inner.max, vec2(0.6f, 0.9f)), 1e-5f);

    EXPECT_EQ(all->get("wolf").size, vec2(0));
    all->get("wolf");
    const std::string told = faults.all();
    EXPECT_NE(told.find("wolf"), std::string::npos);
    // The first and the last mention are the same one, so asking twice for a missing picture is
    // told once.
    EXPECT_EQ(told.find("wolf"), told.rfind("wolf"));
}

TEST_F(PackedTest, PixelsAreLoadedWhenDrawnAndOnlyInTheNeededSize) {
    auto all = atlas(redAndBlue({100, 50}), redAndBlue({50, 25}));
    const Picture& fox = all->get("fox");
    EXPECT_TRUE(pages.takeUploads().empty());
    // What is uploaded to draw at a zoom: the colours of its left and right edge, and its size.
    const auto taken = [&](float zoom) {
        const Spot& spot = fox.at(zoom);
        const auto uploads = pages.takeUploads();
        if (uploads.empty()) return std::tuple{0u, 0u, 0, 0};
        const auto& [page, at, size, pixels] = uploads.front();
        constexpr int pixel = 65536 / Pages::side;
        // A spot counts in 65536ths of a page. Dividing by the units in a pixel and subtracting
        // the place of the upload gives the picture's place within the uploaded sheet, which also
        // has a rim around it.
        const ivec2 low = ivec2(spot.left, spot.top) / pixel - at,
                    extent = ivec2(spot.right, spot.bottom) / pixel - at - low;
        const std::size_t row = static_cast<std::size_t>(low.y * size.x);
        // The first of these pixels is at the very left of the sheet and the second is just past
        // the picture's right side. Both belong to the rim, so they show that the edge colours are
        // repeated there.
        return std::tuple{pixels[row], pixels[row + low.x + extent.x], extent.x, extent.y};
    };
    constexpr std::uint32_t red = 0xff0000ff, blue = 0xffff0000;
    // At zoom 1 the 100 stored pixels cover 50 of the layout, so the half-sized version is enough.
    // It serves up to 1.4, and from 1.5 the whole one is loaded, which then stays in use for
    // smaller zooms as well.
    EXPECT_EQ(taken(1), std::tuple(red, blue, 50, 25));
    EXPECT_EQ(taken(1.4f), std::tuple(0u, 0u, 0, 0)) << "they are there already";
    EXPECT_EQ(taken(1.5f), std::tuple(red, blue, 100, 50));
    EXPECT_EQ(taken(9), std::tuple(0u, 0u, 0, 0));
    EXPECT_EQ(taken(0.1f), std::tuple(0u, 0u, 0, 0));
}

TEST_F(PackedTest, UnreadablePixelsAreReportedOnceAndShowNothing) {
    // The second sample is properly squeezed but cut off after 20 bytes, so the damage shows only
    // while it is being unpacked.
    for (const std::string& damaged :
         {std::string("no pixels at all"), redAndBlue({50, 25}).substr(0, 20), std::string()}) {
        auto all = atlas(damaged, damaged);
        // Measured after the atlas is made, because the broken row of the table is reported then
        // and must not be mistaken for the fault of the pixels.
        const std::size_t before = faults.all().size();
        EXPECT_TRUE(all->get("fox").at(1).isEmpty());
        const std::size_t told = faults.all().size();
        EXPECT_GT(told, before);
        EXPECT_TRUE(all->get("fox").at(1).isEmpty());
        EXPECT_EQ(faults.all().size(), told);
    }
}

TEST(AtlasTest, APhotoThatIsAddedAgainTakesNoMoreRoom) {
    const Folder folder;
    const FaultCatcher faults;
    Pages pages;
    Workshop workshop;
    Atlas atlas(pages, workshop, folder.path());
    const Picture& face = atlas.add("face", plain({300, 200}));
    const std::uint16_t left = face.spot.left, top = face.spot.top;
    // Adding under a known name has to fill the existing picture, so that references such as
    // `face` stay valid and see the new content.
    for (int i = 0; i < 100; ++i) EXPECT_EQ(&atlas.add("face", plain({300, 200})), &face);
    EXPECT_TRUE(face.spot.left == left && face.spot.top == top);
    EXPECT_EQ(pages.count(), 1);
    atlas.add("face", plain({100, 100}));
    EXPECT_EQ(face.size, vec2(100));
}

TEST(PagesTest, PicturesNeverTouchAndNewPagesFollowFullOnes) {
    Pages pages;
    Workshop workshop;
    std::vector<Spot> all;
    for (int i = 0; i < 3000; ++i) {
        // Widths run from 10 to 99 and heights from 10 to 79 in a mixed order, and every other
        // picture has the other kind of rim.
        const ivec2 size(10 + i * 7 % 90, 10 + i * 13 % 70);
        all.push_back(
            pages.add(Pages::sheet(size, plain(size).pixels, i % 2 ? Pages::Rim::edge : Pages::Rim::clear)).spot);
    }
    EXPECT_GT(pages.count(), 1);
    constexpr int gap = 4 * 32;  // 4 pixels, in the units of `Spot`
    // Two pictures on one page must be apart in at least one direction. One unit less than the gap
    // is accepted, for rounding.
    for (std::size_t i = 0; i < all.size(); ++i)
        for (std::size_t j = 0; j < i; ++j)
            ASSERT_TRUE(all[i].page != all[j].page || all[i].left >= all[j].right + gap - 1 ||
                        all[j].left >= all[i].right + gap - 1 || all[i].top >= all[j].bottom + gap - 1 ||
                        all[j].top >= all[i].bottom + gap - 1)
                << i << " and " << j;
}

TEST(PagesTest, APictureLargerThanAPageIsRefusedAndLeavesTheOthersTheirRoom) {
    const FaultCatcher faults;
    Pages pages;
    // One is too wide and the other too high, so both directions are tested. The small picture
    // afterwards has to land on the first page, which shows that the refusals used up nothing.
    for (const ivec2 size : {ivec2(Pages::side * 2, 20), ivec2(20, Pages::side * 2)})
        EXPECT_TRUE(pages.add(size, plain(size).pixels).spot.isEmpty());
    EXPECT_EQ(pages.add({20, 20}, plain({20, 20}).pixels).spot.page, 0);
    EXPECT_EQ(pages.count(), 1);
}

}  // namespace
