#include "engine/base/Assets.h"
#include "engine/device/Sound.h"
#include "engine/object/Game.h"

/// The last page of an Ogg file tells how many samples came before its end; the first packet tells their rate.
static float oggSeconds(std::string_view file) {
    const auto number = [file](std::size_t at, int bytes) {
        std::uint64_t value = 0;
        for (int i = bytes; i-- > 0;)
            value = value << 8 | static_cast<unsigned char>(file[at + static_cast<std::size_t>(i)]);
        return value;
    };
    const auto head = file.find("\1vorbis"), last = file.rfind("OggS");
    if (head == std::string_view::npos || last == std::string_view::npos || last + 14 > file.size()) return 0;
    const auto rate = number(head + 12, 4), samples = number(last + 6, 8);
    return rate ? static_cast<float>(samples) / static_cast<float>(rate) : 0;
}

std::optional<std::filesystem::path> Sound::fileOf(SoundName clip) {
    return Game::current().part<Assets>().find("Sound/" + std::string(clip), ".ogg");
}

float Silence::length(SoundName clip) {
    if (const auto known = lengths_.find(clip); known != lengths_.end()) return known->second;
    const auto file = fileOf(clip);
    const auto content = file ? readFile(*file) : std::nullopt;
    return lengths_[std::string(clip)] = content ? oggSeconds(*content) : 0;
}
