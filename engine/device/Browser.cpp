#include "engine/device/Browser.h"

#include <SDL.h>

#include <algorithm>

static bool isWebAddress(std::string address) {
    const auto isPlain = [](unsigned char c) { return c > ' ' && c != 127; };
    if (!std::ranges::all_of(address, isPlain)) return false;
    std::ranges::transform(address, address.begin(), [](unsigned char c) { return std::tolower(c); });
    return address.starts_with("http://") || address.starts_with("https://");
}

bool Browser::open(const std::string& address) { return isWebAddress(address) && show(address); }
bool Browser::show(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }
