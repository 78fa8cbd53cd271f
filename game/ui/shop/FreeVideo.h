#pragma once
#include <functional>

/// Shows a video for which the player gets something. `reward` is called when it was watched to its end, whatever has
/// become of the panel that asked; where there is no video, the player is told so.
void watchVideo(std::function<void()> reward);
