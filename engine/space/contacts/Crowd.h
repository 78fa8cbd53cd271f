#pragma once
#include <algorithm>
#include <bit>
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

/// Quickly finds which of many things may be near a place. The plane is cut into columns and into rows, and each of
/// these stripes has a bit for every thing that reaches into it. Things that are both in the columns and in the rows of
/// a place may be near it, which is checked for 64 things at a time. There are only a few stripes, repeated all over
/// the plane, so the world has no edge. The result may therefore include things that are far away, and callers have to
/// compare the true places.
class Crowd {
public:
    using Word = std::uint64_t;  ///< the bits of 64 things
    static constexpr std::uint32_t wordSize = 64;

    /// The stripes that a rectangle covers, both ends included.
    struct Area {
        int left, right, near, far;
        bool operator==(const Area&) const = default;
    };
    static Area areaOf(vec2 low, vec2 high) {
        const int left = stripeAt(low.x), near = stripeAt(low.y);
        return {left, std::min(stripeAt(high.x), left + stripes - 1), near,
                std::min(stripeAt(high.y), near + stripes - 1)};
    }

    /// Makes room for 64 more things; the others keep their bits.
    void grow() {
        std::vector<Word> old((words_ + 1) * stripes * 2);
        old.swap(stripes_);
        for (std::size_t i = 0; i < old.size(); ++i) stripes_[i / words_ * (words_ + 1) + i % words_] = old[i];
        ++words_;
    }

    void enter(std::uint32_t who, const Area& area) {
        eachStripe(who, area, [bit = bitOf(who)](Word& stripe) { stripe |= bit; });
    }
    void leave(std::uint32_t who, const Area& area) {
        eachStripe(who, area, [bit = bitOf(who)](Word& stripe) { stripe &= ~bit; });
    }

    /// Calls `visit(word, bits)` for the things that may be in an area.
    template <class Visit>
    void eachNear(const Area& area, const Visit& visit) const {
        const Word *left = column(area.left), *right = column(area.right), *near = row(area.near), *far = row(area.far);
        for (std::size_t word = 0; word < words_; ++word) {
            Word across = left[word] | right[word], along = near[word] | far[word];
            for (int x = area.left + 1; x < area.right; ++x) across |= column(x)[word];
            for (int z = area.near + 1; z < area.far; ++z) along |= row(z)[word];
            if (across & along) visit(word, across & along);
        }
    }

    static Word bitOf(std::uint32_t who) { return Word{1} << who % wordSize; }
    /// Calls `visit(who)` for each bit of a word.
    template <class Visit>
    static void each(std::size_t word, Word bits, const Visit& visit) {
        for (; bits; bits &= bits - 1)
            visit(static_cast<std::uint32_t>(word * wordSize) + static_cast<std::uint32_t>(std::countr_zero(bits)));
    }

private:
    static constexpr int stripes = 64;
    static constexpr float width = 2;

    static int stripeAt(float place) {
        constexpr int middle = 1 << 16;      // makes the number positive, so that cutting off the fraction rounds down
        constexpr float limit = middle - 1;  // so that even infinite coordinates have a stripe
        const float stripe = place / width;
        const float kept = stripe < limit ? stripe : limit;
        return static_cast<int>((kept > -limit ? kept : -limit) + middle);
    }
    const Word* column(int x) const { return stripes_.data() + static_cast<unsigned>(x) % stripes * words_; }
    const Word* row(int z) const { return column(0) + (stripes + static_cast<unsigned>(z) % stripes) * words_; }

    /// The first and the last stripe are changed without a loop: few things cover more than two, and fewer branches are
    /// quicker.
    template <class Change>
    void eachStripe(std::uint32_t who, const Area& area, const Change& change) {
        const std::size_t word = who / wordSize;
        const auto at = [&](const Word* stripe) -> Word& { return const_cast<Word&>(stripe[word]); };
        change(at(column(area.left)));
        change(at(column(area.right)));
        for (int x = area.left + 1; x < area.right; ++x) change(at(column(x)));
        change(at(row(area.near)));
        change(at(row(area.far)));
        for (int z = area.near + 1; z < area.far; ++z) change(at(row(z)));
    }

    std::size_t words_ = 0;
    std::vector<Word> stripes_;  // the columns, then the rows, each with a bit for every thing
};
