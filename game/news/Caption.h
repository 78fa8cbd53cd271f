#pragma once
#include <string>

#include "engine/widget/Label.h"

/// Writes a text of the server, which may have any length, where one line or two have room: it shrinks, and where it
/// would get too small it is cut. The whole text stands elsewhere.
inline void caption(Label& label, std::string_view text) {
    constexpr float smallest = 18;
    label.setText(text);
    if (label.drawnSize() >= smallest) return;
    label.setFontSize(smallest);
    label.setText(std::string(label.fitting(text)) + "…");
}
