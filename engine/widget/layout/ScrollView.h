#pragma once
#include "engine/widget/controls/TouchArea.h"

class Widget;

/// Lets a finger scroll the content of its panel, which shows only the part within its clip. It stands on the object of
/// that panel: scrolling moves the object one way and the clip the other. Buttons on it can still be tapped, and
/// dragged to scroll. `<scrollView way="vertical" margin="8" bar="../track/bar"/>`; other ways are horizontal and both.
/// With `across="yes"` its window reaches from one side of the screen to the other, whatever the screen's shape.
/// Content that is smaller than the window lies at its beginning, or with `centred="yes"` in the middle.
class ScrollView final : public TouchArea {
public:
    static Fields fields();
    enum class Way { vertical, horizontal, both };

    /// Goes back to the beginning of the content. To be called after filling it later, as with rows from a server.
    void resetPosition() { setScrolled(vec2(0)); }
    /// How far it is scrolled, from (0, 0), the upper left of the content, to (1, 1). Only directions in which it
    /// scrolls count.
    vec2 scrolled() const;
    void setScrolled(vec2 part);
    /// Moves the content, even beyond its ends.
    void moveBy(vec2 way);
    /// Lets the content glide on by about `way`, as far as it goes.
    void push(vec2 way);
    /// Whether it glides so fast that a finger can only mean to stop it.
    bool isFast() const { return glides_ && glm::length(speed_) > 100; }
    /// Takes its speed. What lies beyond an end still comes back.
    void halt();

    /// The area of the content, and the part of it that can be seen, in its own space.
    Rect content() const;
    Rect window() const;
    /// Whether a finger moving that way drags it: not when all of its content can be seen.
    bool follows(vec2 way) const;

    Rect core() const override { return window(); }
    bool clicks() const override { return false; }
    void onPress(const Touch& touch) override;
    void onDrag(const Touch& touch) override;
    void onRelease(const Touch& touch, bool tapped) override;
    void onBegin() override;
    void onFrame() override;

private:
    vec2 allowed(vec2 way) const;
    vec2 overshoot() const;
    Rect resting() const;
    void showBar() const;
    void fit();

    Way way_ = Way::vertical;
    float margin_ = 0;  // free room before and after the content
    bool isAcross_ = false, isCentred_ = false;
    Ref<Widget> bar_;  // slides in the widget above it; its length shows how much of the content can be seen
    bool held_ = false, glides_ = false;
    vec2 last_{0}, moved_{0}, speed_{0};
    float since_ = 0;  // seconds since the finger moved
};

bool parse(std::string_view text, ScrollView::Way& out);
