#include "game/match/end/MatchPoints.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/NianShouDataManager.h"
#include "game/platform/KqTK.h"

/// The maker counts who plays for a festival, and in which matches.
static void report(const MatchPoints& answer, int game) {
    struct Row {
        int festival, game;
        std::string_view event;
    };
    using Id = ActivityConstant;
    static constexpr Row rows[]{
        {Id::WEEKEND_ACTIVITY_TYPE, Id::MATCH_TIME_ID, KqTK::TKE_1220_SCORE_WEKKEND_LIMTED_NEW},
        {Id::WEEKEND_ACTIVITY_TYPE, Id::MATCH_5V5_ID, KqTK::TKE_1220_SCORE_WEKKEND_5V5_NEW},
        {Id::WEEKEND_ACTIVITY_TYPE, Id::MATCH_BIG_RUN, KqTK::TKE_1220_SCORE_WEKKEND_BATTEL_NEW},
        {Id::DOUBLE_ACTIVITY_TYPE, Id::MATCH_TIME_ID, KqTK::TKE_1220_SCORE_CRISTMAS_LIMTED_NEW},
        {Id::DOUBLE_ACTIVITY_TYPE, Id::MATCH_5V5_ID, KqTK::TKE_1220_SCORE_CRISTMAS_5V5_NEW},
        {Id::DOUBLE_ACTIVITY_TYPE, Id::MATCH_BIG_RUN, KqTK::TKE_1220_SCORE_CRISTMAS_BATTEL_NEW},
        {Id::NEW_YEAR_ACTIVITY_TYPE, Id::MATCH_TIME_ID, KqTK::TKE_1220_SCORE_NEW_YEAR_LIMTED_NEW},
        {Id::NEW_YEAR_ACTIVITY_TYPE, Id::MATCH_5V5_ID, KqTK::TKE_1220_SCORE_NEW_YEAR_5V5_NEW},
        {Id::NEW_YEAR_ACTIVITY_TYPE, Id::MATCH_BIG_RUN, KqTK::TKE_1220_SCORE_NEW_YEAR_BATTEL_NEW},
    };
    const bool isFull = answer.changeScore <= 0 && answer.scoreLimit == 0;
    for (const Row& row : rows)
        if (row.festival == answer.activityId && row.game == game)
            KqTK::TKEventOfValue(row.event, isFull ? "积分已达上限" : std::to_string(answer.changeScore));
}

void MatchPoints::takePoints(const MatchPoints& answer) {
    *this = answer;
    if (activityId == 0) return;
    AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(activityId);
    festival.score = finalScore;
    report(answer, festival.activityGame);
}

int MatchPoints::takeBeasts() {
    NianShouDataManager& hunt = *NianShouDataManager::Instance();
    if (!hunt.canReporteKillNianShou()) return 0;
    const int beaten = std::exchange(hunt.nianShouKill, 0);
    KqTK::TKEventOfValue(KqTK::TKE_KILL_NIAN_SHOU, std::to_string(beaten));
    return beaten;
}
