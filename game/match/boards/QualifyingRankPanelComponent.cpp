/*
 * Shows the standing of a ranked match from the two lists in NetDataCache, the blue one being the
 * player's side. Creation collects the rows of the template and hides them. Each update checks
 * that everybody is listed, writes the two totals, then merges both sides into one list, sorts it
 * and fills the rows. A row keeps its last content until a later update writes it again.
 */
#include <algorithm>
#include <numeric>

#include "engine/widget/Label.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/boards/Board.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/battle/Sides.h"
#include "game/net/online/OneMatch.h"

namespace {

/// The board of a ranked match: the kills of each side, how many it takes to win, the best players, and last the
/// player's own row, also for a player who is among the best. It does not change while somebody is missing.
class QualifyingRankPanelComponent final : public Board {
public:
    static Fields fields();

    void onCreate() override;
    void update() override;

private:
    struct Row {
        Ref<Object> all;
        Ref<Label> rank, name, killed;
        // The place counts from 1. The tint is set each time, because a row can pass to a player
        // of the other side.
        void show(const ScoreData& hero, Colour tint, std::size_t place) const;
    };
    void show(std::vector<ScoreData> all);

    Ref<Label> myNumer_, ememyNumber_, count_;
    Ref<Object> rows_;
    std::vector<Row> rankCellList_;  // the last one is the player's
};

Fields QualifyingRankPanelComponent::fields() {
    using Me = QualifyingRankPanelComponent;
    return Fields{child("totals/own", &Me::myNumer_), child("totals/enemy", &Me::ememyNumber_),
                  child("goal/number", &Me::count_), child("rows", &Me::rows_)};
}

void QualifyingRankPanelComponent::onCreate() {
    // The order of the children matters: the last row is kept for the player, the others are
    // filled from the best down. There has to be at least one.
    for (Object* row : rows_->children()) {
        rankCellList_.push_back({row, &row->at<Label>("rank"), &row->at<Label>("name"), &row->at<Label>("number")});
        row->hide();
    }
    count_->setNumber(QualifyingDataManager::Instance()->WinKilledNumber);
}

int sumOf(const std::vector<ScoreData>& side) {
    return std::accumulate(side.begin(), side.end(), 0, [](int sum, const ScoreData& one) { return sum + one.killed; });
}

void QualifyingRankPanelComponent::update() {
    auto all = NetDataCache::Instance()->getRank5V5RedList();
    const auto own = NetDataCache::Instance()->getRank5V5BlueList();
    // Compares the sum of both lists with two full teams. With a TeamNumber of 5, nine entries
    // leave the board as it was.
    if (std::ssize(all) + std::ssize(own) != 2 * QualifyingConfig::shared().TeamNumber) return;
    myNumer_->setNumber(sumOf(own));
    // The enemy's total has to be taken before the player's side is appended to the same list.
    ememyNumber_->setNumber(sumOf(all));
    all.insert(all.end(), own.begin(), own.end());
    show(std::move(all));
}

void QualifyingRankPanelComponent::Row::show(const ScoreData& hero, Colour tint, std::size_t place) const {
    all->show();
    name->setText(hero.name);
    killed->setNumber(hero.killed);
    rank->setText(std::to_string(place));
    for (const Ref<Label>& part : {rank, name, killed}) part->setTint(tint);
}

void QualifyingRankPanelComponent::show(std::vector<ScoreData> all) {
    constexpr Colour blue = Colour::hex(0x64acf3), red = Colour::hex(0xff5d4a), self = Colour::hex(0xf8f021);
    // Sorts by kills, then by id, both descending. The id gives players with equal kills a fixed
    // order, so that they do not change places between updates: with 5 kills each, id 12 stands
    // before id 9.
    std::ranges::sort(all, std::greater(), [](const ScoreData& one) { return std::pair(one.killed, one.eid); });
    const std::size_t best = rankCellList_.size() - 1;
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (i < best) rankCellList_[i].show(all[i], Utils::isBlue(all[i].eid) ? blue : red, i + 1);
        // Runs over the whole list, not just the best, so the player's row also shows a place far
        // down. With four rows and the player second, the player appears in the second row in the
        // colour of the side and in the last one in yellow.
        if (all[i].eid == OneMatch::now().entityId) rankCellList_.back().show(all[i], self, i + 1);
    }
}

const Registered<QualifyingRankPanelComponent> registered{"QualifyingRankPanelComponent"};

}  // namespace
