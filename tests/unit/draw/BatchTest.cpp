/*
 * Draws pies, nine-part panels, trimmed pictures and clipped pictures into a batch and measures
 * the corners that come out, without any graphics card. Two helpers reduce a batch to its bounds
 * and its covered area, which must match sums done by hand. Texture coordinates are compared too,
 * since a shape can have the right outline and still show the wrong part of its picture.
 */
#include "engine/draw/Batch.h"

#include <gtest/gtest.h>

namespace {

/// A picture that fills its page, so that texture coordinates are easy to read from the vertices.
Picture wholePage(vec2 size) {
    Picture picture;
    // With 60000 units across the page, a coordinate of 30000 is the middle of the picture, and
    // one pixel of a picture 60 wide is 1000.
    picture.spot.right = picture.spot.bottom = 60000;
    picture.size = size;
    return picture;
}

Rect boundsOf(const Batch& batch) {
    // The bounds start inside out, so that the first corner replaces both ends. An empty batch
    // returns them like that.
    Rect bounds{vec2(1e9f), vec2(-1e9f)};
    for (const Vertex& corner : batch.vertices()) {
        bounds.min = glm::min(bounds.min, vec2(corner.at));
        bounds.max = glm::max(bounds.max, vec2(corner.at));
    }
    return bounds;
}

float areaOf(const Batch& batch) {
    float area = 0;
    const auto all = batch.vertices();
    // Four corners make one quad, measured as the triangles 0-1-2 and 0-2-3. Each counts as
    // positive whichever way it winds, and overlapping quads count twice, so parts that overlap
    // would show up as too much area.
    for (std::size_t i = 0; i < all.size(); i += 4)
        for (const std::size_t third : {i + 2, i + 3}) {
            const vec2 a = all[third - 1].at - all[i].at, b = all[third].at - all[i].at;
            area += std::abs(a.x * b.y - a.y * b.x) / 2;
        }
    return area;
}

TEST(BatchTest, APieCoversItsShareClockwiseFromTheTop) {
    const Rect square = Rect::around(vec2(0), vec2(2));
    const Picture picture = wholePage(vec2(2));
    // The shares include none, all and values that end on a corner of the square or in the middle
    // of a side, where the outline needs a different number of corners.
    for (const float amount : {0.0f, 0.125f, 0.25f, 0.5f, 0.875f, 1.0f}) {
        Batch batch;
        batch.pie(Plane(), picture, square, 0, amount);
        EXPECT_NEAR(areaOf(batch), 4 * amount, 1e-4f) << amount;
    }
    Batch quarter;
    quarter.pie(Plane(), picture, square, 0, 0.25f);
    EXPECT_NEAR(boundsOf(quarter).min.x, 0, 1e-6f);
    EXPECT_NEAR(boundsOf(quarter).min.y, 0, 1e-6f);
    quarter.clear();
    // Starting at three quarters and going on for one more covers the upper left, so nothing may
    // reach right of the middle.
    quarter.pie(Plane(), picture, square, 0.75f, 0.25f);
    EXPECT_NEAR(boundsOf(quarter).max.x, 0, 1e-6f);
}

TEST(BatchTest, ANineSliceKeepsItsCornersAndFillsItsAreaAtAnySize) {
    Picture panel = wholePage({60, 60});
    panel.border = {10, 20, 10, 20};
    // The borders need 20 across and 40 down. The sizes 12 x 30 and 5 x 300 have less room than
    // that, so the corners must shrink there without overlapping or leaving the area.
    for (const vec2 size : {vec2(60), vec2(200, 90), vec2(200, 60), vec2(12, 30), vec2(5, 300)}) {
        const Rect area = Rect::around(vec2(7, 3), size);
        Batch batch;
        batch.sliced(Plane(), panel, area);
        EXPECT_NEAR(areaOf(batch), size.x * size.y, 0.01f * size.x * size.y) << size.x << " x " << size.y;
        EXPECT_LT(glm::distance(boundsOf(batch).min, area.min), 1e-3f);
        EXPECT_LT(glm::distance(boundsOf(batch).max, area.max), 1e-3f);
    }
    Batch batch;
    batch.sliced(Plane(), panel, {vec2(0), vec2(200, 90)});
    // The lower left of the nine parts is as large as that corner of the picture.
    EXPECT_EQ(vec2(batch.vertices()[1].at), vec2(10, 20));
    EXPECT_EQ(batch.vertices()[1].u, 10000);
    // The corner of the picture is 10 of 60 pixels wide, hence 10000. Its upper side is 20 pixels
    // above the bottom, and since v runs downwards that is 40 of 60, or 40000.
    EXPECT_EQ(batch.vertices()[1].v, 40000);

    // A partly filled bar ends within the stretched middle and keeps its corner.
    Batch part;
    part.sliced(Plane(), panel, {vec2(0), vec2(200, 90)}, {}, 1, {vec2(0), vec2(0.5f, 1)});
    EXPECT_EQ(boundsOf(part), (Rect{vec2(0), vec2(100, 90)}));
    EXPECT_EQ(vec2(part.vertices()[1].at), vec2(10, 20));
    EXPECT_EQ(part.vertices()[1].u, 10000);
    // The middle of the bar runs from 10 to 190 and shows the pixels 10 to 50. The cut at 100 is
    // halfway along it, so it falls on pixel 30, which is 30000.
    EXPECT_EQ(part.vertices()[5].u, 30000);
}

TEST(BatchTest, TransparentMarginsAreLeftOutWithoutMovingThePicture) {
    Picture trimmed = wholePage({100, 100});
    trimmed.inner = {{0.2f, 0.1f}, {0.6f, 0.9f}};
    const Rect expected{{20, 10}, {60, 90}}, area{vec2(0), vec2(100)};
    Batch whole, sliced, part;
    whole.picture(Plane(), trimmed, area);
    sliced.sliced(Plane(), trimmed, area);
    // The share of 0.4 refers to the full picture with its margins, so the cut is at 40. The
    // pixels cover 20 to 60, of which 40 is the middle.
    part.cropped(Plane(), trimmed, area, {vec2(0), vec2(0.4f, 1)});
    EXPECT_LT(glm::distance(boundsOf(whole).min, expected.min) + glm::distance(boundsOf(whole).max, expected.max),
              1e-3f);
    EXPECT_LT(glm::distance(boundsOf(sliced).min, expected.min) + glm::distance(boundsOf(sliced).max, expected.max),
              1e-3f);
    EXPECT_NEAR(boundsOf(part).max.x, 40, 1e-3f);
    EXPECT_NEAR(part.vertices()[1].u, 30000, 1);  // half of the pixels inside the margins
}

TEST(BatchTest, AClipCutsPicturesAndKeepsTheRestInPlace) {
    const Rect window{vec2(0), vec2(10)};
    const Picture picture = wholePage(vec2(20));
    Batch batch;
    batch.clip(window);
    batch.picture(Plane(), picture, {vec2(-10, 2), vec2(10, 4)});
    ASSERT_EQ(batch.size(), 1);
    EXPECT_EQ(boundsOf(batch), (Rect{{0, 2}, {10, 4}}));
    // The left half of the picture is cut away, so its texture starts at the middle, 30000, at x =
    // 0, and still ends at 60000 at x = 10.
    for (const Vertex& corner : batch.vertices()) EXPECT_NEAR(corner.u, corner.at.x > 5 ? 60000 : 30000, 1);

    // The window is not set again, so what follows relies on `clear` removing the quads but
    // keeping the clip.
    batch.clear();
    const float c = std::sqrt(0.5f);
    const Plane turned({5, 5, 0}, {c, c, 0}, {-c, c, 0});
    batch.picture(turned, picture, Rect::around(vec2(0), vec2(12)));
    // A square that stands on one corner and is wider than the window loses its four corners.
    const float tip = 6 * std::sqrt(2.0f) - 5;
    // Half the diagonal is about 8.49, so each corner sticks out of the window by about 3.49. The
    // piece cut off is a triangle of that height and twice that base, so its area is `tip`
    // squared, which leaves about 95.4 of 144.
    EXPECT_NEAR(areaOf(batch), 144 - 4 * tip * tip, 0.01f);
    batch.picture(Plane(), picture, {vec2(20), vec2(30)});
    EXPECT_LE(boundsOf(batch).max.x, 10.001f);
}

}  // namespace
