#pragma once
#include <set>

#include "game/arena/map/GrassMapController.h"
#include "game/hero/PlayerEvent.h"

/// For modes where heroes hide in tall grass and dark rooms. It is on the player's hero, and decides which others can
/// be seen from there. The grass around that hero turns thin, and slows it down.
class GrassSight final : public Component {
public:
    void onCreate() override;
    void onFixedStep() override;

private:
    void ProcessGrass();
    void lookAround(bool isGrass) const;
    void thinOut(std::set<GrassMapController::Cell> cells);
    void weigh(Stats& now);

    bool isGrass_ = false;
    std::set<GrassMapController::Cell> thin_;  // cells whose grass is transparent now
};
