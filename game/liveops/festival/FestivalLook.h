#pragma once
#include <string_view>

#include "engine/object/Name.h"

/// How a festival looks, and what it says of itself. Its box of the egg machine has the same number and the same look.
struct FestivalLook {
    int festival;
    std::string_view seen;  ///< the report that its page was opened
    TextId name, story, rules;
    PictureName sign, tab, points;
    TemplateName land, stall;
    PictureName machine, window;  ///< of its eggs
    TextId eggs;                  ///< what they hold

    /// For an unknown one, that of the weekend.
    static const FestivalLook& of(int festival);
};
