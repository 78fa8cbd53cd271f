#pragma once
#include "engine/object/Game.h"
#include "engine/object/Signal.h"
#include "engine/widget/Panel.h"

class Renderer;
struct View;

/// The screen and the panels on it. The interface has its origin at the centre of the screen, x to the right and y up,
/// and one unit is one pixel: nothing here scales a panel to the screen.
class Panels {
public:
    vec2 screen() const { return screen_; }
    /// Also moves everything that is anchored to an edge of the screen.
    void setScreen(vec2 size);
    Signal<> rescaled, resized;  ///< in this order, since places depend on the scale of what they lie in
    /// How much larger the screen is than the layout, 1280 × 720.
    float zoom() const { return std::min(screen_.x / 1280, screen_.y / 720); }

    /// The panels that lie in no other one, from back to front.
    std::span<Panel* const> all();
    /// What takes a finger at that point; none when it would reach the world behind.
    TouchArea* at(vec2 point, int finger = 0);

    /// Brings every panel up to date, before they are drawn.
    void refresh();
    /// If hurried, a new panel appears a moment later, once everything in it is made, so that no picture waits for it.
    /// That is for a game that runs on a display; a single picture should show everything.
    void setHurried(bool hurried) { isHurried_ = hurried; }
    void draw(Renderer& to, const View& view);
    /// Whether nothing of them can be seen yet, but will be in a moment.
    bool isComing();

    void join(Panel& panel);
    void leave(Panel& panel);

private:
    bool isNewScene();

    Game& game_ = Game::current();
    vec2 screen_{1280, 720};
    bool isHurried_ = false;
    std::string scene_;
    std::uint64_t began_ = 0;  // the step in which the scene began, or the screen got another size
    std::vector<Panel*> panels_;
    bool sorted_ = true;
};
