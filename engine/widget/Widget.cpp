/*
 * Works out the rectangle that a flat component covers, from its size and pivot, and carries it
 * over to the screen.
 */
#include "engine/widget/Widget.h"

Fields Widget::fields() { return Fields{Drawable::fields(), field("pivot", &Widget::setPivot)}; }

void Widget::setPivot(vec2 pivot) {
    pivot_ = pivot;
    changed();
}

Rect Widget::area() const {
    const vec2 extent = size();
    // With a size of 100 by 40 and the pivot at (0.5, 0.5), the area runs from (-50, -20) to (50,
    // 20).
    const vec2 corner = -extent * pivot_;
    return {corner, corner + extent};
}

Rect Widget::areaOnScreen() const { return placed(transform(), area()); }

Rect placed(const Transform& place, const Rect& area) {
    // Takes four corners, since after a turn any of them can be the outermost.
    const vec2 one = place.toWorld(vec3(area.min, 0)), other = place.toWorld(vec3(area.max, 0));
    const vec2 third = place.toWorld(vec3(area.min.x, area.max.y, 0)),
               last = place.toWorld(vec3(area.max.x, area.min.y, 0));
    return {glm::min(glm::min(one, other), glm::min(third, last)),
            glm::max(glm::max(one, other), glm::max(third, last))};
}
