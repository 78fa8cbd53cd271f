#include "game/match/end/Scorebook.h"

#include <algorithm>
#include <limits>

#include "game/arena/AgeManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/UserDataManager.h"
#include "game/hero/LevelManager.h"
#include "game/match/GameLogic.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Settlement.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/battle/Sides.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Royale.h"

static constexpr std::int64_t never = std::numeric_limits<std::int64_t>::max();

/// A server may keep a hero whose player has left, and was paid for its level. A party pays only with a result, so
/// there it must be the hero of the last one.
static int paidBefore(const Outcome& last) {
    const MatchPlan& plan = MatchPlan::now();
    const bool isBack = last.paid && last.own.eid == OneMatch::now().entityId;
    const bool isPaid = ModeRules::now().isRoom ? plan.isOnline : ModeRules::now().isForParties && isBack;
    return isPaid ? Earnings::coins({.plan = plan, .level = OneMatch::now().playerLevel}) : 0;
}

void Scorebook::open() {
    if (!isOpen()) bestBefore_ = profile().getBestScore();
    lines_.clear();
    outcome_ = {.number = outcome_.number + 1, .paidBefore = paidBefore(outcome_)};
    scoreBefore_.reset();
    news_ = 0;
    end_ = never;
    state = MatchState::runs;
}

/// Between teams, the last blows still count: for a little less time than the match then waits, so that every player
/// has heard of them. Where ranks carry no kills, heroes do.
void Scorebook::note(const HerosList& frame) {
    constexpr std::int64_t lastBlows = 300;
    const ModeRules& mode = ModeRules::now();
    if (!isOpen()) return;
    const UITimeController* clock = GameLogic::shared().UITimeController();
    if (lines_.empty() && mode.isTimed && clock) end_ = clock->closesAt();
    if (frame.isTimeUp) end_ = std::min(end_, frame.timestamp + (mode.hasTeams && !mode.isRanked ? lastBlows : 0));
    if (frame.timestamp > end_) return;
    if (frame.ranks) take(*frame.ranks, frame.timestamp);
    if (!mode.asksForEnd) return;
    for (Line& line : lines_)
        if (const auto hero = frame.heros.find(line.row.eid); hero != frame.heros.end())
            line.row.killed = hero->second.fightNum;
}

void Scorebook::take(const std::vector<ScoreData>& rows, std::int64_t now) {
    const std::int64_t last = std::exchange(news_, now);
    for (const ScoreData& row : rows) {
        const auto known = std::ranges::find(lines_, row.eid, [](const Line& one) { return one.row.eid; });
        Line& line = known == lines_.end() ? lines_.emplace_back() : *known;
        const int kills = line.row.killed;
        line = {row, line.seen == last ? line.came : now, now};
        if (ModeRules::now().asksForEnd) line.row.killed = kills;
        if (!scoreBefore_ && row.eid == OneMatch::now().entityId) scoreBefore_ = row.score;
    }
}

// The score

/// Online matches count more, but timed ones are equally long for everybody.
static int factor() {
    const bool isLong = MatchPlan::now().isOnline && !ModeRules::now().isTimed;
    return AgeManager::Instance()->getArenaTimes() * (isLong ? AgeManager::onNetTimes : 1);
}

/// At home the game counts it. In a room, the ranks just told are the latest, but a hero that has come back with
/// another number is not in them yet.
static int scoreNow(const ScoreData& own) {
    if (!MatchPlan::now().isOnline) return LevelManager::Instance()->totalCount * factor();
    return (ModeRules::now().isTimed ? own.score : std::max(own.score, OneMatch::now().score)) * factor();
}

static void keep(int score) {
    const bool isOnline = MatchPlan::now().isOnline;
    UserArenaOne& arena = profile().arenaData().arenaList.at(MatchPlan::now().arena);
    if (int& best = isOnline ? arena.maxonlineScore : arena.maxofflineScore; best < score) {
        best = score;
        profile().SaveArenaData();
    }
    profile().setFinalScore(score);
    profile().setBestScore(score);
    isOnline ? profile().setBattleBestScore(score) : profile().setAIBestScore(score);
}

// The end

/// Puts those who have left back where they stood. Who left last comes first, since the places of the others had moved
/// up by then.
std::vector<ScoreData> Scorebook::rank(std::vector<Line> lines) const {
    const auto gone = std::ranges::stable_partition(lines, [this](const Line& one) { return one.seen == news_; });
    std::ranges::stable_sort(gone, std::greater(), &Line::seen);
    std::vector<ScoreData> ranks;
    for (auto one = lines.begin(); one != gone.begin(); ++one) ranks.push_back(one->row);
    std::ranges::stable_sort(ranks, {}, &ScoreData::rank);
    if (gone.empty()) return ranks;
    for (const Line& one : gone) {
        // A hero that fell and came back may have another number since.
        const auto isBack = [&one](const Line& other) {
            return other.row.name == one.row.name && other.came > one.seen;
        };
        if (std::ranges::any_of(lines, isBack)) continue;
        ranks.insert(ranks.begin() + std::clamp<std::ptrdiff_t>(one.row.rank - 1, 0, std::ssize(ranks)), one.row);
    }
    std::ranges::stable_sort(ranks, std::greater(),
                             ModeRules::now().ranksKills ? &ScoreData::killed : &ScoreData::score);
    for (std::size_t i = 0; i < ranks.size(); ++i) ranks[i].rank = static_cast<int>(i) + 1;
    return ranks;
}

void Scorebook::writeRanks() {
    constexpr std::int64_t justNow = 5000;
    const std::int64_t me = OneMatch::now().entityId;
    const auto isOwn = [me](const ScoreData& row) { return row.eid == me; };
    if (const auto own = std::ranges::find_if(lines_, isOwn, &Line::row); own != lines_.end()) outcome_.own = own->row;
    std::erase_if(lines_, [&](const Line& one) { return news_ - one.seen > justNow && !isOwn(one.row); });
    outcome_.ranks = rank(lines_);
    if (const auto own = std::ranges::find_if(outcome_.ranks, isOwn); own != outcome_.ranks.end()) outcome_.own = *own;
    if (ModeRules::now().hasOneLife) outcome_.own.rank = Royale::now().EscapeRank;
}

/// A team's kills count until the end, whoever leaves.
void Scorebook::writeSides() {
    for (const auto& [row, came, seen] : lines_) {
        outcome_.ranks.push_back(row);
        if (row.eid == OneMatch::now().entityId) outcome_.own = row;
        const bool isOwn = Utils::isBlue(row.eid);
        (isOwn ? outcome_.myAllKills : outcome_.enemyAllKills) += row.killed;
        if (isOwn) outcome_.myScoreData.push_back(row);
    }
}

/// Writes the outcome, and saves its score. Only matches without a time limit owe a bonus for that. If the best score
/// was this hero's own when its player came back, its bonus has been paid.
void Scorebook::write(GameConfigs::GameOverType why) {
    const MatchPlan& plan = MatchPlan::now();
    const ModeRules& mode = ModeRules::now();
    outcome_ = {.number = outcome_.number,
                .paidBefore = outcome_.paidBefore,
                .plan = plan,
                .why = why,
                .level = plan.isOnline ? OneMatch::now().playerLevel : LevelManager::Instance()->getLevel()};
    if (plan.isOnline) mode.hasTeams ? writeSides() : writeRanks();
    if (mode.paysLevels) keep(outcome_.score = scoreNow(outcome_.own));
    // At home, a last frame of the room before may still be there.
    const bool isOwnRecord = plan.isOnline && scoreBefore_ && *scoreBefore_ * factor() >= bestBefore_;
    if (mode.isRoom) outcome_.bonus = Settlement::oweBonus(isOwnRecord ? bestBefore_ : 0);
}

void Scorebook::save() {
    if (isOpen()) write(GameConfigs::GameOverType::GameOver);
}

void Scorebook::close(GameConfigs::GameOverType why) {
    if (!isOpen()) return;
    for (const auto& frame : NetDataCache::Instance()->GetNetData()) note(*frame);  // came, but was not shown yet
    state = MatchState::over;
    write(why);
    // A first match has no earlier score to beat, unless it was to be won in another way or is paid as a record.
    const bool hasRecord = outcome_.isGuideWon() || outcome_.bonus > 0 ||
                           std::ranges::any_of(profile().arenaData().arenaList, &UserArenaOne::gameNumber);
    outcome_.isBestEver = outcome_.score > bestBefore_ && hasRecord;
}

void Scorebook::notePaid(int number, const Paid& paid) {
    if (number != outcome_.number) return;
    outcome_.paid = paid;
    answered();
}
