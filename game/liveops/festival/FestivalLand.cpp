/*
 * Replaces the landscape when a festival with another one is shown.
 */
#include "game/liveops/festival/FestivalLand.h"

#include "engine/object/Template.h"
#include "game/activities/Festival.h"

static const Registered<FestivalLand> registered{"FestivalLand"};

void FestivalLand::show(int festival) {
    const TemplateName land = Festival::of(festival).land;
    // The landscapes are compared, not the festivals, so showing the same one again keeps the
    // objects that are already there.
    if (std::exchange(shown_, land) == land) return;
    object().destroyChildren();
    game().part<Templates>().copy(land, &object())->at("place/things").setActive(!isCovered_);
}
