/*
 * Looks a layout up by its text, then by font, box and style, and on a miss stores a new one,
 * which may move or drop the others, so a returned reference holds only until then.
 */
#include "engine/draw/text/LaidTexts.h"

static auto partsOf(const TextStyle& style) {
    return std::tie(style.size, style.align, style.width, style.lineGap, style.codes, style.evenDigits);
}

const TextLayout& LaidTexts::get(Font& font, std::string_view text, const TextStyle& style, vec2 box) {
    if (const auto known = all_.find(text); known != all_.end())
        for (const Entry& entry : known->second)
            if (entry.font == &font && entry.box == box && partsOf(entry.style) == partsOf(style)) return entry.layout;
    constexpr std::size_t most = 256;  // then all are dropped: counters and clocks show new texts all the time
    // Counts layouts, since one text may have several.
    if (count_ == most) {
        all_.clear();
        count_ = 0;
    }
    ++count_;
    ++laid_;
    TextLayout& layout = all_[std::string(text)].emplace_back(&font, style, box).layout;
    // {200, 0} is fitted to 200 wide and endlessly high.
    const auto limit = [](float side) { return side > 0 ? side : TextLayout::endless; };
    if (box == vec2(0))
        layout.set(font, text, style);
    else
        layout.fit(font, text, style, {limit(box.x), limit(box.y)});
    return layout;
}
