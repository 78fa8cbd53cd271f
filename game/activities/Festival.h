#pragma once
#include <string_view>

#include "engine/object/Name.h"

/// What makes each festival different, with a row for each: its look, its texts, and the names of its reports to the
/// maker. Its box in the egg machine has the same number and look. The server decides when it runs: see
/// `AllActivityVarSystem`.
struct Festival {
    int number;
    bool isWeekly = false;  ///< it comes back each weekend, so it shows no dates, and its goods are limited by week
    TextId name, story, rules;
    PictureName sign, tab;
    TemplateName land, stall;

    PictureName points;           ///< in its shop
    PictureName medal;            ///< the same points on a match's boards and result
    TextId earned;                ///< the text beside them
    bool isOnTimedBoard = true;   ///< the board of a timed match shows the points for each place
    PictureName machine, window;  ///< the look of the egg machine
    bool hasBlueLamps = false;    ///< the lamps around it are blue or purple
    TextId eggs;                  ///< describes what the eggs contain

    /// The names of its reports; one without a name is not sent.
    struct Reports {
        std::string_view seen, swapped;           ///< its page was opened, and goods were bought
        std::string_view egg, tenEggs;            ///< one egg or ten were drawn again
        std::string_view box;                     ///< the name of its box in reports about eggs
        std::string_view timed, team5v5, royale;  ///< points earned in a match
    } reports;

    /// Null for an unknown number.
    static const Festival* find(int number);
    /// The weekend's row for an unknown number.
    static const Festival& of(int number);
    /// The running one that gives points for such a match (`ActivityConstant::MATCH_TIME_ID`), or null.
    static const Festival* counting(int match);
};
