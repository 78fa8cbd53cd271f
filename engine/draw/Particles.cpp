/*
 * Throws small pictures out from an object and moves them until their life ends. play() resets the
 * clock; each onFrame() then ages and moves what is already there, and after that emits the burst
 * and whatever the rate owes. draw() changes nothing in the particles, and works out their size
 * and colour from the part of their life that has passed. Each keeps its own position, so those
 * already out do not follow when the object moves.
 */
#include "engine/draw/Particles.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/Scenery.h"
#include "engine/object/Game.h"

static const Registered<Particles> registered{"particles"};

namespace {

/// Chance for what is only seen: however much is shown, the rules draw the same numbers.
struct Whim : Random {
    Whim() : Random(1) {}
    float in(vec2 range) { return real(range.x, range.y); }
};

}  // namespace

Fields Particles::fields() {
    return Fields{Drawable::fields(),
                  field("picture", &Particles::pictures_, Names::picture),
                  field("rate", &Particles::rate_),
                  field("burst", &Particles::burst_),
                  field("duration", &Particles::duration_),
                  field("radius", &Particles::radius_),
                  field("life", &Particles::life_),
                  field("speed", &Particles::speed_),
                  field("spread", &Particles::spread_),
                  field("flat", &Particles::flat_),
                  field("gravity", &Particles::gravity_),
                  field("drag", &Particles::drag_),
                  field("size", &Particles::size_),
                  field("grow", &Particles::grow_),
                  field("colours", &Particles::colours_),
                  field("angle", &Particles::angle_),
                  field("spin", &Particles::spin_),
                  field("glows", &Particles::glows_),
                  field("once", &Particles::once_), field("plays", &Particles::plays_)};
}

void Particles::play() {
    all_.clear();
    // onFrame() emits the burst while time_ is exactly 0, so this brings the burst back too.
    time_ = owed_ = 0;
    emitting_ = true;
}

void Particles::onEnable() {
    Drawable::onEnable();
    if (plays_) play();
}

void Particles::onDisable() {
    Drawable::onDisable();
    // emitting_ and time_ stay as they are: without plays_, emission goes on from there, and a
    // burst already given does not come again.
    all_.clear();
}

void Particles::emit(int count) {
    if (count <= 0) return;
    Whim& whim = game().part<Whim>();
    const Plane ground = plane();
    const float scale = glm::length(ground.up);
    const vec3 right = glm::normalize(ground.right), up = ground.up / scale;
    // In the interface there is no way out of the plane.
    const bool flat = flat_ || surface() != &game().part<Scenery>();
    const quat turn = transform().worldRotation();
    for (int i = 0; i < count; ++i) {
        const float around = whim.real(0, glm::two_pi<float>());
        // The root spreads them evenly over the disc: a quarter of the numbers lie below 0.25 and
        // land within half the radius, which is a quarter of the area.
        const vec2 spot = vec2(std::cos(around), std::sin(around)) * std::sqrt(whim.real()) * radius_ * scale;
        const float lean = glm::radians(whim.real(-spread_, spread_));
        vec3 at, way;
        if (flat) {
            at = ground.origin + right * spot.x + up * spot.y;
            way = right * std::sin(lean) + up * std::cos(lean);
        } else {
            // They start on a disc across the object's own y axis and leave in a cone around that
            // axis; this angle picks the side to which they lean.
            const float side = whim.real(0, glm::two_pi<float>());
            at = ground.origin + turn * vec3(spot.x, 0, spot.y);
            way = turn * vec3(std::sin(lean) * std::cos(side), std::cos(lean), std::sin(lean) * std::sin(side));
        }
        // At least 0.01, since draw() divides by the life.
        const float speed = scale * whim.in(speed_), life = std::max(whim.in(life_), 0.01f);
        const int picture = whim.whole(0, static_cast<int>(pictures_.size()));
        all_.push_back({at, way * speed, 0, life, whim.in(size_), whim.in(angle_), whim.in(spin_),
                        static_cast<std::size_t>(picture)});
    }
}

void Particles::move() {
    const float step = Game::stepTime, fall = gravity_ * glm::length(plane().up) * step;
    // Without the limit, a drag_ * step of 1.5 would give -0.5 and turn the particle round instead
    // of stopping it.
    const float slower = std::max(0.0f, 1 - drag_ * step);
    for (Particle& one : all_) {
        one.age += step;
        one.speed = (one.speed - vec3(0, fall, 0)) * slower;
        one.at += one.speed * step;
        one.angle += one.spin * step;
    }
    // Those that remain are younger than their life, so draw() gets a part below 1.
    std::erase_if(all_, [](const Particle& one) { return one.age >= one.life; });
}

void Particles::onFrame() {
    if (!all_.empty()) {
        move();
        changed();
    }
    if (emitting_) {
        if (time_ == 0) emit(burst_);
        time_ += Game::stepTime;
        // The fraction is carried over: at 0.75 for each frame, four frames emit 0, 1, 1 and 1.
        owed_ += rate_ * Game::stepTime;
        const int due = static_cast<int>(owed_);
        emit(due);
        owed_ -= static_cast<float>(due);
        // Without a rate there is only the burst; with one, a duration of 0 sets no end.
        if (rate_ <= 0 || (duration_ > 0 && time_ >= duration_)) emitting_ = false;
    }
    if (once_ && isOver()) object().destroy();
}

/// The colour at a part of the life, from a row of colours at equal distances.
static Colour colourAt(std::span<const Colour> colours, float part) {
    if (colours.empty()) return {};
    // With three colours, part = 0.75 gives 1.5: halfway between the second and the third. A
    // single colour gives 0 and is mixed with itself.
    const float at = part * static_cast<float>(colours.size() - 1);
    const auto before = std::min(static_cast<std::size_t>(at), colours.size() - 1);
    return mix(colours[before], colours[std::min(before + 1, colours.size() - 1)], at - static_cast<float>(before));
}

void Particles::draw(Batch& out) {
    const Plane ground = plane();
    std::vector<const Picture*> pictures;
    for (const std::string& name : pictures_) pictures.push_back(&game().part<Atlas>().get(name));
    if (pictures.empty()) pictures.push_back(&game().part<Pages>().glow());
    for (const Particle& one : all_) {
        const float part = one.age / one.life;
        const float size = one.size * (grow_.empty() ? 1 : grow_.at(part));
        if (size <= 0) continue;
        const float angle = glm::radians(one.angle), c = std::cos(angle), s = std::sin(angle);
        // Turned within the object's plane, from right towards up. These axes carry the object's
        // scale, so the size needs no factor of its own.
        const Plane own(one.at, ground.right * c + ground.up * s, ground.up * c - ground.right * s);
        out.picture(own, *pictures[one.picture], Rect::around(vec2(0), vec2(size)),
                    {.colour = colourAt(colours_, part) * shade(), .additive = glows_});
    }
}
