/*
 * Keeps the quads of drawables in one sorted batch and those of meshes in three batches per layer,
 * and hands both to the renderer layer by layer. Joining, leaving and changing only set entries
 * and flags; refresh() then takes the view, rebuilds the mesh batches if needed, finds what
 * changed, sorts and fills. Two batches take turns, so that fill() can copy unchanged quads out of
 * the last one. draw() only reads what refresh() left behind.
 */
#include "engine/draw/world/Scenery.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Renderer.h"
#include "engine/draw/world/Mesh.h"
#include "engine/object/Game.h"

void Scenery::join(Drawable& one) {
    if (auto* mesh = dynamic_cast<Mesh*>(&one)) {
        meshes_.push_back({mesh, 0});
        groundsChanged_ = true;
        return;
    }
    if (free_.empty()) {
        free_.push_back(static_cast<std::uint32_t>(items_.size()));
        items_.emplace_back();
    }
    one.place_ = free_.back();
    free_.pop_back();
    // The other fields return to their defaults, so `changed` is true and the next fill() draws
    // it. The new number tells it from an earlier user of the slot, whose entry may still be in
    // order_.
    items_[one.place_] = {&one, ++number_};
    if (order_.size() > 2 * items_.size()) forgetLeft();  // no picture was drawn for a long time
    order_.push_back({one.layer(), 0, number_, one.place_});
    ++joined_;
}

void Scenery::leave(Drawable& one) {
    if (dynamic_cast<Mesh*>(&one)) {
        std::erase_if(meshes_, [&one](const MeshEntry& entry) { return entry.mesh == &one; });
        groundsChanged_ = true;
        return;
    }
    items_[one.place_] = {};
    // The slot can be used again at once, though its old entry stays in order_ until forgetLeft().
    free_.push_back(one.place_);
    left_ = true;
}

void Scenery::changed(Drawable& one) {
    if (dynamic_cast<Mesh*>(&one))
        groundsChanged_ = true;
    else
        items_[one.place_].changed = true;
}

Plane Scenery::planeOf(const Drawable& one) const {
    const mat4& place = one.transform().toWorld();
    if (!one.stands()) return Plane(place);
    // A standing picture takes its directions from the camera, and only its spot and scale from
    // the object: the lengths of the first two columns are the scales in x and y.
    return {vec3(place[3]), view_.right * glm::length(vec3(place[0])), view_.up * glm::length(vec3(place[1]))};
}

void Scenery::look(const View& view) {
    turned_ = turned_ || view.right != view_.right || view.up != view_.up;
    view_ = view;
    heading_ = view.heading();

    // Letters are drawn for the scale at the middle of the picture, in steps, so that a slow zoom needs few new ones.
    constexpr float usualDistance = 10;
    const vec3 middle = view.toGround(vec2(0)).value_or(view.eye + view.forward * usualDistance);
    const float pixels = glm::distance(view.toScreen(middle), view.toScreen(middle + view.right)) * textPixel;
    // Rounds the zoom up to quarter powers of two. For 3 pixels, log2 is 1.585; times 4 less 0.2
    // is 6.14, rounded up to 7, so the zoom is 2^1.75, about 3.36. The 0.2 lets the size run about
    // 3.5% over a step before the next one is taken.
    const Batch::Scale scale{textPixel, textPixel, std::exp2(std::ceil(std::log2(pixels) * 4 - 0.2f) / 4)};
    if (scale.zoom != scale_.zoom) turned_ = true;
    scale_ = scale;
}

int Scenery::depthOf(const Drawable& one) const {
    constexpr float stepsInUnit = 64;  // smaller differences are rounding errors
    const vec3 spot = one.transform().worldPosition();
    // Farther things get smaller numbers and so are drawn first: 2 units along the heading give
    // -128. Looking straight down, height replaces distance, and higher things come later.
    const float far = heading_ == vec3(0) ? -spot.y : glm::dot(spot, heading_);
    return static_cast<int>(std::lround(-far * stepsInUnit));
}

bool Scenery::findChanges() {
    bool any = turned_ || joined_ > 0 || left_;
    // Goes through all items even when a change is already known, since sort() and fill() need
    // each item's own flag.
    for (Item& item : items_) {
        if (!item.one) continue;
        if (item.one->transform().changes() != item.changes) item.changed = moved_ = true;
        item.changed = item.changed || turned_ || item.one->isStale();
        any = any || item.changed;
    }
    return any;
}

void Scenery::forgetLeft() {
    std::erase_if(order_, [this](const Place& place) {
        const Item& item = items_[place.item];
        return !item.one || item.number != place.number;
    });
}

void Scenery::sort() {
    // Must come before the depths are worked out: an emptied item counts as changed but has no
    // drawable to ask.
    if (left_) forgetLeft();
    // If things only changed their looks, the order still holds.
    if (joined_ == 0 && !moved_ && !turned_) return;
    for (Place& place : order_)
        if (const Item& item = items_[place.item]; item.changed) place.depth = depthOf(*item.one);
    constexpr std::size_t few = 32;
    if (joined_ > few) {
        std::ranges::sort(order_);
        return;
    }
    // Usually there is little new, and hardly anything else moves in the order: an insertion sort is quickest.
    for (std::size_t i = 1; i < order_.size(); ++i) {
        const Place place = order_[i];
        std::size_t at = i;
        for (; at > 0 && place < order_[at - 1]; --at) order_[at] = order_[at - 1];
        order_[at] = place;
    }
}

void Scenery::fillOne(Item& item, Batch& to) {
    Drawable& one = *item.one;
    const int before = to.size();
    one.drawGoing(to);
    if (!one.stands() || heading_ == vec3(0)) return;
    const float foot = glm::dot(one.transform().worldPosition(), heading_);
    // Adds how much farther along the heading a corner lies than the foot: with the foot at 10 and
    // a corner at 12, that is 2.
    for (Vertex& corner : to.since(before)) corner.lean += glm::dot(corner.at, heading_) - foot;
}

void Scenery::fill() {
    const Batch& last = batches_[current_];
    current_ = 1 - current_;
    Batch& next = batches_[current_];
    next.clear();
    next.setScale(scale_);
    // Neighbours that are still neighbours are copied together.
    int from = 0, end = 0;
    const auto copy = [&] {
        if (end > from) next.append(last, from, end - from);
        from = end = 0;
    };
    int size = 0;
    // Say A holds quads 0 to 2, B 3 to 4 and C 5 to 8, and B changed: A is copied, B is drawn
    // anew, and C starts a new run at 5. copy() must come before fillOne(), so that next.size()
    // equals `size` and the difference is B's count alone.
    for (const Place& place : order_) {
        Item& item = items_[place.item];
        if (item.changed) {
            copy();
            fillOne(item, next);
            item.changes = item.one->transform().changes();
            item.changed = false;
            item.count = next.size() - size;
        } else {
            // Here `first` still refers to the last batch; it is set for the new one only
            // afterwards.
            if (item.first != end) copy(), from = item.first;
            end = item.first + item.count;
        }
        item.first = size;
        size += item.count;
    }
    copy();
}

void Scenery::refreshGrounds() {
    for (const MeshEntry& entry : meshes_)
        groundsChanged_ = groundsChanged_ || entry.mesh->transform().changes() != entry.changes;
    if (!groundsChanged_) return;
    groundsChanged_ = false;
    for (auto& [layer, ground] : grounds_) {
        for (Batch* batch : {&ground.solid, &ground.flat, &ground.blocks}) batch->clear();
    }
    std::ranges::stable_sort(meshes_, {}, [this](const MeshEntry& entry) { return depthOf(*entry.mesh); });
    for (MeshEntry& entry : meshes_) {
        const Transform& place = entry.mesh->transform();
        place.toWorld();
        entry.changes = place.changes();
        if (place.worldAlpha() <= 0) continue;
        Ground& ground = grounds_[entry.mesh->layer()];
        for (Batch* batch : {&ground.solid, &ground.flat, &ground.blocks}) batch->setScale(scale_);
        entry.mesh->drawFloors(ground.solid, true);
        entry.mesh->drawFloors(ground.flat, false);
        entry.mesh->drawBlocks(ground.blocks);
    }
    // A second pass, so that shadows come after the floors of all meshes in `flat`, also of those
    // sorted behind their own mesh.
    for (const MeshEntry& entry : meshes_)
        if (entry.mesh->transform().worldAlpha() > 0) entry.mesh->drawShadows(grounds_[entry.mesh->layer()].flat);
}

void Scenery::refresh(const View& view) {
    // look() comes first because the steps below use its heading, scale and `turned_`. The flags
    // are cleared at the end, when all of them have been read.
    look(view);
    eye_.see({view.eye, vec3(1, 0, 0), vec3(0, 1, 0)}, Game::current().steps(), longestStep());
    refreshGrounds();
    if (findChanges()) {
        sort();
        fill();
    }
    turned_ = left_ = moved_ = false;
    joined_ = 0;
}

/// The number of quads that lie below a layer.
int Scenery::end(int layer) const {
    // Needs order_ to be sorted. With things on layers 0, 0 and 2 that have 3, 2 and 4 quads,
    // layer 2 gives 5 and layer 3 gives 9.
    const auto next = std::ranges::lower_bound(order_, layer, {}, &Place::layer);
    return next == order_.end() ? batch().size() : items_[next->item].first;
}

View Scenery::viewBefore(float back) const {
    View view = view_;
    const vec3 way = eye_.way() * back;
    view.eye -= way;
    // Shifting the world by `way` before the old matrix applies has the same effect as moving the
    // eye back by it.
    view.matrix = glm::translate(view.matrix, way);
    return view;
}

std::vector<const Batch*> Scenery::batches() const {
    std::vector<const Batch*> all{&batch()};
    for (const auto& [layer, ground] : grounds_) all.insert(all.end(), {&ground.solid, &ground.flat, &ground.blocks});
    return all;
}

void Scenery::draw(Renderer& to, float back) const {
    using Depth = Renderer::Depth;
    const View seen = viewBefore(back);
    int first = 0;
    Depth depth = Depth::none;  // before the first wall is drawn, nothing can be hidden
    const auto drawUpTo = [&](int last) {
        if (last > first) to.draw(batch(), seen, {.first = first, .count = last - first, .depth = depth});
        first = last;
    };
    for (const auto& [layer, ground] : grounds_) {
        // refreshGrounds() empties the batches but keeps their layers, so a layer may have nothing
        // left to draw.
        if (ground.solid.size() + ground.flat.size() + ground.blocks.size() == 0) continue;
        // Things on lower layers come first, then this ground; things on its own layer follow in a
        // later call.
        drawUpTo(end(layer));
        to.draw(ground.solid, seen, {.depth = depth, .isSolid = true});
        to.draw(ground.flat, seen, {.depth = depth});
        to.draw(ground.blocks, seen, {.depth = Depth::write});
        if (ground.blocks.size() > 0) depth = Depth::test;
    }
    drawUpTo(batch().size());
}
