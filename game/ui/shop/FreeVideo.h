#pragma once
#include <functional>

/// Shows a video with a reward. `reward` is called if the player watches it to the end, even if the panel that asked
/// has closed. If there is no video, the player is told.
void watchVideo(std::function<void()> reward);
