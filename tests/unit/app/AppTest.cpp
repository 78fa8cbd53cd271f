/*
 * Feeds an App on an offscreen screen with made-up events and checks what reaches the sticks, the
 * touches, the text field and SDL. Some tests hand events straight to take() and look at the
 * result at once. Others need pictures to pass or SDL's queue to be read, so they call run(),
 * which comes back once the game quits.
 */
#include "engine/app/App.h"

#include <SDL.h>

#include "engine/device/Sticks.h"
#include "engine/object/World.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/controls/TextInput.h"
#include "tests/unit/draw/KeptScreen.h"

namespace {

struct AppTest : KeptScreen {
    // The order of these members matters: opening the app needs the game and writes to why. As the
    // last member the app is destroyed first, while the game still exists.
    Game game;
    Sticks& sticks = game.part<Sticks>();
    std::string why;
    std::unique_ptr<App> app = App::open(game, Screen::Kind::offscreen, {1280, 720}, "test", why);

    void SetUp() override { ASSERT_TRUE(app) << why; }
    void mouse(Event::Kind kind, vec2 at) { app->take({.kind = kind, .finger = Event::mouse, .at = at}); }
    void key(Event::Kind kind, Key key) { app->take({.kind = kind, .key = key}); }
};

TEST_F(AppTest, KeysMoveAndTheMouseAims) {
    key(Event::keyDown, Key::w);
    key(Event::keyDown, Key::right);
    // Two keys at right angles give a direction of length 1 and not (1, 1), so 0.707 on each axis.
    EXPECT_LT(glm::distance(sticks.axis(Sticks::move), vec2(std::sqrt(0.5f))), 1e-5f);
    key(Event::keyUp, Key::w);
    EXPECT_EQ(sticks.axis(Sticks::move), vec2(1, 0));
    key(Event::keyUp, Key::right);
    EXPECT_FALSE(sticks.isHeld(Sticks::move));

    const vec3 hero{1, 1, 0};
    const View view = View::perspective({0, 10, -7}, fromAngles({58, 0, 0}), 46, {1280, 720});
    game.part<AimFrom>() = {view, hero};
    // Three to the right and three ahead of the hero: x and z of the world become x and y of the
    // stick, again 0.707 each.
    mouse(Event::press, view.toScreen(hero + vec3(3, 0, 3)));
    EXPECT_LT(glm::distance(sticks.axis(Sticks::aim), vec2(std::sqrt(0.5f))), 1e-3f);
    mouse(Event::move, view.toScreen(hero + vec3(-2, 0, 0)));
    EXPECT_LT(glm::distance(sticks.axis(Sticks::aim), vec2(-1, 0)), 1e-3f);
    mouse(Event::release, {0, 0});
    EXPECT_FALSE(sticks.isHeld(Sticks::aim));
    mouse(Event::press, {0, 0});
    // The mouse button is still down here, and no release follows.
    app->take({Event::background});
    EXPECT_FALSE(sticks.isHeld(Sticks::aim));
}

TEST_F(AppTest, TheDisplayMaySleepWhileTheGameIsAway) {
    app->take({Event::background});
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    app->take({Event::foreground});
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
}

TEST_F(AppTest, AGameThatIsAwayCanBeClosed) {
    SDL_Event close{SDL_QUIT};
    app->take({Event::background});
    // Queued after the app went to the background, so run() has to read events there, too.
    SDL_PushEvent(&close);
    app->run();
    EXPECT_TRUE(game.isQuitting());
}

TEST_F(AppTest, NoFingerStaysOnAStickOrAButtonDuringACall) {
    game.world().add<Panel>("panel").object().addChild("button").add<Button>().setHitBox({100, 100});
    app->take({.kind = Event::press, .finger = 1});
    EXPECT_TRUE(game.part<Touches>().isTouched());
    app->take({Event::background});
    EXPECT_FALSE(game.part<Touches>().isTouched()) << "or the hero runs on when the player comes back";
}

TEST_F(AppTest, TypingANameDoesNotMoveTheHero) {
    Object& line = game.world().add<Panel>("panel").object().addChild("line");
    TextInput& input = line.add<TextInput>();
    input.setHitBox({200, 50});
    mouse(Event::press, {0, 0});
    mouse(Event::release, {0, 0});
    ASSERT_TRUE(input.hasFocus());
    key(Event::keyDown, Key::w);
    // The key and its letter come as two events. The value must be a single w, so the key alone
    // types nothing.
    app->take({.kind = Event::text, .typed = "w"});
    EXPECT_EQ(input.value(), "w");
    EXPECT_FALSE(sticks.isHeld(Sticks::move) || sticks.isHeld(Sticks::aim));
    key(Event::keyDown, Key::escape);  // leaves the text field, but not the game
    EXPECT_FALSE(input.hasFocus() || game.part<Keys>().isHeld(Key::escape));
}

/// Does one thing after each picture that the app shows, and then quits the game.
struct Errands final : Component {
    std::vector<std::function<void()>> left;
    std::uint64_t shown = 0;
    void onFrame() override {
        const std::uint64_t now = game().part<Screen>().pictures();
        // A frame may pass without a new picture. The first errand waits for the first picture,
        // and the quit comes one picture after the last errand.
        if (std::exchange(shown, now) == now) return;
        if (left.empty()) return game().quit();
        // The errand runs while it is still in the list, so it must not change the list itself.
        left.front()();
        left.erase(left.begin());
    }
};

TEST_F(AppTest, ATapBringsAPhonesKeyboardBackAfterItWasClosed) {
    TextInput& input = game.world().add<Panel>("panel").object().addChild("line").add<TextInput>();
    input.setHitBox({200, 50});
    const auto tap = [&] { mouse(Event::press, {0, 0}), mouse(Event::release, {0, 0}); };
    bool isOpen = false;
    const auto close = [&] {
        isOpen = SDL_IsTextInputActive();
        SDL_StopTextInput();  // as a phone's back key does
    };
    // Each step waits for a new picture, so the app can notice the closed keyboard before the
    // focus is checked.
    game.world().add<Errands>("errands").left = {tap, close, [&] { EXPECT_FALSE(input.hasFocus()); }, tap,
                                                 [&] { EXPECT_TRUE(isOpen && SDL_IsTextInputActive()); }};
    app->run();
}

TEST_F(AppTest, AMouseThatRestsStillPointsAtTheSamePlace) {
    const View view = View::perspective({0, 10, -7}, fromAngles({58, 0, 0}), 46, {1280, 720});
    const vec3 place{1, 0, 0};
    game.part<AimFrom>() = {view, place - vec3(1, 0, 0)};
    mouse(Event::press, view.toScreen(place));
    // The hero goes from x = 0 to x = 2, past the pointer at x = 1, without a mouse event. The aim
    // has to turn from right to left by the next picture.
    const auto runPast = [&] { game.part<AimFrom>().hero = place + vec3(1, 0, 0); };
    game.world().add<Errands>("errands").left = {
        runPast, [&] { EXPECT_LT(glm::distance(sticks.axis(Sticks::aim), vec2(-1, 0)), 1e-3f); }};
    app->run();
}

/// Quits the game after `time` seconds of real time.
struct Curfew final : Component {
    static constexpr double time = 0.5;
    void onFrame() override {
        if (game().clock().real() > time) game().quit();
    }
};

TEST_F(AppTest, NoMoreFramesAreDrawnThanTheDisplayShows) {
    game.world().add<Curfew>("curfew");
    const double before = game.clock().real();
    app->run();
    const double seconds = game.clock().real() - before;
    const Screen& screen = game.part<Screen>();
    // Without this, a screen that shows nothing would pass the upper limit.
    EXPECT_GT(screen.pictures(), 0u);
    // The limit has some room: at a rate of 60, half a second allows 0.5 * 61 + 2 = 32.5, so 32
    // pictures.
    EXPECT_LE(static_cast<double>(screen.pictures()), seconds * (screen.rate() + 1) + 2);
}

}  // namespace
