#include "engine/draw/world/Figure.h"

#include <algorithm>
#include <utility>

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"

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
            lifted = layer + one->layer();
            parts_.push_back({one, lifted, 0, {}});
        }
    for (const Object* child : at.children())
        if (child->isShown()) collect(*child, lifted);
}

bool Figure::isStale() const {
    if (isGoing_ && game().steps() != steps_) return true;  // what moved may have stopped
    return std::ranges::any_of(parts_, [](const Part& part) {
        return part.one->transform().changes() != part.changes || part.one->isStale();
    });
}

/// The plane of a part relative to the figure, laid onto the figure's own plane.
Plane Figure::planeOf(const Drawable& one) const {
    const Plane ground = plane();
    const mat4 place = glm::affineInverse(transform().toWorld()) * one.transform().toWorld();
    const auto laid = [&ground](vec4 way) { return ground.right * way.x + ground.up * way.y; };
    return {ground.origin + laid(place[3]), laid(place[0]), laid(place[1])};
}

void Figure::draw(Batch& out) {
    if (!std::exchange(arranged_, true)) {
        const std::vector<Part> old = std::exchange(parts_, {});
        collect(object(), 0);
        for (Part& part : parts_)
            if (const auto same = std::ranges::find(old, part.one, &Part::one); same != old.end())
                part.going = same->going;
        std::ranges::stable_sort(parts_, {}, &Part::layer);
    }
    // What rested until now has moved in the last step.
    const std::uint64_t passed = game().steps() - std::exchange(steps_, game().steps());
    const std::uint64_t steps = isGoing_ ? passed : std::min<std::uint64_t>(passed, 1);
    const float longest = surface() == &game().part<Scenery>() ? 1 : 200;  // what goes farther in a step has jumped
    isGoing_ = false;
    const int before = out.size();
    for (Part& part : parts_) {
        const Transform& place = part.one->transform();
        const bool isSeen = place.worldAlpha() > 0;
        part.changes = place.changes();
        const int first = out.size();
        if (isSeen) part.one->draw(out);
        if (!part.one->goesWhole() || out.clip()) continue;  // in a clipped panel nothing is shown partway
        part.going.see(planeOf(*part.one), steps, longest);
        if (!part.going.isGoing()) continue;
        part.going.mark(out.since(first));
        isGoing_ = true;
    }
    if (tint() == Colour() && flash_ <= 0) return;
    for (Vertex& corner : out.since(before)) {
        corner.colour = Batch::dyed(corner.colour, tint());
        corner.flash = std::max(corner.flash, static_cast<std::uint8_t>(glm::clamp(flash_, 0.0f, 1.0f) * 255));
    }
}
