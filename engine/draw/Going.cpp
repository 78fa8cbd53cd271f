/*
 * Compares a plane with the one last seen and keeps the difference per step in way_, from which
 * mark() gives vertices their movement as half floats, corner by corner where the shape changes
 * too.
 */
#include "engine/draw/Going.h"

#include <glm/gtc/packing.hpp>

#include "engine/draw/Batch.h"

void Going::see(const Plane& now, std::uint64_t step, float longest) {
    if (step != step_) {
        // What was at rest until now has moved in the last step alone.
        const float share = step_ == 0 ? 0 : isGoing() ? 1 / static_cast<float>(step - step_) : 1;
        way_ = {(now.origin - at_.origin) * share, (now.right - at_.right) * share, (now.up - at_.up) * share};
        if (glm::dot(way_.origin, way_.origin) >= longest * longest) way_ = {vec3(0), vec3(0), vec3(0)};
        // From a quarter turn on, the dot product is 0 or less; the shift of the origin is still
        // kept.
        if (glm::dot(now.right, at_.right) <= 0 || glm::dot(now.up, at_.up) <= 0) way_.right = way_.up = vec3(0);
    }
    at_ = now;
    step_ = step;
}

void Going::mark(std::span<Vertex> corners) const {
    if (!changesShape()) return mark(corners, way_.origin);
    // Dividing by the squared length makes dot() count in units of the plane: with right = (2, 0,
    // 0), a corner 4 away gives 4 * 2 / 4 = 2.
    const vec3 right = at_.right / glm::dot(at_.right, at_.right), up = at_.up / glm::dot(at_.up, at_.up);
    for (Vertex& corner : corners) {
        const vec3 from = corner.at - at_.origin;
        mark({&corner, 1}, way_.origin + way_.right * glm::dot(from, right) + way_.up * glm::dot(from, up));
    }
}

void Going::mark(std::span<Vertex> corners, vec3 way) {
    const std::array packed{glm::packHalf1x16(way.x), glm::packHalf1x16(way.y), glm::packHalf1x16(way.z),
                            std::uint16_t(0)};
    for (Vertex& corner : corners) corner.way = packed;
}
