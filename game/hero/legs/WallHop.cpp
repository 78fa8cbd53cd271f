#include "game/hero/legs/WallHop.h"

#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "game/hero/Fall.h"
#include "game/hero/look/Look.h"

/// Whether the server's frames move this hero. They also carry it over the wall, so that here it only rises and lands.
bool WallHop::isLed() const { return object().get<PlayerEvent>()->eid >= 0; }

/// The hero still touches the wall. By now there may be room behind it, or the hero may have turned towards it.
void WallHop::onStay(Collider& other) {
    if (!isLed()) meet(other);
}

void WallHop::meet(const Collider& wall) {
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    if (wall.tag() != "Wall" || hero.getIsDead() || hero.legs().isHopping_ || hero.fall().isHitted()) return;
    if (const vec2 way = wayOver(wall); way != vec2(0)) run(hop(way));
}

/// The way across the wall where it is thin, towards the side that the hero runs to. 0 for a hero that runs along it.
vec2 WallHop::wayOver(const Collider& wall) const {
    constexpr float thin = 0.7f, least = 0.3f, spare = 0.05f;
    const Shape shape = wall.shape(), own = object().get<BoxCollider>()->shape();
    const vec2 runs = object().get<Legs>()->lastWay();
    const std::pair<vec2, float> sides[]{{shape.axis, shape.half.x}, {{-shape.axis.y, shape.axis.x}, shape.half.y}};
    for (const auto& [axis, half] : sides) {
        const float towards = glm::dot(axis, runs);
        if (half > thin || std::abs(towards) < least) continue;
        const vec2 across = towards < 0 ? -axis : axis;
        const float behind = glm::dot(shape.centre - own.centre, across) + half + glm::dot(glm::abs(axis), own.half);
        if (const float length = landing(across, behind + spare); length > 0) return across * length;
    }
    return vec2(0);
}

static constexpr float farthest = 3.1f, apart = 0.2f;

/// How far it can hop, at least that far, without landing in or passing through anything else. 0 if there is no room.
float WallHop::landing(vec2 across, float least) const {
    if (isLed()) return farthest;
    float best = 0;
    for (float length = least; length < farthest && isFree(across * length, "Hopper"); length += apart)
        if (canStand(across * length)) best = length;
    return best;
}

/// A hero that was hit in the air may have come down on a wall. This is the shortest way off it.
vec2 WallHop::nearestRoom() const {
    constexpr float corner = 0.7071f;
    constexpr vec2 ways[]{
        {1, 0}, {0, 1}, {-1, 0}, {0, -1}, {corner, corner}, {-corner, corner}, {corner, -corner}, {-corner, -corner}};
    for (float length = 0; length < farthest; length += apart)
        for (const vec2 way : ways)
            if (canStand(way * length)) return way * length;
    return vec2(0);
}

bool WallHop::canStand(vec2 way) const {
    const bool mindsGaps = object().at<BoxCollider>("box_blankground").isEnabled();
    return isFree(way, "HeroBody") && (!mindsGaps || isFree(way, "HeroFeet"));
}

bool WallHop::isFree(vec2 way, std::string_view as) const {
    const auto met = game().part<Space>().touching(object().get<BoxCollider>()->shape().moved(way), as);
    return std::ranges::all_of(met, &Collider::isTrigger);
}

void WallHop::setFlies(bool flies) {
    BoxCollider& body = object().at<BoxCollider>("box_obstacle");
    const bool isOn = body.isEnabled();
    body.setEnabled(false);  // a new tag only counts once the collider is switched on again
    body.object().setTag(flies ? "Hopper" : "HeroBody");
    body.setEnabled(isOn);
}

Routine WallHop::hop(vec2 way) {
    constexpr int steps = 16;
    constexpr float pace = 1 / 14.95f;  // so that all steps together are the whole way
    Legs& legs = *object().get<Legs>();
    Look& look = *object().get<Look>();
    legs.isHopping_ = true;
    setFlies(true);
    look.showTrail(true);
    for (; way != vec2(0); way = isLed() ? vec2(0) : nearestRoom())
        for (int i = 1; i <= steps; ++i) {
            co_await nextFrame();
            const float rise = std::sin(glm::pi<float>() * static_cast<float>(i) / steps);
            if (!isLed()) legs.shift(vec3(way.x, 0, way.y) * (rise + 0.3f) * pace);
            look.lift(rise * 0.8f);
        }
    look.lift(0);
    look.showTrail(false);
    setFlies(false);
    legs.isHopping_ = false;
}
