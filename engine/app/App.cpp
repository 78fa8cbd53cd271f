#include "engine/app/App.h"

#include <thread>

#include "engine/base/Log.h"
#include "engine/device/Sound.h"
#include "engine/device/Sticks.h"
#include "engine/object/Pace.h"
#include "engine/object/World.h"
#include "engine/widget/Frame.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Touches.h"
#include "engine/widget/controls/TextInput.h"

std::unique_ptr<App> App::open(Game& game, Screen::Kind kind, ivec2 size, const std::string& title, std::string& why) {
    auto screen = Screen::open(kind, size, title, why);
    if (!screen) return nullptr;
    Screen& kept = game.provide<Screen>(std::move(screen));
    auto renderer = Renderer::make(game.part<Pages>(), why);
    if (!renderer) return nullptr;
    if (!game.has<Sound>()) game.provide(kind == Screen::Kind::window ? openSound() : std::make_unique<Silence>());
    return std::unique_ptr<App>(new App(game, kept, std::move(renderer)));
}

App::App(Game& game, Screen& screen, std::unique_ptr<Renderer> renderer)
    : game_(game), screen_(screen), renderer_(std::move(renderer)) {
    screen_.setVsync(true);
    size_ = screen_.size();
    game_.part<Panels>().setScreen(size_);
}

/// Closing the game is treated like sending it to the background, so that whatever is in progress is saved.
App::~App() { setPaused(true); }

void App::run() {
    Pace pace;
    Frame frame(game_, *renderer_);
    game_.part<Panels>().setHurried(true);
    double last = game_.clock().real();
    Touches& touches = game_.part<Touches>();
    while (!game_.isQuitting()) {
        if (paused_) {
            waitForEvent();
            last = game_.clock().real();
        }
        const std::vector<Event> events = takeEvents(screen_);
        for (const Event& event : events) take(event);
        // Closing the keyboard ends the line. A tap on the line then opens the keyboard again.
        if (writes_ && !screen_.takesText()) touches.setFocus(nullptr);
        const TextInput* input = touches.focus();
        if (input != std::exchange(writes_, input))
            screen_.takeText(input ? std::optional(placed(input->transform(), input->look())) : std::nullopt);
        if (paused_) continue;
        if (mouse_) aimWithMouse();  // also while it rests, as the view moves with the hero
        const double now = game_.clock().real();
        const double passed = now - std::exchange(last, now);
        // What fingers or a new size of the window moved since the last picture is in its place, not on its way there.
        if (takeSize() || !events.empty()) game_.part<Panels>().refresh();
        for (int due = pace.stepsAfter(passed); due > 0 && !game_.isQuitting(); --due) game_.step();
        if (std::exchange(isUncovered_, false)) frame.forget();
        frame.drawAnew(size_, pace.back()) ? screen_.present() : screen_.keep();
        waitForDisplay();
    }
}

/// Keeps to the display's rate where `present` doesn't, as in a virtual machine, or when there was nothing new to
/// present: running any faster would only heat the machine.
void App::waitForDisplay() {
    // A display with 59.94 pictures a second may report 59, so one more is allowed.
    const double period = 1.0 / (screen_.rate() + 1), now = game_.clock().real();
    next_ = std::max(next_ + period, now);
    std::this_thread::sleep_for(std::chrono::duration<double>(next_ - now));
}

/// Returns whether the screen has another size than before.
bool App::takeSize() {
    const ivec2 before = std::exchange(size_, screen_.size());
    game_.part<Panels>().setScreen(size_);
    return size_ != before;
}

void App::draw() {
    takeSize();
    Frame(game_, *renderer_).draw(size_);
}

Image App::picture() {
    renderer_->setAside(true);
    draw();
    Image seen = renderer_->read();
    renderer_->setAside(false);
    return seen;
}

void App::take(const Event& event) {
    Touches& touches = game_.part<Touches>();
    switch (event.kind) {
        case Event::quit: return game_.quit();
        case Event::background: return setPaused(true);
        case Event::foreground: return setPaused(false);
        case Event::uncover: isUncovered_ = true; return;
        case Event::renew: return renew();
        case Event::press: return press(event);
        case Event::release: return release(event);
        case Event::move:
            if (!mouse_ || event.finger != Event::mouse) return touches.move(event.finger, event.at);
            mouse_ = event.at;
            return aimWithMouse();
        case Event::hover: return touches.hover(event.at);
        case Event::wheel: return touches.wheel(event.at, event.way);
        case Event::text:
            if (TextInput* input = touches.focus()) input->type(event.typed);
            return;
        case Event::keyDown:
            if (TextInput* input = touches.focus()) return write(*input, event.key);
            game_.part<Keys>().press(event.key);
            return moveWithKeys();
        case Event::keyUp: game_.part<Keys>().release(event.key); return moveWithKeys();
    }
}

/// Letters arrive as text; these are the keys that move the caret or edit.
void App::write(TextInput& input, Key key) {
    using Edit = TextInput::Edit;
    switch (key) {
        case Key::left: return input.edit(Edit::left);
        case Key::right: return input.edit(Edit::right);
        case Key::home: return input.edit(Edit::begin);
        case Key::end: return input.edit(Edit::end);
        case Key::backspace: return input.edit(Edit::erase);
        case Key::remove: return input.edit(Edit::eraseNext);
        case Key::enter: return input.edit(Edit::submit);
        case Key::escape: return input.setFocus(false);
        default: return;
    }
}

void App::renew() {
    isUncovered_ = true;
    std::string why;
    if (renderer_->renew(why)) return;
    fault("the game cannot be drawn any more: " + why);
    game_.quit();
}

void App::press(const Event& event) {
    if (game_.part<Touches>().press(event.finger, event.at) || event.finger != Event::mouse) return;
    mouse_ = event.at;
    aimWithMouse();
}

void App::release(const Event& event) {
    if (event.finger == Event::mouse && std::exchange(mouse_, std::nullopt))
        game_.part<Sticks>().letGo(Sticks::aim, Sticks::Hand::mouse);
    else
        game_.part<Touches>().release(event.finger, event.at);
}

/// Aims at what lies under the mouse. The camera looks from the side, so on the screen that is another direction.
void App::aimWithMouse() {
    const auto& [view, hero] = game_.part<AimFrom>();
    const vec3 there = view.toGround(*mouse_, hero.y).value_or(hero);
    const vec2 way(there.x - hero.x, there.z - hero.z);
    if (way != vec2(0)) game_.part<Sticks>().lean(Sticks::aim, glm::normalize(way), Sticks::Hand::mouse);
}

void App::moveWithKeys() {
    const Keys& keys = game_.part<Keys>();
    const auto pulls = [&keys](Key letter, Key arrow) {
        return keys.isHeld(letter) || keys.isHeld(arrow) ? 1.0f : 0.0f;
    };
    const vec2 way{pulls(Key::d, Key::right) - pulls(Key::a, Key::left),
                   pulls(Key::w, Key::up) - pulls(Key::s, Key::down)};
    if (way == vec2(0))
        game_.part<Sticks>().letGo(Sticks::move, Sticks::Hand::keys);
    else
        game_.part<Sticks>().lean(Sticks::move, glm::normalize(way), Sticks::Hand::keys);
}

void App::setPaused(bool paused) {
    if (std::exchange(paused_, paused) == paused) return;
    isUncovered_ = true;
    if (paused) {
        game_.part<Touches>().cancel();
        release({.finger = Event::mouse});
    }
    screen_.keepAwake(!paused);
    game_.world().pause(paused);  // saves, so it comes before the speaker, which can take long to stop
    game_.part<Sound>().pause(paused);
}
