#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Panel.h"

/// The screen and the panels on it. The interface has its origin at the centre of the screen, x to the right and y up,
/// and one unit is one pixel: nothing here scales a panel to the screen.
class Panels {
public:
    Panels();

    vec2 screen() const { return screen_; }
    /// Everything that keeps to an edge of the screen is placed again.
    void setScreen(vec2 size);
    Signal<> resized;
    /// How much larger the screen is than the layout, 1280 × 720.
    float zoom() const { return std::min(screen_.x / 1280, screen_.y / 720); }

    /// Those that lie in no other one, from back to front.
    std::span<Panel* const> all();
    /// What takes a finger there; none when it would reach the world behind.
    TouchArea* at(vec2 point, int finger = 0);

    /// Brings every panel up to date, before they are drawn.
    void refresh();
    void draw(Renderer& to, const View& view);

    void join(Panel& panel);
    void leave(Panel& panel);

private:
    vec2 screen_{1280, 720};
    std::vector<Panel*> panels_;
    bool sorted_ = true;
};
