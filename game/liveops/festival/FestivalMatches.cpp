/*
 * Leads from the chosen festival to the match mode that earns its points. jumpToFight checks that
 * the festival is open, finds its mode in the table and the entrance by the name given there, and
 * sees to it that the player has a name before the match starts. nameOf reads the title of a mode
 * from the same table.
 */
#include "game/liveops/festival/FestivalMatches.h"

#include <algorithm>

#include "game/activities/AllActivityVarSystem.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/data/ActivityConstant.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/NameReport.h"
#include "game/match/Entrance.h"
#include "game/platform/KqTK.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<FestivalMatches> registered{"FestivalMatches"};

namespace {
/// The matches that earn points for a festival.
struct Earning {
    int activityGame;
    std::string_view entrance;
    TextId name;
};
// The entrance is looked up by its text, so a name that Entrance does not know makes the jump end
// without a match.
constexpr Earning matches[]{
    {ActivityConstant::MATCH_TIME_ID, "TimeLimited", "championship_mode"_tid},
    {ActivityConstant::MATCH_5V5_ID, "Team5v5", "activity_5v5_title"_tid},
    {ActivityConstant::MATCH_BIG_RUN, "BattleRoyale", "battle_royale_button_1"_tid},
};

const Earning* find(int activityGame) {
    const auto* match = std::ranges::find(matches, activityGame, &Earning::activityGame);
    return match == std::end(matches) ? nullptr : match;
}
}  // namespace

std::string FestivalMatches::nameOf(int activityGame) {
    const Earning* match = find(activityGame);
    return match ? text(match->name) : "";
}

void FestivalMatches::jumpToFight() {
    KqTK::TKEvent(KqTK::TKE_1220_SHOP_TURN_BATTEL);
    const int chosen = ActivityConstant::shared().CurChooseActivityId;
    const AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(chosen);
    if (!festival.IsActivityOpen()) return tellPlayer("activity_time_is_not_begin"_tid);
    const Earning* match = find(festival.activityGame);
    const Entrance* entrance = match ? Entrance::find(match->entrance) : nullptr;
    // An unknown mode ends here too. This comes before settleName, so the player is not given a
    // name for a match that does not start.
    if (!entrance) return;
    settleName();
    entrance->start();
}

/// Gives a player without a name a random one.
void FestivalMatches::settleName() {
    if (!profile().NickName().empty()) return;
    const std::string name = GameValues::Instance()->getRandomName();
    saved().SetTempNickName(name);
    // The profile is set before the event, so listeners that read it find the new name.
    profile().setNickName(name);
    EventDispatcher::shared().InvokeEvent(eEventNameChanged);
    reportName();
}
