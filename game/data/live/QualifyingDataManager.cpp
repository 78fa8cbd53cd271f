/*
 * Turns the sync reply of the ranked mode into shared state: tier bounds, rewards, rank, kills and
 * the countdown to the opening. `GetSegment`, `sectionsOf` and `GetScoreRate` read the same table
 * of bounds, so it must be parsed before a score can be placed. `takeSeason` keeps to that order
 * and reports the tier last. The countdown loses one each second and is corrected after a pause.
 */
#include "game/data/live/QualifyingDataManager.h"

#include <algorithm>

#include "engine/base/Parse.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"

template class Singleton<QualifyingDataManager>;

static constexpr std::string_view lastQuestion = "QUALIFYING_SAVE_DATA_KEY";

void QualifyingDataManager::SaveData(std::string_view json) const {
    if (GetSaveData() != json) saved().save(lastQuestion, json);
}
std::string QualifyingDataManager::GetSaveData() const { return saved().getStringValue(lastQuestion, ""); }

// Time until the mode opens

void QualifyingDataManager::onCreate() { every(1, 1, &QualifyingDataManager::passSecond); }
void QualifyingDataManager::passSecond() {
    if (OpenTime > 0) --OpenTime;
}
void QualifyingDataManager::onPause() { pausedAt_ = game().clock().unixMilliseconds() / 1000; }
void QualifyingDataManager::onResume() {
    // Takes the seconds away off the countdown: with 100 left, 30 away leave 70 and 500 away leave
    // 0. A clock that was set back changes nothing. The inner `max` keeps the upper limit from
    // falling below 0, which `std::clamp` requires.
    const std::int64_t away = game().clock().unixMilliseconds() / 1000 - pausedAt_;
    OpenTime -= std::clamp<std::int64_t>(away, 0, std::max<std::int64_t>(OpenTime, 0));
}

// Tiers

void QualifyingDataManager::ParseQualifyingRankData(std::string_view jsonStr) {
    auto tiers = record::decode<std::vector<std::vector<int>>>(jsonStr);
    // Unreadable text or an empty tier leaves the old table in place. The loop below calls
    // `front()` on the tiers, which an empty one does not allow.
    if (!tiers || std::ranges::any_of(*tiers, &std::vector<int>::empty)) return;
    // Closes each tier with the first bound of the next one, and the last with the largest int:
    // {0, 100}, {200, 300} becomes {0, 100, 200}, {200, 300, max}. A tier of n sections thus has n
    // + 1 bounds.
    for (std::size_t i = 0; i < tiers->size(); ++i)
        (*tiers)[i].push_back(i + 1 < tiers->size() ? (*tiers)[i + 1].front() : std::numeric_limits<int>::max());
    StaticRankData = std::move(*tiers);
}

// A score below the lowest bound, or any score while the table is empty, gives a result in which
// only the score is filled in.
QualifyingRankData QualifyingDataManager::GetSegment(int score) const {
    QualifyingRankData found{.scroe = score};
    for (std::size_t tier = 0; tier < StaticRankData.size(); ++tier) {
        const auto& sections = StaticRankData[tier];
        for (std::size_t i = 0; i + 1 < sections.size(); ++i) {
            // A lower bound belongs to its section, an upper one to the next: with bounds 0, 100,
            // 200, a score of 100 is in section 2.
            if (score < sections[i] || score >= sections[i + 1]) continue;
            const int section = static_cast<int>(i) + 1;
            // Sections count upwards from 1 and the last field counts down to 1: with bounds 0,
            // 100, 200, a score of 150 gives section 2 and index 1, a score of 50 section 1 and
            // index 2.
            found = {static_cast<Segment>(tier + 1), section, score, static_cast<int>(sections.size()) - section};
            break;
        }
    }
    return found;
}

const std::vector<int>* QualifyingDataManager::boundsOf(Segment segment) const {
    // Tiers are numbered from 1 but stored from 0. A negative number becomes huge in this cast and
    // fails the range check, too.
    const auto number = static_cast<std::size_t>(segment);
    return number >= 1 && number <= StaticRankData.size() ? &StaticRankData[number - 1] : nullptr;
}

int QualifyingDataManager::sectionsOf(Segment segment) const {
    const auto* bounds = boundsOf(segment);
    return bounds ? static_cast<int>(bounds->size()) - 1 : 0;
}

/// There is no progress to show in the very last section, which has no end.
float QualifyingDataManager::GetScoreRate(const QualifyingRankData& rank) const {
    const auto* bounds = boundsOf(rank.segment);
    // Without this check, a rank that `GetSegment` did not fill in could index outside the bounds.
    if (!bounds || rank.section < 1 || rank.section > sectionsOf(rank.segment)) return 0;
    if (rank.segment == Segment::LEGEND && rank.section == sectionsOf(rank.segment)) return 0;
    const auto section = static_cast<std::size_t>(rank.section);
    const double from = (*bounds)[section - 1], to = (*bounds)[section];
    // A score of 150 between 100 and 200 gives 0.5. The clamp covers a rank whose score lies
    // outside its section.
    return static_cast<float>(std::clamp((rank.scroe - from) / (to - from), 0.0, 1.0));
}

void QualifyingDataManager::ParseQualifyingRewardData(std::string_view jsonStr) {
    const auto number = [](std::string_view text) {
        int value = 0;
        parse(text, value);
        return value;
    };
    for (const QualifyingRewardCfg& row :
         record::decode<std::vector<QualifyingRewardCfg>>(jsonStr).value_or(std::vector<QualifyingRewardCfg>()))
        for (const auto& reward : row.rewards) {
            // The rewards of all rows go into one flat list. One of another type than coins,
            // diamonds or skins is kept with its type alone.
            QualifyingRewardInfo& info = StaticRewardInfo.emplace_back();
            info.type = static_cast<QualifyingRewardInfo::RewardType>(number(reward.type));
            if (info.type == QualifyingRewardInfo::COIN) info.number = number(reward.coinNum);
            if (info.type == QualifyingRewardInfo::DIAMOND) info.number = number(reward.diamondNum);
            if (info.type != QualifyingRewardInfo::SKIN) continue;
            // Several skins share one text: "3|5" gives the ids 3 and 5.
            for (const std::string_view id : split(reward.skinIds, '|')) info.skinIds.push_back(number(id));
        }
}

namespace {
struct Season {
    std::optional<record::InText<std::int64_t>> qualifyingOpenTime, qualifyingScoreRank;
    std::string qualifyingGameScoreDan;
    std::optional<record::InText<std::vector<QualifyingRewardCfg>>> qualifyingGameSeasonReward;
    std::optional<int> qualifyingGameMatchTimeOut = 0;  // milliseconds
    // Has no default, unlike its neighbours: a reply without it leaves the score alone and reports
    // no tier.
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
    // Whole seconds: 15500 becomes 15.
    if (reply.qualifyingGameMatchTimeOut) config.ShowCloseButtonCountDown = *reply.qualifyingGameMatchTimeOut / 1000;
    take(config.TeamNumber, reply.qualifyingUserCount);
    // Has to come before `reportRank`, which looks the score up in this table.
    ranked.ParseQualifyingRankData(reply.qualifyingGameScoreDan);
    if (reply.canReceiveSeasonReward) ranked.IsSeasonReward = *reply.canReceiveSeasonReward == 1;
    take(ranked.WinKilledNumber, reply.qualifyingKilledNum);
    take(ranked.OpenTime, reply.qualifyingOpenTime);
    if (reply.qualifyingScore) reportRank(*reply.qualifyingScore);
}

const AtSync season{SyncStep::ranked, takeSeason};
}  // namespace
