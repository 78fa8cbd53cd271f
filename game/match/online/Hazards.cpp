/*
 * Brings the spikes and saws on the map in line with lists of states. Each entry's index completes
 * a part's name, and an entry whose part is not found is skipped.
 */
#include "game/match/online/Hazards.h"

#include "game/arena/map/MapRandomer.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/hero/Pricks.h"

template class Singleton<Hazards>;

/// Spikes take five frames to grow out of their pit or to go back.
void Hazards::onUpdateSpikes(const std::vector<Spike>& spikes) {
    constexpr int goBack = 1;
    constexpr float step = 0.2f;
    for (const Spike& told : spikes) {
        const Object* trap = MapRandomer::Instance()->part("spikes" + std::to_string(told.idx));
        Object* points = trap ? trap->child("map") : nullptr;
        if (!points) continue;
        const bool isOut = told.state != goBack;
        if (Pricks* pricks = trap->get<Pricks>()) pricks->isOut = isOut;
        // Each call moves the scale by 0.2, so it grows as 0, 0.2, 0.4 up to 1. The clamp lets a
        // state be repeated without overshooting.
        const float size = std::clamp(points->transform().scale().x + (isOut ? step : -step), 0.0f, 1.0f);
        if (size != points->transform().scale().x) points->transform().setScale(size);
    }
}

void Hazards::onUpdateCircularSaw(const std::vector<CircularSaw>& saws) {
    for (const CircularSaw& told : saws) {
        Object* saw = MapRandomer::Instance()->part("circularSaw" + std::to_string(told.idx));
        if (!saw) continue;
        Transform& blade = saw->transform();
        blade.setPosition({told.x, blade.position().y, told.y});
        // For an angle of 30, saws 0 and 1 turn to 150 and the others to -30.
        blade.setAngles({0, (told.idx < 2 ? 180 : 0) - Utils::getAngle(told.mx, told.my), 0});
    }
}
