#pragma once
#include <string>

#include "engine/widget/Label.h"

/// Writes a text from the server, of any length, where there is room for only one line or two: the letters shrink, and
/// if they would get too small the text is cut. The whole text can be read elsewhere.
inline void caption(Label& label, std::string_view text) {
    constexpr float smallest = 18;
    label.setText(text);
    if (label.drawnSize() >= smallest) return;
    label.setFontSize(smallest);
    label.setText(std::string(label.fitting(text)) + "…");
}
