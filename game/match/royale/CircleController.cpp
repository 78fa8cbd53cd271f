/*
 * Draws the edge of the safe circle. The size sent by the server is stored in told_, and onFrame
 * brings shown_, the size on the screen, towards it through UpdateSphere, which applies a radius
 * to clouds and rings alike. Only the size glides; the centre jumps to its new place at once. The
 * arrow is then judged by the size shown, not the size told, so it agrees with what the player
 * sees.
 */
#include "game/match/royale/CircleController.h"

#include "engine/draw/world/Particles.h"
#include "engine/draw/world/Ring.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/boards/MiniMapManager.h"
#include "game/net/battle/EscapeConfig.h"
#include "game/net/online/Royale.h"
#include "game/net/online/Whereabouts.h"

static const Registered<CircleController> registered{"CircleController"};

Fields CircleController::fields() {
    using Me = CircleController;
    return Fields{child("smoke", &Me::smoke_), child("kulou", &Me::kulou_), child("way", &Me::way_)};
}

void CircleController::onCreate() {
    constexpr float nowhere = 400;  // out of sight until the server says where the circle is
    // Both densities have to be read before UpdateSphere overwrites rate and radius. A rate of 100
    // at radius 25 gives 2, so the same radius later emits 50 a second, half of what the effect
    // was set to.
    smokeDensity_ = smoke_->rate() / smoke_->radius() / 2;
    kulouDensity_ = kulou_->rate() / kulou_->radius() / 2;
    UpdateSphere(told_ = nowhere);
}

/// Keeps the ring of gas equally thick, whether the circle is large or small.
void CircleController::UpdateSphere(float radius) {
    shown_ = radius;
    for (const Ref<Particles>& cloud : {smoke_, kulou_}) cloud->setRadius(radius);
    // The ring gets longer in proportion to its radius, so the rate has to grow in the same
    // proportion.
    smoke_->setRate(smokeDensity_ * radius);
    kulou_->setRate(kulouDensity_ * radius);
    for (Ring* ring : object().allInChildren<Ring>()) ring->setRadius(radius);
}

void CircleController::refreshSmogByData(vec2 middle, float radius) {
    // The second coordinate from the server is z in the world; the height of the circle stays as
    // it is.
    transform().setPosition({middle.x, transform().position().y, middle.y});
    told_ = radius;
    MiniMapManager::Instance()->setFogRadius(radius);
}

/// The server sends a frame for about every third picture, so the circle glides in between.
void CircleController::onFrame() {
    constexpr float softness = 0.3f, enough = 0.01f, most = 10;
    const float left = told_ - shown_;
    // Gaps above 10 and below 0.01 are closed at once, the others by 30 percent a frame: from 50
    // towards 45 it shows 48.5, then 47.45. Without the lower limit the circle would creep on and
    // set all particles anew for a long time.
    if (std::abs(left) > most || (left != 0 && std::abs(left) < enough))
        UpdateSphere(told_);
    else if (left != 0)
        UpdateSphere(shown_ + softness * left);
    showWay();
}

/// Points a hero in the gas to the safe area, as long as there is one.
void CircleController::showWay() {
    constexpr float least = 1;
    const PlayerEvent* own = PlayerEvent::own();
    const vec3 place = own ? own->transform().worldPosition() : vec3(0);
    const vec3 middle = transform().worldPosition();
    const vec2 way(middle.x - place.x, middle.z - place.z);
    // Once the circle has shrunk to a radius of 1 or less there is nowhere left to point to, so
    // the arrow goes. It is also hidden while there is no own hero or that hero is dead.
    const bool isLost = own && !own->getIsDead() && glm::length(way) > shown_ && shown_ > least;
    way_->setActive(isLost);
    if (!isLost) return;
    way_->transform().setWorldPosition(place);
    // With x first, the angle counts from the z axis: a way along +z gives 0 degrees, one along +x
    // gives 90.
    way_->transform().setWorldAngles({0, glm::degrees(std::atan2(way.x, way.y)), 0});
}

float CircleController::ComputerRedius() {
    const auto& turns = EscapeConfig::escapeTime;
    const std::int64_t time = Whereabouts::now().serverTime;
    // Milliseconds become whole seconds, so the start radius also holds during the first second
    // after the start.
    const auto passed = static_cast<float>((time - Royale::now().circleStartTime) / 1000);
    if (passed <= 0) return EscapeConfig::smokeStartRadius;
    // Spans between neighbouring times alternate: even ones hold a radius, odd ones shrink to the
    // next. With times 0, 60, 90 and radii 50, 30, second 75 lies halfway through span 1 and gives
    // 40. The next radius is read in holding spans too, so the table needs an entry after the one
    // being held.
    for (std::size_t i = 0; i + 1 < turns.size(); ++i) {
        const auto begin = static_cast<float>(turns[i]), end = static_cast<float>(turns[i + 1]);
        if (passed > end) continue;
        const auto now = static_cast<float>(EscapeConfig::somkeRadius[i / 2]);
        const auto next = static_cast<float>(EscapeConfig::somkeRadius[i / 2 + 1]);
        return i % 2 == 0 ? now : glm::mix(now, next, (passed - begin) / (end - begin));
    }
    return EscapeConfig::smokeEndRadius;
}
