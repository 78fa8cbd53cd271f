#pragma once
#include <glm/gtc/packing.hpp>

#include "engine/draw/Batch.h"

/// How far something moves in a step of the game. A display may show more pictures than there are steps: those between
/// two steps show it partway, or the movement would stutter.
class Going {
public:
    /// Notes the position now, `steps` steps after the last call. Whatever moved farther than `longest` in a step has
    /// jumped, and is never shown partway.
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

    /// Stores the movement in the corners of quads.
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
