#include "engine/device/Browser.h"

#include <unistd.h>

#include <algorithm>

#include <SDL.h>

#include "engine/base/Parse.h"

static bool isWebAddress(std::string_view address) {
    const auto isPlain = [](unsigned char c) { return c > ' ' && c != 127; };
    if (!std::ranges::all_of(address, isPlain)) return false;
    const std::string small = lowered(address);
    return small.starts_with("http://") || small.starts_with("https://");
}

bool Browser::open(const std::string& address) { return isWebAddress(address) && show(address); }

/// What the game has open stays its own. A browser that it starts may run on for days, and would keep the connection to
/// the server.
bool Browser::show(const std::string& address) {
    constexpr unsigned first = 3, last = ~0U;  // all but the standard ones
    close_range(first, last, CLOSE_RANGE_CLOEXEC);
    return SDL_OpenURL(address.c_str()) == 0;
}
