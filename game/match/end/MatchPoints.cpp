/*
 * Carries the festival points of a server's answer into the shared state of that activity and into
 * a statistics event, and hands out the kills of the beast hunt. `beasts` only looks at the hunt's
 * counter, while `takeBeasts` also empties it.
 */
#include "game/match/end/MatchPoints.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/Festival.h"
#include "game/activities/NianShouDataManager.h"
#include "game/data/ActivityConstant.h"
#include "game/platform/KqTK.h"

/// Reports to the maker who plays for a festival, and in which mode.
static void report(const MatchPoints& answer, int game) {
    const Festival* festival = Festival::find(answer.activityId);
    if (!festival) return;
    const std::pair<int, std::string_view> events[]{{ActivityConstant::MATCH_TIME_ID, festival->reports.timed},
                                                    {ActivityConstant::MATCH_5V5_ID, festival->reports.team5v5},
                                                    {ActivityConstant::MATCH_BIG_RUN, festival->reports.royale}};
    // Both conditions are needed: a gain of 5 that uses up the limit is still reported as 5, and
    // only a gain of 0 after that as full.
    const bool isFull = answer.changeScore <= 0 && answer.scoreLimit == 0;
    for (const auto& [match, event] : events)
        if (match == game) KqTK::TKEventOfValue(event, isFull ? "积分已达上限" : std::to_string(answer.changeScore));
}

void MatchPoints::takePoints(const MatchPoints& answer) {
    *this = answer;
    if (activityId == 0) return;
    AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(activityId);
    // The total is set, not added to, so taking the same answer twice does no harm to the score.
    festival.score = finalScore;
    report(answer, festival.activityGame);
}

int MatchPoints::beasts() {
    const NianShouDataManager& hunt = *NianShouDataManager::Instance();
    return hunt.canReporteKillNianShou() ? hunt.nianShouKill : 0;
}

int MatchPoints::takeBeasts() {
    NianShouDataManager& hunt = *NianShouDataManager::Instance();
    // Returns before the reset, so kills stay counted while they cannot be reported.
    if (!hunt.canReporteKillNianShou()) return 0;
    const int beaten = std::exchange(hunt.nianShouKill, 0);
    KqTK::TKEventOfValue(KqTK::TKE_KILL_NIAN_SHOU, std::to_string(beaten));
    return beaten;
}
