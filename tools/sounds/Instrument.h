#pragma once
#include <map>
#include <random>
#include <string>
#include <vector>

#include "tools/sounds/Wav.h"

/// What is heard, before the walls answer.
struct Mix {
    std::vector<float> dry, room;  ///< `room`: what the walls hear
    bool loops = false;            ///< what would sound beyond the end begins again at the front
};

/// One sound that an instrument makes.
struct Note {
    double at = 0, length = 0;  ///< seconds
    double from = 0, to = 0;    ///< its pitch in Hz, which may glide
    double volume = 1;
};

/// A voice of `instruments.tsv`: a wave, how it swells and dies away, and how bright it is.
struct Instrument {
    enum class Wave { sine, triangle, square, saw, wood, bell, pluck, noise };

    Wave wave = Wave::sine;
    float volume = 1;
    float attack = 0.004f;  ///< seconds until it is there
    float decay = 0.3f;     ///< seconds until a third is left of what is above `sustain`
    float sustain = 0;      ///< what stays until the note ends
    float release = 0.03f;  ///< seconds from the note's end until a third is left
    float colour = 0;       ///< wood, bell, pluck: how bright; noise: how wide; others: two voices so many cents apart
    float cut = 0;          ///< nothing above so many times the pitch; 0: everything
    float room = 0;         ///< how much of it the walls give back

    /// Adds the note to what sounds already.
    void play(const Note& note, Mix& out, std::minstd_rand& chance) const;
};

using Instruments = std::map<std::string, Instrument, std::less<>>;
