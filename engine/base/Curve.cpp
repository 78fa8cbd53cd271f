/*
 * Evaluates a keyed curve by cubic Hermite interpolation between the two keys around a time.
 */
#include "engine/base/Curve.h"

#include <algorithm>

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {}

float Curve::at(float time) const {
    if (keys_.empty()) return 0;
    // The keys must be sorted by time. `after` is strictly later than `time`, so `span` below is
    // never zero.
    const auto after = std::ranges::upper_bound(keys_, time, {}, &Key::time);
    if (after == keys_.begin()) return keys_.front().value;
    if (after == keys_.end()) return keys_.back().value;
    const Key &from = after[-1], &to = *after;
    const float span = to.time - from.time, part = (time - from.time) / span, rest = 1 - part;
    return from.value + (to.value - from.value) * part * part * (3 - 2 * part) +
           span * part * rest * (from.out * rest - to.in * part);
}
