#pragma once
#include <string_view>

/// How a movement is spread over its time. `back` overshoots a little and settles: right for panels that spring in.
enum class Ease { linear, in, out, inOut, back, bounce, elastic };

/// The share of the way that is done after a share of the time, both from 0 to 1.
float eased(Ease ease, float time);

bool parse(std::string_view text, Ease& out);
