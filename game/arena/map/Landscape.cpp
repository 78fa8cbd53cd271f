/*
 * Puts a copy of one arena's ground below its object and shifts the light of that ground sideways.
 * `show` replaces the ground and then applies the stored distance anew, as a fresh copy has its
 * light in the original place.
 */
#include "game/arena/map/Landscape.h"

#include "engine/object/Template.h"
#include "game/arena/AgeManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/UIManager.h"

static const Registered<Landscape> registered{"Landscape"};

/// The panel may have chosen another one already.
void Landscape::onCreate() {
    if (!ground_) show(UIManager::GetUI(UI_Start) ? profile().getArenaType() : MatchPlan::now().arena);
}

void Landscape::show(EArenaType which) {
    constexpr std::array grounds{"prefab/lobby/GroundLow"_template, "prefab/lobby/GroundHigh"_template,
                                 "prefab/lobby/GroundHot"_template, "prefab/lobby/GroundDark"_template};
    // Values outside the range take the nearest arena, so that the index fits the array.
    const int arena = std::clamp<int>(which, eLow, eDark) - eLow;
    if (ground_) ground_->destroy();
    ground_ = game().part<Templates>().copy(grounds.at(static_cast<std::size_t>(arena)), &object());
    if (!ground_) return;
    ground_->at("place/things").setActive(!isBare_);
    for (Object* flying : ground_->at("place/air").children()) flying->setActive(!isBare_);
    // The stored distance must be zero first, or `setLight` would see no difference and not move
    // the new light.
    setLight(std::exchange(light_, 0));
}

void Landscape::setLight(float fromMiddle) {
    // Moves by the difference only: from -356 to -300 is a step of 56.
    const vec3 way(fromMiddle - std::exchange(light_, fromMiddle), 0, 0);
    for (const std::string_view shining : {"place/light", "place/turning"}) {
        Transform& at = ground_->at(shining).transform();
        at.setPosition(at.position() + way);
    }
}
