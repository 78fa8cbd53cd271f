#pragma once
#include <optional>

#include "engine/object/Signal.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/TouchArea.h"

/// Shows a value from 0 to 1 by the length of a sprite, and lets a finger set it. If it is not touchable, it is a
/// progress bar: `<slider touchable="no" value="0.4" bar="fill"/>`.
class Slider final : public TouchArea {
public:
    static Fields fields();

    float value() const { return value_; }
    void setValue(float value);
    Signal<float> changed;

    void onCreate() override { show(); }
    void onPress(const Touch& touch) override { follow(touch); }
    void onDrag(const Touch& touch) override { follow(touch); }
    bool clicks() const override { return false; }
    bool letsScroll() const override { return false; }

private:
    void setMargin(vec2 margin) { margin_ = margin; }
    const Rect& track();
    void show();
    void follow(const Touch& touch);

    float value_ = 0;
    Ref<Sprite> bar_;   // cropped at the value if it has a fill; otherwise resized, with its pivot at the left
    Ref<Object> knob_;  // stands at the end of the bar, beside it in the tree
    std::optional<vec2> margin_;  // of the bar within the slider's own picture; without one the bar stays as placed
    std::optional<Rect> track_;
};
