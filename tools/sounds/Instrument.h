#pragma once
#include <map>
#include <random>
#include <string>
#include <vector>

#include "tools/sounds/Wav.h"

/// The sound so far, before the room's echo is added.
struct Mix {
    std::vector<float> dry, room;  ///< `room`: the part of it that the room echoes
    bool loops = false;            ///< what would sound beyond the end continues at the beginning
};

/// One sound that an instrument makes.
struct Note {
    double at = 0, length = 0;  ///< seconds
    double from = 0, to = 0;    ///< its pitch in Hz, which may glide
    double volume = 1;
};

/// An instrument of `instruments.tsv`: a wave, how it rises and fades, and how bright it is.
struct Instrument {
    enum class Wave { sine, triangle, square, saw, wood, bell, pluck, noise };

    Wave wave = Wave::sine;
    float volume = 1;
    float attack = 0.004f;  ///< seconds until it has its full volume
    float decay = 0.3f;     ///< seconds until the part above `sustain` has fallen to a third
    float sustain = 0;      ///< the volume that is held until the note ends
    float release = 0.03f;  ///< seconds from the note's end until a third is left
    float colour = 0;       ///< wood, bell, pluck: brightness; noise: width; others: cents between two voices
    float cut = 0;          ///< removes everything above so many times the pitch; 0: nothing
    float room = 0;         ///< how strongly the room echoes it

    /// Adds a note to the sound so far.
    void play(const Note& note, Mix& out, std::minstd_rand& chance) const;
};

using Instruments = std::map<std::string, Instrument, std::less<>>;
