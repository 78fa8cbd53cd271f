/*
 * Ranks the heroes of an offline match and writes the result into a fixed set of rows. A rebuild
 * collects the bots and the player's hero, sorts them by score and fills the rows from the top,
 * while the last row follows the player. Rows remember what they show, so labels change only when
 * their content does. MeItem reads the standings left by the latest rebuild, or the NetDataCache
 * when the match is online.
 */
#include "game/match/boards/SingleRanking.h"

#include <algorithm>

#include "game/combat/AIManager.h"
#include "game/core/GameValues.h"
#include "game/core/Utils.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/battle/NetDataCache.h"

static const Registered<SingleRanking> registered{"SingleRanking"};

void SingleRanking::onCreate() {
    for (Object* row : rows_->children())
        lines_.push_back({row->get<Label>(), &row->at<Label>("Label1"), &row->at<Label>("Label2")});
}

void SingleRanking::colour(Row& row, bool isOwn) {
    constexpr Colour own = Colour::hex(0xf8f021), others;
    row.isOwn = isOwn;
    for (const Ref<Label>& label : {row.rank, row.name, row.score}) label->setTint(isOwn ? own : others);
}

void SingleRanking::show(Row& row, int rank, const Standing& standing) {
    // std::exchange stores the new value and returns the old one, so the comparison and the update
    // of the row's memory are one step.
    if (std::exchange(row.shownRank, rank) != rank) row.rank->setText("#" + std::to_string(rank));
    if (std::exchange(row.shownScore, standing.score) != standing.score) row.score->setNumber(standing.score);
    if (row.shownName == standing.hero->name()) return;
    row.shownName = standing.hero->name();
    row.name->setText(row.shownName);
    Utils::resetLabelText(row.name.get());
}

void SingleRanking::updateScoresOffline() {
    constexpr int restEvery = 11;  // frames
    updateIndex_ = (updateIndex_ + 1) % restEvery;
    const Object* own = GameValues::Instance()->player.get();
    // The index runs from 0 to 10, so one call in eleven is skipped. It starts at 0 and is raised
    // first, so the very first call already ranks.
    if (updateIndex_ == 0 || !own) return;

    standings_.clear();
    const auto add = [this](const Object& hero) {
        if (const SkillController* skills = hero.get<SkillController>())
            standings_.push_back({&hero, skills->totalCount});
    };
    for (const Ref<Object>& bot : AIManager::Instance()->m_AIList)
        if (bot) add(*bot);
    add(*own);
    // The sort is stable and the player was added last, so at equal scores the bots stand above
    // the player.
    std::ranges::stable_sort(standings_, std::greater(), &Standing::score);

    // Without any lines this wraps around to a huge number, but then the loop below does not run.
    const std::size_t last = lines_.size() - 1;  // the player's own line
    // A hero without a SkillController is not in the standings. Its place then equals their size,
    // which hides the last line.
    const std::size_t place = std::ranges::find(standings_, own, &Standing::hero) - standings_.begin();
    for (std::size_t i = 0; i < lines_.size(); ++i) {
        const std::size_t rank = i < last ? i : place;
        const bool isUsed = rank < standings_.size();
        lines_[i].rank->object().setActive(isUsed);
        if (!isUsed) continue;
        const bool isOwn = standings_[rank].hero == own;
        if (isOwn != lines_[i].isOwn) colour(lines_[i], isOwn);
        show(lines_[i], static_cast<int>(rank) + 1, standings_[rank]);
    }
}

ScoreData SingleRanking::MeItem() const {
    if (MatchPlan::now().isOnline) return NetDataCache::Instance()->getOwnRank();
    const auto own = std::ranges::find(standings_, GameValues::Instance()->player.get(), &Standing::hero);
    // Before the first ranking there is no entry for the player, and the result is an empty
    // ScoreData.
    if (own == standings_.end()) return {};
    return {.rank = static_cast<int>(own - standings_.begin()) + 1, .name = own->hero->name(), .score = own->score};
}
