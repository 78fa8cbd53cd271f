#include "game/data/live/QualifyingDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"

template class Singleton<QualifyingDataManager>;

void QualifyingDataManager::ParseQualifyingRankData(std::string_view jsonStr) {
    auto tiers = record::decode<std::vector<std::vector<int>>>(jsonStr);
    if (!tiers || std::ranges::any_of(*tiers, &std::vector<int>::empty)) return;
    for (std::size_t i = 0; i < tiers->size(); ++i)
        (*tiers)[i].push_back(i + 1 < tiers->size() ? (*tiers)[i + 1].front() : std::numeric_limits<int>::max());
    StaticRankData = std::move(*tiers);
}

QualifyingRankData QualifyingDataManager::GetSegment(int score) const {
    QualifyingRankData found{.scroe = score};
    for (std::size_t tier = 0; tier < StaticRankData.size(); ++tier) {
        const auto& sections = StaticRankData[tier];
        for (std::size_t i = 0; i + 1 < sections.size(); ++i) {
            if (score < sections[i] || score >= sections[i + 1]) continue;
            const int section = static_cast<int>(i) + 1;
            found = {static_cast<Segment>(tier + 1), section, score, static_cast<int>(sections.size()) - section};
            break;
        }
    }
    return found;
}

namespace {
struct Season {
    std::optional<record::InText<std::int64_t>> qualifyingOpenTime, qualifyingScoreRank;
    std::string qualifyingGameScoreDan;
    std::optional<record::InText<std::vector<QualifyingRewardCfg>>> qualifyingGameSeasonReward;
    std::optional<int> qualifyingGameMatchTimeOut = 0;  // milliseconds
    std::optional<int> qualifyingScore;
    std::optional<int> canReceiveSeasonReward = 0, qualifyingKilledNum = 0, qualifyingUserCount = 0;
    WIRE(qualifyingOpenTime, qualifyingScoreRank, qualifyingGameScoreDan, qualifyingGameSeasonReward,
         qualifyingGameMatchTimeOut, qualifyingScore, canReceiveSeasonReward, qualifyingKilledNum, qualifyingUserCount)
};

/// The player's tier is reported once a day.
void reportRank(int score) {
    constexpr std::string_view lastReport = "TK_QUALIFY_SEND_DAY_SCORE";
    if (KqOptimization::isToday(lastReport)) return;
    const QualifyingRankData rank = QualifyingDataManager::Instance()->GetSegment(score);
    KqTK::TKEventOfValue(
        KqTK::TKE_QUALIFYING_RANK_PER_DAY,
        "排位赛段位:" + std::string(QualifyingConfig::getSegmentChinese(rank.segment)) + std::to_string(rank.index));
    KqOptimization::setToday(lastReport);
}

void takeSeason(const Season& reply) {
    QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    QualifyingConfig& config = QualifyingConfig::shared();
    take(ranked.mQualifyingRewardCfgList, reply.qualifyingGameSeasonReward);
    take(ranked.GlobalRank, reply.qualifyingScoreRank);
    if (reply.qualifyingScore) ranked.setQualifyingScore(*reply.qualifyingScore);
    if (reply.qualifyingGameMatchTimeOut) config.ShowCloseButtonCountDown = *reply.qualifyingGameMatchTimeOut / 1000;
    take(config.TeamNumber, reply.qualifyingUserCount);
    ranked.ParseQualifyingRankData(reply.qualifyingGameScoreDan);
    if (reply.canReceiveSeasonReward) ranked.IsSeasonReward = *reply.canReceiveSeasonReward == 1;
    take(ranked.WinKilledNumber, reply.qualifyingKilledNum);
    take(ranked.OpenTime, reply.qualifyingOpenTime);
    if (reply.qualifyingScore) reportRank(*reply.qualifyingScore);
}

const AtSync season{SyncStep::ranked, takeSeason};
}  // namespace
