#include "game/hero/look/AimLine.h"

#include "engine/space/Space.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Shot.h"
#include "game/hero/look/Look.h"

static const Registered<AimLine> registered{"AimLine"};

void AimLine::onBegin() {
    hero_ = object().getInParents<PlayerEvent>();
    point();
}

void AimLine::onEnable() {
    if (hero_) point();  // or for one frame it would still point where it did last time
}

void AimLine::point() {
    const vec3 way = hero_->look().body().transform().right(), from = hero_->transform().worldPosition();
    transform().setWorldAngles({90, headingOf(way), 0});
    const float length = reach(from, way);
    constexpr float ground = 0.47f;  // the height of the line, below the hands
    const bool lands = hero_->arrows().weapon().lands > 0;
    line_->setHeight(length);
    tip_->transform().setPosition({0, length, 0});
    ring_->transform().setPosition({0, length, ground});
    tip_->object().setActive(!lands);
    ring_->object().setActive(lands);
}

/// How much of a bent path leads ahead.
static float straightness(ESkillType path) {
    switch (path) {
        case Trajectory_CurveSmall: return 0.95f;
        case Trajectory_CurveBig: return 0.83f;
        case Trajectory_Fold: return 0.74f;
        case Trajectory_RightAngle: return 0.37f;
        default: return 1;
    }
}

float AimLine::reach(vec3 from, vec3 way) const {
    constexpr float ahead = 1, orbit = 2.1f;  // where shots begin, and where they circle
    const ArrowEvent& arrows = hero_->arrows();
    const Weapon& weapon = arrows.weapon();
    const float part = weapon.lands > 0 ? weapon.lands : 1;
    const bool fliesOver = weapon.wallSound.empty();  // and always straight, except for beams in an orbit
    if (arrows.trajectory == Trajectory_Around && (!fliesOver || weapon.isBeam())) return orbit;
    const float range = hero_->now.distance * weapon.range * part * (fliesOver ? 1 : straightness(arrows.trajectory));
    const float reach = ahead + (weapon.isBeam() ? Shot::beamLength(hero_.get(), range) * arrows.arrowScale : range);
    if (arrows.throughWall || (fliesOver && weapon.lands == 0)) return reach;
    Space& space = game().part<Space>();
    if (weapon.lands > 0) {
        // Follows what is thrown: where its arc is low, it lands at a wall, or on it.
        constexpr float thick = 0.25f, step = 0.2f;
        for (float flown = 0; flown < range; flown += step) {
            const vec3 above(0, weapon.heightAt(flown / range), 0);
            if (space.isBlocked(from + way * (ahead + flown) + above, thick, "Arrow")) return ahead + flown;
        }
        return reach;
    }
    const auto wall = space.firstSolid(from, from + way * reach, "Arrow");
    return wall ? wall->distance : reach;
}

void AimLine::changeSightGlass() {
    constexpr float size = 1.5f;
    tip_->setPicture("player/gong/sightglass"_picture);
    tip_->setSize(vec2(size));
}
