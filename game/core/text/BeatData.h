#pragma once
#include <string>

/// The share of players that a score beats, such as "35%".
struct BeatData {
    int score = 0;
    std::string ratio;
};
