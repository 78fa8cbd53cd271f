/*
 * Checks what aimAt reports about a finger aimed at an object: an empty fault if a tap would reach
 * a button there, otherwise the reason why not.
 */
#include "engine/widget/Sight.h"

#include "tests/unit/widget/Page.h"

namespace {

struct SightTest : Page {};

TEST_F(SightTest, AFingerReachesOnlyUncoveredButtons) {
    Object& open = button("open", {0, 0}).object();
    // The caption has no button of its own; a tap on it counts because its parent is one, unlike
    // the picture below.
    Object& caption = open.addChild("caption");
    caption.add<Sprite>().setSize(vec2(20));
    Object& hidden = button("hidden", {200, 0}).object();
    hidden.hide();
    Object& disabled = button("disabled", {400, 0}).object();
    disabled.get<Button>()->setEnabled(false);
    Object& covered = button("covered", {0, 200}).object();
    button("cover", {0, 200});
    Object& picture = panel.object().addChild("picture");
    picture.add<Sprite>().setSize(vec2(20));

    EXPECT_EQ(aimAt(open).fault, "");
    EXPECT_EQ(aimAt(caption).fault, "");
    EXPECT_EQ(aimAt(hidden).fault, "is hidden");
    EXPECT_EQ(aimAt(disabled).fault, "is disabled");
    EXPECT_EQ(aimAt(covered).fault, "is covered by panel/cover");
    EXPECT_EQ(aimAt(picture).fault, "takes no taps");
}

}  // namespace
