#pragma once
#include <glm/gtc/packing.hpp>

#include "engine/draw/Batch.h"

/// How far something moves, turns and grows in a step of the game. A display may show more pictures than there are
/// steps: those between two steps show it partway, or the movement would stutter.
class Going {
public:
    /// Notes the plane in a step of the game. Whatever moved as far as `longest` in a step has jumped, and is never
    /// shown partway; if that is 0, neither is what only grew. Nor is a turn by more than a quarter, as when a picture
    /// is mirrored.
    void see(const Plane& now, std::uint64_t step, float longest) {
        if (step != step_) {
            // What was at rest until now has moved in the last step alone.
            const float share = step_ == 0 ? 0 : isGoing() ? 1 / static_cast<float>(step - step_) : 1;
            way_ = {(now.origin - at_.origin) * share, (now.right - at_.right) * share, (now.up - at_.up) * share};
            if (glm::dot(way_.origin, way_.origin) >= longest * longest) way_ = {vec3(0), vec3(0), vec3(0)};
            if (glm::dot(now.right, at_.right) <= 0 || glm::dot(now.up, at_.up) <= 0) way_.right = way_.up = vec3(0);
        }
        at_ = now;
        step_ = step;
    }
    vec3 way() const { return way_.origin; }
    bool isGoing() const { return way_.origin != vec3(0) || changesShape(); }
    /// Whether it was going in an earlier step, and may have stopped since.
    bool isOver(std::uint64_t step) const { return step != step_ && isGoing(); }

    /// Stores the movement in the corners of quads on that plane.
    void mark(std::span<Vertex> corners) const {
        if (!changesShape()) return mark(corners, way_.origin);
        const vec3 right = at_.right / glm::dot(at_.right, at_.right), up = at_.up / glm::dot(at_.up, at_.up);
        for (Vertex& corner : corners) {
            const vec3 from = corner.at - at_.origin;
            mark({&corner, 1}, way_.origin + way_.right * glm::dot(from, right) + way_.up * glm::dot(from, up));
        }
    }
    static void mark(std::span<Vertex> corners, vec3 way) {
        const std::array packed{glm::packHalf1x16(way.x), glm::packHalf1x16(way.y), glm::packHalf1x16(way.z),
                                std::uint16_t(0)};
        for (Vertex& corner : corners) corner.way = packed;
    }

private:
    bool changesShape() const { return way_.right != vec3(0) || way_.up != vec3(0); }

    Plane at_, way_{vec3(0), vec3(0), vec3(0)};
    std::uint64_t step_ = 0;  // 0: it has not been seen yet
};
