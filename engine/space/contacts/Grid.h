#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

/// Tells who is near: a thing is listed in every cell that it covers. The same cells serve again and again over the
/// whole plane, so the world has no edge; whoever asks compares the true places anyway.
class Grid {
public:
    /// The cells that a rectangle covers, both ends included.
    struct Area {
        int left = 0, near = 0, right = -1, far = -1;
        bool operator==(const Area&) const = default;
        /// Too many cells to be listed in.
        bool isLarge() const { return (right - left + 1) * (far - near + 1) > most; }
    };

    static Area areaOf(vec2 low, vec2 high) { return {cell(low.x), cell(low.y), cell(high.x), cell(high.y)}; }

    void add(std::uint32_t thing, const Area& area) {
        each(area, [&](std::uint32_t& first, int, int) {
            std::uint32_t entry = free_;
            if (entry == none) {
                entry = static_cast<std::uint32_t>(entries_.size());
                entries_.emplace_back();
            } else {
                free_ = entries_[entry].next;
            }
            entries_[entry] = {thing, first};
            first = entry;
        });
    }

    void remove(std::uint32_t thing, const Area& area) {
        each(area, [&](std::uint32_t& first, int, int) {
            std::uint32_t* link = &first;
            while (entries_[*link].thing != thing) link = &entries_[*link].next;
            const std::uint32_t entry = *link;
            *link = entries_[entry].next;
            entries_[entry].next = free_;
            free_ = entry;
        });
    }

    /// Calls `visit(thing, x, z)` for everything that is listed in the cells of an area, once a cell.
    template <class Visit>
    void visit(const Area& area, Visit visit) {
        each(area, [&](std::uint32_t first, int x, int z) {
            for (std::uint32_t entry = first; entry != none; entry = entries_[entry].next)
                visit(entries_[entry].thing, x, z);
        });
    }

private:
    static constexpr float cellSize = 2;
    static constexpr int side = 64, most = 64;
    static constexpr std::uint32_t none = ~0u;
    struct Entry {
        std::uint32_t thing, next;
    };

    static int cell(float place) {
        constexpr int middle = 1 << 16;
        constexpr float limit = middle - 1;  // also what is lost in infinity has a cell
        return static_cast<int>(std::max(-limit, std::min(place / cellSize, limit)) + middle);
    }

    template <class Visit>
    void each(const Area& area, Visit visit) {
        for (int z = area.near; z <= area.far; ++z)
            for (int x = area.left; x <= area.right; ++x)
                visit(cells_[static_cast<std::size_t>((z % side) * side + x % side)], x, z);
    }

    std::vector<std::uint32_t> cells_ = std::vector<std::uint32_t>(side * side, none);
    std::vector<Entry> entries_;
    std::uint32_t free_ = none;
};
