/*
 * Finds the file of a clip among the running game's assets, and measures clips from their Ogg
 * files without playing them.
 */
#include "engine/base/Assets.h"
#include "engine/device/Ogg.h"
#include "engine/device/Sound.h"
#include "engine/object/Game.h"

std::optional<std::filesystem::path> Sound::fileOf(SoundName clip) {
    return Game::current().part<Assets>().find("Sound/" + std::string(clip), ".ogg");
}

float Silence::length(SoundName clip) {
    if (const auto known = lengths_.find(clip); known != lengths_.end()) return known->second;
    const auto file = fileOf(clip);
    const auto ogg = file ? Ogg::open(*file) : nullptr;
    // A missing or unreadable file is remembered as 0 too.
    return lengths_[std::string(clip)] = ogg ? ogg->seconds() : 0;
}
