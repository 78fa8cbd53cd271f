/*
 * Reads a number, or a text holding one, into a wide type that `Figure` then narrows.
 */
#include "game/core/text/Figure.h"

#include "engine/base/Parse.h"

namespace record {

template <class T>
static bool readEither(const Json& json, T& value) {
    std::string text;
    if (isNull(json)) return false;
    return read(json, text) ? ::parse(text, value) : read(json, value);
}

// NaN would slip through the range check in `Figure`, as comparisons with it are false.
bool readFigure(const Json& json, double& value) { return readEither(json, value) && std::isfinite(value); }
bool readFigure(const Json& json, std::int64_t& value) { return readEither(json, value); }

}  // namespace record
