#pragma once
#include <memory>
#include <string>

#include "engine/base/Image.h"
#include "engine/device/Events.h"
#include "engine/device/Screen.h"
#include "engine/object/Game.h"

class Renderer;
class TextInput;

/// Where the mouse aims from: the place of the own hero on the screen. Whoever moves the camera keeps it.
struct AimFrom {
    vec2 point{0};
};

/// Shows a game on a screen and brings it what the player does: a game with an App around it can be played.
/// What no widget takes goes to the sticks: W, A, S and D lean the one for moving, the mouse the one for aiming.
class App {
public:
    /// Gives the game its screen and its speaker; a game that nobody watches is silent. None when there is no display or
    /// no GL; `why` then says so in one line.
    static std::unique_ptr<App> open(Game& game, Screen::Kind kind, ivec2 size, const std::string& title, std::string& why);
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    /// Plays in real time until the game wants to end.
    void run();

    // By hand, as the stage does it
    void take(const Event& event);
    void draw();
    /// What the screen shows now.
    Image picture();

private:
    App(Game& game, Screen& screen, std::unique_ptr<Renderer> renderer);
    static void write(TextInput& input, Key key);
    void press(const Event& event);
    void release(const Event& event);
    void aimWithMouse(vec2 at);
    void moveWithKeys();
    void setPaused(bool paused);
    void takeSize();
    void waitForDisplay();

    Game& game_;
    Screen& screen_;
    std::unique_ptr<Renderer> renderer_;
    ivec2 size_{0};
    bool mouseAims_ = false;
    bool paused_ = false;
    bool writes_ = false;      // the player, into an input
    bool isUncovered_ = true;  // nothing is on the screen yet, or no longer
    double next_ = 0;          // when the display can show another picture
};
