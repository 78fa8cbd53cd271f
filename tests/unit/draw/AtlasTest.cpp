#include "engine/draw/Atlas.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Log.h"
#include "tests/Folder.h"

namespace {

Image plain(ivec2 size) {
    return {size, std::vector<std::uint8_t>(static_cast<std::size_t>(size.x) * size.y * 4, 255)};
}

TEST(AtlasTest, PicturesOfThePackAreMeasuredInPixelsOfTheLayout) {
    const Folder folder;
    std::ofstream(folder / "pictures.tsv")
        << "# as the asset build writes it\n"
           "name\tpage\tx\ty\tw\th\toffsetX\toffsetY\tfullW\tfullH\tleft\ttop\tright\tbottom\tdetail\n"
           "fox\t1\t64\t128\t100\t50\t20\t10\t200\t100\t8\t6\t4\t2\t2\n"
           "broken\t1\t64\n";
    const FaultCatcher faults;
    Pages pages;
    Atlas atlas(pages, folder.path());
    EXPECT_NE(faults.all().find("pictures.tsv:4"), std::string::npos);
    EXPECT_EQ(pages.count(), 1);  // its page is only read once it is needed
    const Picture& fox = atlas.get("fox");
    EXPECT_EQ(pages.count(), 2);
    EXPECT_EQ(fox.page, 1);
    EXPECT_EQ(fox.size, vec2(100, 50));
    EXPECT_EQ(fox.border, vec4(4, 3, 2, 1));
    EXPECT_EQ(fox.left, 64 * 32);
    EXPECT_LT(glm::distance(fox.inner.min, vec2(0.1f, 0.4f)) + glm::distance(fox.inner.max, vec2(0.6f, 0.9f)), 1e-5f);

    EXPECT_EQ(atlas.get("wolf").size, vec2(0));
    atlas.get("wolf");
    const std::string told = faults.all();
    EXPECT_NE(told.find("wolf"), std::string::npos);
    EXPECT_EQ(told.find("wolf"), told.rfind("wolf"));
}

TEST(AtlasTest, APhotoThatComesAgainTakesNoFurtherRoom) {
    const Folder folder;
    const FaultCatcher faults;
    Pages pages;
    Atlas atlas(pages, folder.path());
    const Picture& face = atlas.add("face", plain({300, 200}));
    const std::uint16_t left = face.left, top = face.top;
    for (int i = 0; i < 100; ++i) EXPECT_EQ(&atlas.add("face", plain({300, 200})), &face);
    EXPECT_TRUE(face.left == left && face.top == top);
    EXPECT_EQ(pages.count(), 1);
    atlas.add("face", plain({100, 100}));
    EXPECT_EQ(face.size, vec2(100));
}

TEST(PagesTest, PicturesNeverTouchAndFullPagesAreFollowedByOthers) {
    Pages pages;
    std::vector<Picture> all;
    for (int i = 0; i < 3000; ++i) {
        const ivec2 size(10 + i * 7 % 90, 10 + i * 13 % 70);
        all.push_back(pages.add(size, plain(size).pixels));
    }
    EXPECT_GT(pages.count(), 1);
    constexpr int gap = 4 * 32;  // pixels, as places are counted
    for (std::size_t i = 0; i < all.size(); ++i)
        for (std::size_t j = 0; j < i; ++j)
            ASSERT_TRUE(all[i].page != all[j].page || all[i].left >= all[j].right + gap - 1 ||
                        all[j].left >= all[i].right + gap - 1 || all[i].top >= all[j].bottom + gap - 1 ||
                        all[j].top >= all[i].bottom + gap - 1)
                << i << " and " << j;
}

}  // namespace
