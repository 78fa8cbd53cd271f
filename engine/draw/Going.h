#pragma once
#include <glm/gtc/packing.hpp>

#include "engine/draw/Batch.h"

/// The way that something goes in a step of the game. A display may show more pictures than there are steps: those
/// between two steps show it somewhere on that way, or it would tremble.
class Going {
public:
    /// Where it is now, so many steps after it was last asked. Who went farther than `longest` in a step jumped, and is
    /// never shown in between.
    void see(vec3 now, std::uint64_t steps, float longest) {
        if (steps > 0) {
            way_ = isKnown_ ? (now - at_) / static_cast<float>(steps) : vec3(0);
            if (glm::dot(way_, way_) > longest * longest) way_ = vec3(0);
        }
        at_ = now;
        isKnown_ = true;
    }
    vec3 way() const { return way_; }
    bool isGoing() const { return way_ != vec3(0); }

    /// Gives corners that way.
    void mark(std::span<Vertex> corners) const { mark(corners, way_); }
    static void mark(std::span<Vertex> corners, vec3 way) {
        const std::array packed{glm::packHalf1x16(way.x), glm::packHalf1x16(way.y), glm::packHalf1x16(way.z),
                                std::uint16_t(0)};
        for (Vertex& corner : corners) corner.way = packed;
    }

private:
    vec3 at_{0}, way_{0};
    bool isKnown_ = false;
};
