#pragma once
#include <set>

#include "game/arena/map/GrassMapController.h"
#include "game/hero/PlayerEvent.h"

/// Where heroes hide in tall grass and dark rooms, this decides whom the player sees: it stands beside the own hero,
/// which has to come near. The grass around it turns thin, and it is slower in there.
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
    std::set<GrassMapController::Cell> thin_;  // through which one sees
};
