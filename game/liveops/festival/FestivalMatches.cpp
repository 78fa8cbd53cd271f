#include "game/liveops/festival/FestivalMatches.h"

#include <algorithm>

#include "game/activities/AllActivityVarSystem.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/NameReport.h"
#include "game/match/Entrance.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"

static const Registered<FestivalMatches> registered{"FestivalMatches"};

constexpr std::pair<int, std::string_view> matches[]{
    {ActivityConstant::MATCH_TIME_ID, "TimeLimited"},
    {ActivityConstant::MATCH_5V5_ID, "Team5v5"},
    {ActivityConstant::MATCH_BIG_RUN, "BattleRoyale"},
};

void FestivalMatches::jumpToFight() {
    KqTK::TKEvent(KqTK::TKE_1220_SHOP_TURN_BATTEL);
    const int chosen = ActivityConstant::shared().CurChooseActivityId;
    const AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(chosen);
    if (!festival.IsActivityOpen()) return tellPlayer("activity_time_is_not_begin"_tid);
    const auto* match = std::ranges::find(matches, festival.activityGame, &std::pair<int, std::string_view>::first);
    const Entrance* entrance = match == std::end(matches) ? nullptr : Entrance::find(match->second);
    if (!entrance) return;
    settleName();
    entrance->start();
}

/// Whoever has no name gets one by chance.
void FestivalMatches::settleName() {
    if (!profile().NickName().empty()) return;
    const std::string name = GameValues::Instance()->getRandomName();
    NativeDataManager::Instance()->SetTempNickName(name);
    profile().setNickName(name);
    EventDispatcher::shared().InvokeEvent(eEventNameChanged);
    run(reportName());
}

void FestivalMatches::onFrame() {
    if (UIManager::GetUI(UI_BattleRoyalePanel)) UIManager::close(*this);
}
