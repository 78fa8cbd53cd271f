#pragma once
#include <filesystem>
#include <optional>
#include <string_view>
#include <vector>

#include "tools/sounds/Instrument.h"

/// A sound, a jingle or a piece of music: who plays what, and when.
struct Score {
    struct Part {
        std::string instrument;
        Note note;
    };
    std::vector<Part> parts;
    double length = 0;  ///< seconds, where the music begins again; 0: it ends when all is silent
};

/// Reads music, which is written as assets/Sound/README.md says. Tells mistakes as "file:line: what is wrong".
std::optional<Score> readMusic(const std::filesystem::path& file);

/// The pitch of "A4", "F#3" or "440", in Hz; none when it is neither.
std::optional<double> pitchOf(std::string_view name);
