/*
 * Answers questions about the device from SDL, the network interfaces and the game's folder. The
 * id is the one fact that is kept, in memory and in a file; the others are asked for anew at each
 * call.
 */
#include "engine/device/DeviceFacts.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <random>

#include "engine/base/Files.h"
#include "engine/base/Parse.h"
#include "engine/base/leadsHere.h"
#include "engine/object/Game.h"

/// Doesn't use the game's own random numbers: equal seeds give equal matches, but must not give two players the same
/// id.
static std::string newId() {
    std::random_device chance;
    std::string id;
    for (int i = 0; i < 4; ++i) {
        // Eight digits and the closing zero. Leading zeros are kept, so an id has 32 digits.
        std::array<char, 9> part;
        std::snprintf(part.data(), part.size(), "%08x", static_cast<unsigned>(chance()));
        id += part.data();
    }
    return id;
}

std::string DeviceFacts::uniqueId() {
    if (!id_.empty()) return id_;
    Files& files = Game::current().part<Files>();
    const std::string kept = files.read("device").value_or("");
    id_ = trimmed(kept);
    // A file with nothing but blanks counts as missing. If the new id can't be written, it still
    // holds for as long as this object lives.
    if (id_.empty()) files.replace("device", id_ = newId());
    return id_;
}

std::string DeviceFacts::model() { return SDL_GetPlatform(); }

std::string DeviceFacts::language() {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), &SDL_free);
    // Takes the first entry, the player's favourite: "en_GB", or just "en" without a country.
    if (!locales || !locales->language) return "";
    const std::string language = locales->language;
    return locales->country ? language + "_" + locales->country : language;
}

bool DeviceFacts::isOnline(std::string_view server) {
    if (leadsHere(server)) return true;
    ifaddrs* found = nullptr;
    if (getifaddrs(&found) != 0) return false;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(found, &freeifaddrs);
    for (const ifaddrs* one = found; one; one = one->ifa_next) {
        const bool hasAddress =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        constexpr unsigned works = IFF_UP | IFF_RUNNING;
        // An interface counts when it is up, running, has an IP address and isn't the loopback;
        // the server itself is not contacted.
        if (hasAddress && (one->ifa_flags & works) == works && !(one->ifa_flags & IFF_LOOPBACK)) return true;
    }
    return false;
}
