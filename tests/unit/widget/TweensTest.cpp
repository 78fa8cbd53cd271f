/*
 * Runs four tweens side by side and checks them halfway and at the end; a step is 1/60 of a
 * second, so three steps are half of 0.1.
 */
#include "engine/widget/Tweens.h"

#include "engine/widget/Label.h"
#include "engine/widget/controls/Slider.h"
#include "tests/unit/widget/Page.h"

namespace {

struct TweensTest : Page {};

TEST_F(TweensTest, ColoursNumbersAndBarsChangeGradually) {
    Sprite& sprite = panel.object().addChild("sprite").add<Sprite>();
    Label& label = panel.object().addChild("coins").add<Label>();
    label.setNumber(5);
    Slider& bar = panel.object().addChild("bar").add<Slider>();
    tintTo(sprite, Colour::hex(0x660000), 0.1f).ease = Ease::linear;
    // A float cannot hold this odd number, being above 16,777,216, so the count must end on the
    // exact target.
    countTo(label, 33'333'333, 0.1f);
    slideTo(bar, 1, 0.1f).ease = Ease::linear;
    slideTo(sprite, 0, 0.1f).ease = Ease::linear;
    for (int i = 0; i < 3; ++i) game.step();
    EXPECT_NEAR(sprite.tint().g, 0.5f, 0.01f);
    EXPECT_NEAR(bar.value(), 0.5f, 0.01f);
    EXPECT_NEAR(sprite.amount(), 0.5f, 0.01f);
    for (int i = 0; i < 3; ++i) game.step();
    EXPECT_EQ(sprite.tint(), Colour::hex(0x660000));
    EXPECT_EQ(label.text(), "33333333");
}

}  // namespace
