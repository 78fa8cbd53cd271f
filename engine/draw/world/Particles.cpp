/*
 * Simulates and draws pictures that live for a short time. On each frame, `onFrame` first ages and
 * moves what is in flight and then makes new particles, so a new one keeps the age 0 until the
 * next frame. Places and speeds are stored apart from the object, and `draw` takes only the axes
 * for size and rotation from its current plane. When the object is disabled, `onDisable` can hand
 * particles and settings to a successor, which lets them finish.
 */
#include "engine/draw/world/Particles.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/Going.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"

static const Registered<Particles> registered{"particles"};

namespace {

/// Random numbers for looks only, apart from the game's own: showing more or less must not change how a match goes.
struct LookChance : Random {
    LookChance() : Random(1) {}
    float in(vec2 range) { return real(range.x, range.y); }
};

}  // namespace

Fields Particles::fields() {
    const auto style = []<class Value>(std::string_view name, Value ParticleStyle::*member) {
        return field(name, static_cast<Value Particles::*>(member));
    };
    return Fields{Drawable::fields(),
                  style("picture", &ParticleStyle::pictures_),
                  style("rate", &ParticleStyle::rate_),
                  style("burst", &ParticleStyle::burst_),
                  style("duration", &ParticleStyle::duration_),
                  style("radius", &ParticleStyle::radius_),
                  style("rim", &ParticleStyle::rim_),
                  style("life", &ParticleStyle::life_),
                  style("speed", &ParticleStyle::speed_),
                  style("spread", &ParticleStyle::spread_),
                  style("flat", &ParticleStyle::flat_),
                  style("gravity", &ParticleStyle::gravity_),
                  style("drag", &ParticleStyle::drag_),
                  style("follows", &ParticleStyle::follows_),
                  style("size", &ParticleStyle::size_),
                  style("grow", &ParticleStyle::grow_),
                  style("colours", &ParticleStyle::colours_),
                  style("angle", &ParticleStyle::angle_),
                  style("spin", &ParticleStyle::spin_),
                  style("glows", &ParticleStyle::glows_),
                  style("once", &ParticleStyle::once_),
                  style("plays", &ParticleStyle::plays_)};
}

void Particles::play() {
    all_.clear();
    // A time of zero makes the next `onFrame` release the burst and keeps particles that follow
    // from jumping.
    time_ = owed_ = 0;
    emitting_ = true;
}

void Particles::onEnable() {
    Drawable::onEnable();
    if (plays_) play();
}

void Particles::onDisable() {
    if (!all_.empty() && !isSuccessor_)
        if (auto* next = successor<Particles>()) {
            // The particles hold indices into `pictures_`, so the settings go with them. `once_`
            // must be set after this copy, which would overwrite it: it removes the successor's
            // object after the last particle. `isSuccessor_` keeps the successor from handing over
            // again.
            static_cast<ParticleStyle&>(*next) = *this;
            next->all_ = std::move(all_);
            next->once_ = next->isSuccessor_ = true;
            next->stop();
        }
    Drawable::onDisable();
    all_.clear();
}

void Particles::emit(int count) {
    if (count <= 0) return;
    LookChance& chance = game().part<LookChance>();
    const Plane ground = plane();
    const float scale = glm::length(ground.up);
    const vec3 right = glm::normalize(ground.right), up = ground.up / scale;
    // In the interface everything stays in the plane of its panel.
    const bool flat = flat_ || surface() != &game().part<Scenery>();
    const quat turn = transform().worldRotation();
    // Without a rim the disc is filled from its middle; radius 3 with rim 1 fills only the ring
    // from 3 to 4.
    const float inner = rim_ > 0 ? radius_ : 0, outer = radius_ + rim_;
    for (int i = 0; i < count; ++i) {
        const float around = chance.real(0, glm::two_pi<float>());
        // Mixes the squares because area grows with the square of the radius: between 0 and 2, a
        // random 0.25 gives 1, and the circle within 1 holds a quarter of the area.
        const float from = std::sqrt(glm::mix(inner * inner, outer * outer, chance.real()));  // evenly spread out
        const vec2 spot = vec2(std::cos(around), std::sin(around)) * from * scale;
        const float lean = glm::radians(chance.real(-spread_, spread_));
        vec3 at, way;
        if (flat) {
            at = ground.origin + right * spot.x + up * spot.y;
            way = right * std::sin(lean) + up * std::cos(lean);
        } else {
            const float side = chance.real(0, glm::two_pi<float>());
            at = ground.origin + turn * vec3(spot.x, 0, spot.y);
            way = turn * vec3(std::sin(lean) * std::cos(side), std::cos(lean), std::sin(lean) * std::sin(side));
        }
        // `draw` divides by the life, so it has to stay above zero.
        const float speed = scale * chance.in(speed_), life = std::max(chance.in(life_), 0.01f);
        const int picture = chance.whole(0, static_cast<int>(pictures_.size()));
        all_.push_back({at, way * speed, 0, life, chance.in(size_), chance.in(angle_), chance.in(spin_),
                        static_cast<std::size_t>(picture)});
    }
}

void Particles::move(vec3 way) {
    const float step = Game::stepTime, fall = gravity_ == 0 ? 0 : gravity_ * glm::length(plane().up) * step;
    // With strong drag the factor stops at 0; a negative one would turn the particles around.
    const float slower = std::max(0.0f, 1 - drag_ * step);
    for (Particle& one : all_) {
        one.age += step;
        one.speed = (one.speed - vec3(0, fall, 0)) * slower;
        one.at += one.speed * step + way;
        one.angle += one.spin * step;
    }
    std::erase_if(all_, [](const Particle& one) { return one.age >= one.life; });
}

void Particles::onFrame() {
    if (follows_) {
        const vec3 place = plane().origin, before = std::exchange(place_, place);
        // On the first frame after `play`, `place_` is still out of date, and the difference would
        // be a jump.
        way_ = time_ > 0 ? place - before : vec3(0);
    }
    // Asked before `move`, so that the frame in which the last particle ends also counts as a
    // change.
    if (!all_.empty()) {
        move(way_);
        changed();
    }
    if (emitting_) {
        if (time_ == 0) emit(burst_);
        time_ += Game::stepTime;
        // Fractions are carried over: at 1.5 particles a step, one is made and 0.5 kept, then two
        // are made.
        owed_ += rate_ * Game::stepTime;
        const int due = static_cast<int>(owed_);
        emit(due);
        owed_ -= static_cast<float>(due);
        // Without a rate there is just the burst, so this ends in the first frame.
        if (rate_ <= 0 || (duration_ > 0 && time_ >= duration_)) emitting_ = false;
    }
    if (once_ && isOver()) object().destroy();
}

/// The colour at a point of the life (0 to 1), from evenly spaced colours.
static Colour colourAt(std::span<const Colour> colours, float part) {
    if (colours.empty()) return {};
    // With three colours, 0.75 gives 1.5, halfway between the second and the third. The limits on
    // both indices keep a single colour, or the very end, within the list.
    const float at = part * static_cast<float>(colours.size() - 1);
    const auto before = std::min(static_cast<std::size_t>(at), colours.size() - 1);
    return mix(colours[before], colours[std::min(before + 1, colours.size() - 1)], at - static_cast<float>(before));
}

void Particles::draw(Batch& out) {
    const Plane ground = plane();
    const Scenery& scenery = game().part<Scenery>();
    const bool isInWorld = stands() && surface() == &scenery;
    // Particles around a wide circle get the depth of their own place, not of the circle's middle.
    const vec3 heading = isInWorld && rim_ > 0 ? scenery.view().heading() : vec3(0);
    const int before = out.size();
    std::vector<const Picture*> pictures;
    for (PictureName name : pictures_) pictures.push_back(&game().part<Atlas>().get(name));
    if (pictures.empty()) pictures.push_back(&game().part<Pages>().glow());
    for (const Particle& one : all_) {
        const float part = one.age / one.life;
        const float size = one.size * (grow_.empty() ? 1 : grow_.at(part));
        if (size <= 0) continue;
        const float angle = glm::radians(one.angle), c = std::cos(angle), s = std::sin(angle);
        const Plane own(one.at, ground.right * c + ground.up * s, ground.up * c - ground.right * s);
        const int first = out.size();
        out.picture(own, *pictures[one.picture], Rect::around(vec2(0), vec2(size)),
                    {.colour = colourAt(colours_, part) * shade(), .additive = glows_});
        // At age 0 it has not moved yet. The way passed on is the one that `move` last added to
        // its place.
        if (one.age > 0) Going::mark(out.since(first), one.speed * Game::stepTime + way_);
        const float farther = glm::dot(one.at - ground.origin, heading);
        for (Vertex& corner : out.since(first)) corner.lean = -farther;
    }
    if (!isInWorld) return;
    // Clouds are round, though their pictures are flat. Moving them forward a little keeps low walls from cutting them
    // off.
    constexpr float most = 0.6f;
    // Half the upper size, but at most 0.6: sizes up to 0.3 give 0.15, sizes up to 2 give 0.6. It
    // is added to the lean set for each particle above, so it has to come after the loop.
    const float bulge = std::min(size_.y / 2, most) * glm::length(ground.up);
    for (Vertex& corner : out.since(before)) corner.lean += bulge;
}
