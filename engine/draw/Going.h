#pragma once
#include <cstdint>
#include <span>

#include "engine/draw/Plane.h"

struct Vertex;

/// How far something moves, turns and grows in a step of the game. A display may show more pictures than there are
/// steps: those between two steps show it partway, or the movement would stutter.
class Going {
public:
    /// Notes the plane in a step of the game. Whatever moved as far as `longest` in a step has jumped, and is never
    /// shown partway; if that is 0, neither is what only grew. Nor is a turn by more than a quarter, as when a picture
    /// is mirrored.
    void see(const Plane& now, std::uint64_t step, float longest);
    vec3 way() const { return way_.origin; }
    bool isGoing() const { return way_.origin != vec3(0) || changesShape(); }
    /// Whether it was going in an earlier step, and may have stopped since.
    bool isOver(std::uint64_t step) const { return step != step_ && isGoing(); }

    /// Stores the movement in the corners of quads on that plane.
    void mark(std::span<Vertex> corners) const;
    static void mark(std::span<Vertex> corners, vec3 way);

private:
    bool changesShape() const { return way_.right != vec3(0) || way_.up != vec3(0); }

    Plane at_, way_{vec3(0), vec3(0), vec3(0)};
    std::uint64_t step_ = 0;  // 0: it has not been seen yet
};
