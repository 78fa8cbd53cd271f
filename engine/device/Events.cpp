/*
 * Drains SDL's event queue and turns what the game understands into Events, dropping the rest. For
 * each drain, takeEvents makes a Reader that holds the screen's size and pixel density, so all
 * positions of one batch are converted by the same measures. The key table is searched both ways:
 * by position for key events, and by Key in letterOn, to find what is printed there.
 */
#include "engine/device/Events.h"

#include <SDL.h>

#include <algorithm>
#include <optional>

#include "engine/device/Screen.h"

namespace {

/// Keys are identified by their position, which is the same on French or Russian keyboards.
struct Known {
    SDL_Scancode place;
    Key key;
};
// Every Key needs an entry, as letterOn uses what it finds unchecked. Where two places share a
// Key, as with Escape, letterOn gets the first.
constexpr Known keys[]{
    {SDL_SCANCODE_W, Key::w},           {SDL_SCANCODE_A, Key::a},
    {SDL_SCANCODE_S, Key::s},           {SDL_SCANCODE_D, Key::d},
    {SDL_SCANCODE_UP, Key::up},         {SDL_SCANCODE_LEFT, Key::left},
    {SDL_SCANCODE_DOWN, Key::down},     {SDL_SCANCODE_RIGHT, Key::right},
    {SDL_SCANCODE_ESCAPE, Key::escape}, {SDL_SCANCODE_AC_BACK, Key::escape},  // the back button of a phone
    {SDL_SCANCODE_RETURN, Key::enter},  {SDL_SCANCODE_BACKSPACE, Key::backspace},
    {SDL_SCANCODE_DELETE, Key::remove}, {SDL_SCANCODE_HOME, Key::home},
    {SDL_SCANCODE_END, Key::end}};

/// Translates SDL's events into the game's.
class Reader {
public:
    explicit Reader(const Screen& screen) : size_(screen.size()), pointSize_(screen.pointSize()) {}

    std::optional<Event> read(const SDL_Event& event) const {
        switch (event.type) {
            case SDL_QUIT: return Event{Event::quit};
            case SDL_APP_WILLENTERBACKGROUND: return Event{Event::background};
            case SDL_APP_DIDENTERFOREGROUND: return Event{Event::foreground};
            case SDL_RENDER_DEVICE_RESET: return Event{Event::renew};
            case SDL_WINDOWEVENT: return window(event.window.event);
            case SDL_FINGERDOWN: return finger(Event::press, event.tfinger);
            case SDL_FINGERMOTION: return finger(Event::move, event.tfinger);
            case SDL_FINGERUP: return finger(Event::release, event.tfinger);
            case SDL_MOUSEBUTTONDOWN: return button(Event::press, event.button);
            case SDL_MOUSEBUTTONUP: return button(Event::release, event.button);
            case SDL_MOUSEMOTION: return motion(event.motion);
            case SDL_MOUSEWHEEL: return wheel(event.wheel);
            case SDL_KEYDOWN: return key(Event::keyDown, event.key);
            case SDL_KEYUP: return key(Event::keyUp, event.key);
            // Copied into a string, as the next poll reuses SDL's buffer.
            case SDL_TEXTINPUT: return Event{.kind = Event::text, .typed = event.text.text};
            default: return std::nullopt;
        }
    }

private:
    // SDL reports the mouse in window points, which may be larger than pixels. With a density of 2
    // and 800 by 600 pixels, the point (100, 50) is the pixel (200, 100) and becomes (-200, 200).
    vec2 fromPoints(int x, int y) const { return fromPixels(vec2(x, y) * pointSize_); }
    vec2 fromPixels(vec2 at) const { return {at.x - size_.x / 2, size_.y / 2 - at.y}; }

    static std::optional<Event> window(int what) {
        if (what == SDL_WINDOWEVENT_MINIMIZED) return Event{Event::background};
        if (what == SDL_WINDOWEVENT_RESTORED) return Event{Event::foreground};
        if (what == SDL_WINDOWEVENT_EXPOSED) return Event{Event::uncover};
        return std::nullopt;
    }
    // SDL gives touches as shares of the window, from 0 to 1, so they are scaled by its pixels and
    // need no density.
    std::optional<Event> finger(Event::Kind kind, const SDL_TouchFingerEvent& touch) const {
        return Event{
            .kind = kind, .finger = static_cast<int>(touch.fingerId), .at = fromPixels(vec2(touch.x, touch.y) * size_)};
    }
    std::optional<Event> button(Event::Kind kind, const SDL_MouseButtonEvent& mouse) const {
        if (mouse.button != SDL_BUTTON_LEFT) return std::nullopt;
        return Event{.kind = kind, .finger = Event::mouse, .at = fromPoints(mouse.x, mouse.y)};
    }
    std::optional<Event> motion(const SDL_MouseMotionEvent& mouse) const {
        // Dragging with another button held counts as hovering, since only the left one acts as a
        // finger.
        const bool down = mouse.state & SDL_BUTTON_LMASK;
        return Event{
            .kind = down ? Event::move : Event::hover, .finger = Event::mouse, .at = fromPoints(mouse.x, mouse.y)};
    }
    std::optional<Event> wheel(const SDL_MouseWheelEvent& turned) const {
        constexpr float pixelsPerNotch = 60;
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        // One notch away from the player gives a preciseY of 1 and so a way of (0, -60): y points
        // up, so the content moves down.
        return Event{.kind = Event::wheel,
                     .finger = Event::mouse,
                     .at = fromPoints(x, y),
                     .way = -vec2(turned.preciseX, turned.preciseY) * pixelsPerNotch};
    }
    static std::optional<Event> key(Event::Kind kind, const SDL_KeyboardEvent& pressed) {
        // Other held keys do pass on their repeats as further keyDown events; Keys::press ignores
        // a key that is already held.
        const auto known = std::ranges::find(keys, pressed.keysym.scancode, &Known::place);
        // Held too long, Escape would leave a line of text, then its panel, and then the game.
        if (known == std::end(keys) || (pressed.repeat && known->key == Key::escape)) return std::nullopt;
        return Event{.kind = kind, .key = known->key};
    }

    vec2 size_;
    float pointSize_;
};

}  // namespace

std::vector<Event> takeEvents(const Screen& screen) {
    const Reader reader(screen);
    std::vector<Event> all;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        if (const auto read = reader.read(event)) all.push_back(*read);
    return all;
}

std::string letterOn(Key key) {
    const SDL_Keycode letter = SDL_GetKeyFromScancode(std::ranges::find(keys, key, &Known::key)->place);
    // Only visible ASCII characters pass. The codes of arrows and Cyrillic letters lie above this
    // range, that of Enter below it.
    return letter > SDLK_SPACE && letter < SDLK_DELETE ? SDL_GetKeyName(letter) : "";
}

void waitForEvent() {
    constexpr int longest = 1000;  // milliseconds, as a signal that comes just before wakes nobody
    // Given no place to put the event, SDL leaves it in the queue for takeEvents.
    SDL_WaitEventTimeout(nullptr, longest);
}
