/*
 * Gathers the drawables below an object and draws them as one. `draw` collects and sorts the parts
 * only after `rearrange` has cleared `arranged_`; otherwise it reuses the list. While drawing, it
 * stores the change count of each part's transform, which `isStale` later compares to notice
 * movement. Tint and flash come last, on the corners that the parts have added.
 */
#include "engine/draw/world/Figure.h"

#include <algorithm>
#include <utility>

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/draw/Batch.h"

static const Registered<Figure> registered{"figure"};

void Figure::setFlash(float flash) {
    if (flash == flash_) return;
    flash_ = flash;
    Drawable::changed();
}

void Figure::rearrange() {
    arranged_ = false;
    Drawable::changed();
}

void Figure::collect(const Object& at, int layer) {
    int lifted = layer;
    for (const auto& component : at.components())
        if (auto* one = dynamic_cast<Drawable*>(component.get()); one && one->surface() == this) {
            // Layers add up along the tree: below a part of layer 2, a child of layer 1 ends up at
            // 3.
            lifted = layer + one->layer();
            parts_.push_back({one, lifted, 0});
        }
    for (const Object* child : at.children())
        if (child->isShown()) collect(*child, lifted);
}

bool Figure::isStale() const {
    return std::ranges::any_of(parts_, [](const Part& part) {
        return part.one->transform().changes() != part.changes || part.one->isStale();
    });
}

/// The plane of a part relative to the figure, laid onto the figure's own plane.
Plane Figure::planeOf(const Drawable& one) const {
    const Plane ground = plane();
    const mat4 place = glm::affineInverse(transform().toWorld()) * one.transform().toWorld();
    // Drops z: a part at (2, 1, 5) from the figure lands two to the right and one up, whatever its
    // depth.
    const auto laid = [&ground](vec4 way) { return ground.right * way.x + ground.up * way.y; };
    return {ground.origin + laid(place[3]), laid(place[0]), laid(place[1])};
}

void Figure::draw(Batch& out) {
    if (!std::exchange(arranged_, true)) {
        parts_.clear();
        collect(object(), 0);
        std::ranges::stable_sort(parts_, {}, &Part::layer);
    }
    const int before = out.size();
    for (Part& part : parts_) {
        part.one->drawGoing(out);
        part.changes = part.one->transform().changes();
    }
    if (tint() == Colour() && flash_ <= 0) return;
    for (Vertex& corner : out.since(before)) {
        corner.colour = Batch::dyed(corner.colour, tint());
        // The larger flash wins, so a part's own is not weakened; 0.5 becomes 127.
        corner.flash = std::max(corner.flash, static_cast<std::uint8_t>(glm::clamp(flash_, 0.0f, 1.0f) * 255));
    }
}
