#pragma once
#include <memory>
#include <string>

#include "engine/base/Image.h"
#include "engine/device/Events.h"
#include "engine/device/Screen.h"
#include "engine/draw/View.h"
#include "engine/object/Game.h"

class Renderer;
class TextInput;

/// Where aiming with the mouse starts: the player's own hero, and how the player sees it. Kept up to date by whatever
/// moves the camera.
struct AimFrom {
    View view;
    vec3 hero{0};
};

/// Shows a game on a screen and passes the player's input to it. Input that no widget takes moves the sticks: W, A, S
/// and D the one for moving, the mouse the one for aiming.
class App {
public:
    /// Gives the game its screen and its speaker; only a game in a window gets sound. None when there is no display or
    /// no GL; `why` then says so in one line.
    static std::unique_ptr<App> open(Game& game, Screen::Kind kind, ivec2 size, const std::string& title,
                                     std::string& why);
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    /// Plays in real time until the game wants to end.
    void run();

    // For callers that drive the game themselves, such as the stage
    void take(const Event& event);
    void draw();
    /// What the screen shows now.
    Image picture();

private:
    App(Game& game, Screen& screen, std::unique_ptr<Renderer> renderer);
    static void write(TextInput& input, Key key);
    void renew();
    void press(const Event& event);
    void release(const Event& event);
    void aimWithMouse();
    void moveWithKeys();
    void setPaused(bool paused);
    bool takeSize();
    void waitForDisplay();

    Game& game_;
    Screen& screen_;
    std::unique_ptr<Renderer> renderer_;
    ivec2 size_{0};
    std::optional<vec2> mouse_;  // while it aims
    bool paused_ = false;
    const TextInput* writes_ = nullptr;  // into which the player is typing
    bool isUncovered_ = true;            // the screen has no picture yet, or lost it: the next one must be drawn
    double next_ = 0;                    // when the display can show the next picture
};
