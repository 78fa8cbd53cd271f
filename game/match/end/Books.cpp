/*
 * Keeps a line for everybody seen in a match and turns these lines into the Outcome at its end.
 * Ranks and frames update the lines while the books are open, and a line keeps its last state when
 * its player drops out of the ranks. Lines touched by the latest ranks carry the same time as
 * `news_`, which is how rank tells those present from those gone. Closing takes the ranks once
 * more, freezes the result and ignores later calls.
 */
#include "game/match/end/Books.h"

#include <algorithm>

#include "game/core/mode/ModeRules.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/battle/Sides.h"
#include "game/net/online/OneMatch.h"

const Outcome& Outcome::last() { return Books::shared().last(); }

int Outcome::placeInTeam() const {
    // A copy, since sorting must not disturb the order of the stored side. The result is 0 if the
    // player is not in it.
    auto team = side;
    std::ranges::stable_sort(team, std::greater(), &ScoreData::killed);
    const auto me = std::ranges::find(team, own.eid, &ScoreData::eid);
    return me == team.end() ? 0 : static_cast<int>(me - team.begin()) + 1;
}

void Books::open() {
    lines_.clear();
    outcome_ = {};
    isOpen_ = true;
}

void Books::take(const std::vector<ScoreData>& rows) {
    for (const ScoreData& row : rows) {
        const auto known = std::ranges::find(lines_, row.eid, [](const Line& one) { return one.row.eid; });
        Line& line = known == lines_.end() ? lines_.emplace_back() : *known;
        const int kills = line.row.killed;
        line = {row, news_};
        // The new row has just overwritten the kills. In these modes they come from the frames
        // through note, so the earlier count is put back.
        if (ModeRules::now().asksForEnd) line.row.killed = kills;
    }
}

void Books::noteRanks() {
    if (!isOpen_) return;
    // One time for the whole batch, so both teams' lists get the same stamp.
    news_ = Game::current().time();
    NetDataCache& told = *NetDataCache::Instance();
    if (!ModeRules::now().hasTeams) return take(told.getRankList());
    take(told.getRank5V5BlueList());
    take(told.getRank5V5RedList());
}

void Books::note(const HerosList& frame) {
    if (!isOpen_ || !ModeRules::now().asksForEnd) return;
    for (Line& line : lines_)
        if (const auto hero = frame.heros.find(line.row.eid); hero != frame.heros.end())
            line.row.killed = hero->second.fightNum;
}

/// Puts those who have left back where they stood. Who left last comes first, since the places of the others had moved
/// up by then.
std::vector<ScoreData> Books::rank(std::vector<Line> lines) const {
    // Comparing these doubles for equality works because `seen` is a plain copy of `news_`.
    const auto gone = std::ranges::stable_partition(lines, [this](const Line& one) { return one.seen == news_; });
    std::ranges::stable_sort(gone, std::greater(), &Line::seen);
    std::vector<ScoreData> ranks;
    for (auto one = lines.begin(); one != gone.begin(); ++one) ranks.push_back(one->row);
    std::ranges::stable_sort(ranks, {}, &ScoreData::rank);
    // With nobody gone, the places stay as the server gave them.
    if (gone.empty()) return ranks;
    // Somebody who left in place 2 goes to index 1, and those from there on move down. A place
    // outside the list is put at its nearest end.
    for (const Line& one : gone)
        ranks.insert(ranks.begin() + std::clamp<std::ptrdiff_t>(one.row.rank - 1, 0, std::ssize(ranks)), one.row);
    // Kills or score decide in the end. Being stable, the sort uses the places restored above only
    // to settle ties.
    std::ranges::stable_sort(ranks, std::greater(),
                             ModeRules::now().ranksKills ? &ScoreData::killed : &ScoreData::score);
    for (std::size_t i = 0; i < ranks.size(); ++i) ranks[i].rank = static_cast<int>(i) + 1;
    return ranks;
}

void Books::close(GameConfigs::GameOverType why) {
    // Must run while the books are open, because noteRanks does nothing once they are closed.
    noteRanks();
    if (!std::exchange(isOpen_, false)) return;
    constexpr double justNow = 5;  // a team's kills count until the end, whoever leaves
    const bool hasTeams = ModeRules::now().hasTeams;
    // Without teams, somebody last seen 5 seconds before the latest ranks still counts, and after
    // 6 seconds no longer.
    std::erase_if(lines_, [&](const Line& one) { return !hasTeams && news_ - one.seen > justNow; });
    outcome_ = {.plan = MatchPlan::now(), .why = why};
    if (hasTeams)
        std::ranges::transform(lines_, std::back_inserter(outcome_.ranks), &Line::row);
    else
        outcome_.ranks = rank(lines_);
    for (const ScoreData& row : outcome_.ranks) {
        // Taken from the finished ranks, so the player's own place agrees with the list.
        if (row.eid == OneMatch::now().entityId) outcome_.own = row;
        if (!hasTeams) continue;
        const bool isOwn = Utils::isBlue(row.eid);
        (isOwn ? outcome_.kills : outcome_.rivalKills) += row.killed;
        if (isOwn) outcome_.side.push_back(row);
    }
}
