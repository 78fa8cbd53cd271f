#pragma once
#include <filesystem>
#include <optional>
#include <string_view>
#include <vector>

#include "tools/sounds/Instrument.h"

/// A sound, a jingle or a piece of music: which instruments play which notes, and when.
struct Score {
    struct Part {
        std::string instrument;
        Note note;
    };
    std::vector<Part> parts;
    double length = 0;  ///< seconds after which the music loops; 0: it ends when everything is silent
};

/// Reads music in the format that assets/Sound/README.md explains. Reports mistakes as "file:line: what is wrong".
std::optional<Score> readMusic(const std::filesystem::path& file);

/// The pitch of "A4", "F#3" or "440", in Hz; none for anything else.
std::optional<double> pitchOf(std::string_view name);
