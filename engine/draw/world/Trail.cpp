/*
 * Records the spots that an object passes and draws them as a ribbon that narrows with age.
 * onLateFrame() ages the spots, drops those past their life and adds the present place; draw()
 * joins neighbours with quads. A disabled trail can hand its path to a successor, which adds no
 * spots and destroys its object once fewer than two are left.
 */
#include "engine/draw/world/Trail.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/Going.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"

static const Registered<Trail> registered{"trail"};

Fields Trail::fields() {
    return Fields{Drawable::fields(),           field("picture", &Trail::picture_), field("width", &Trail::width_),
                  field("life", &Trail::life_), field("end", &Trail::end_),         field("glows", &Trail::glows_)};
}

void Trail::onEnable() {
    clear();
    Drawable::onEnable();
}

void Trail::onDisable() {
    if (way_.size() > 1 && !isSuccessor_)
        if (auto* next = successor<Trail>()) {
            next->picture_ = picture_;
            next->width_ = width_;
            next->life_ = life_;
            next->end_ = end_;
            next->glows_ = glows_;
            next->way_ = std::move(way_);
            next->isSuccessor_ = true;
        }
    Drawable::onDisable();
}

void Trail::onLateFrame() {
    // Comes before old spots are dropped, so that the frame that leaves fewer than two still asks
    // for a redraw.
    if (way_.size() > 1) changed();
    for (Spot& spot : way_) spot.age += Game::stepTime;
    std::erase_if(way_, [this](const Spot& spot) { return spot.age > life_; });
    if (isSuccessor_) {
        if (way_.size() < 2) object().destroy();
        return;
    }
    // Keeps the single spot young; otherwise it would expire and be added again, over and over.
    if (way_.size() == 1 && transform().changes() == seen_) {  // it rests
        way_.front().age = 0;
        return;
    }
    const vec3 here = plane().origin;
    seen_ = transform().changes();
    // With a width of 0.4, moves of up to 0.004 add no spot.
    const bool moved = way_.empty() || glm::distance(way_.back().at, here) > 0.01f * width_;
    if (moved) way_.push_back({here, 0});
}

void Trail::draw(Batch& out) {
    if (way_.size() < 2) return;
    const Picture& picture = picture_.empty() ? game().part<Pages>().white() : game().part<Atlas>().get(picture_);
    const bool inWorld = surface() == &game().part<Scenery>();
    const Plane ground = plane();
    const vec3 above = inWorld ? vec3(0, 1, 0) : glm::cross(ground.right, ground.up);
    const float half = width_ * glm::length(ground.up) * 0.5f;
    const float fade = transform().worldAlpha();

    // The tail ends in a point right from the start.
    const float oldest = std::clamp(way_.front().age, Game::stepTime, std::max(life_, Game::stepTime));
    // Two corners at each spot, at right angles to the path.
    const auto pairAt = [&](std::size_t i) {
        const vec3 way = way_[std::min(i + 1, way_.size() - 1)].at - way_[i > 0 ? i - 1 : 0].at;
        const vec3 across = glm::cross(above, way);
        // If the oldest spot is aged 0.1, `left` is 0 there and 0.5 for a spot aged 0.05, which
        // gets half the width.
        const float length = glm::length(across), left = 1 - way_[i].age / oldest;
        // Where the path has no direction across, both corners meet in the spot instead of
        // dividing by 0.
        const vec3 side = length > 0 ? across * (half * left / length) : vec3(0);
        const Colour colour = mix(end_, tint(), left).faded(fade);
        return std::array{Batch::Corner{way_[i].at - side, {left, 0}, colour},
                          Batch::Corner{way_[i].at + side, {left, 1}, colour}};
    };
    auto before = pairAt(0);
    for (std::size_t i = 1; i < way_.size(); ++i) {
        const auto next = pairAt(i);
        // Remembered to find the new quad's corners: subspan(1, 2) picks next[1] and next[0], the
        // two at the tip.
        const int first = out.size();
        out.quad(picture, {before[1], next[1], next[0], before[0]}, glows_);
        // The tip moves with the object; the rest stays in place.
        if (i + 1 == way_.size() && way_[i].age <= 0 && out.size() == first + 1)
            Going::mark(out.since(first).subspan(1, 2), way_[i].at - way_[i - 1].at);
        before = next;
    }
}
