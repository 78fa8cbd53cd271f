#pragma once
#include <string_view>

#include "engine/object/Name.h"

/// What sets the festivals apart, a row for each: how one looks, what it says of itself, and under which names the
/// maker hears of it. Its box of the egg machine has the same number and the same look. When it runs, the server says:
/// see `AllActivityVarSystem`.
struct Festival {
    int number;
    TextId name, story, rules;
    PictureName sign, tab;
    TemplateName land, stall;

    PictureName points;           ///< of its shop
    PictureName medal;            ///< the same on a match's boards and on its result
    TextId earned;                ///< stands beside it there
    bool isOnTimedBoard = true;   ///< a timed match shows what each place earns
    PictureName machine, window;  ///< of its eggs
    TextId eggs;                  ///< what they hold

    struct Reports {
        std::string_view seen, swapped;           ///< its page, and goods of its shop
        std::string_view egg, tenEggs;            ///< were asked for again
        std::string_view box;                     ///< how reports of opened eggs call it; may be empty
        std::string_view timed, team5v5, royale;  ///< points of a match
    } reports;

    /// None for an unknown one.
    static const Festival* find(int number);
    /// For an unknown one, the weekend.
    static const Festival& of(int number);
};
