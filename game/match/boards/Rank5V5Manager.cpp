/*
 * Shows a match of two teams from the lists in NetDataCache. Each update first folds both lists
 * into the kept state, which is the total of each side in OneMatch, its best player and the
 * player's own line, and only then writes the labels. Totals and best players never go down during
 * a match, even when somebody disappears from a list. The plate is resized when the number of rows
 * changes.
 */
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/activities/Festival.h"
#include "game/data/ActivityConstant.h"
#include "game/match/boards/Board.h"
#include "game/match/end/Earnings.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/OneMatch.h"

namespace {

/// The board of a match of five against five: the kills of each side, the best player of each, and the player's own
/// line. It has only as many rows as it needs.
class Rank5V5Manager final : public Board {
public:
    static Fields fields();

    void onCreate() override;
    void update() override;
    // The entry last seen in either list; it stays when the player is no longer listed.
    ScoreData MeItem() const override { return meItem_; }

private:
    /// A side, with the first player to reach its highest number of kills.
    struct Side {
        Ref<Label> all, name, number;
        Ref<Object> row, mvp;
        ScoreData best;
    };
    static Side sideOf(const Object& board, const std::string& side);
    void add(Side& side, const std::vector<ScoreData>& ranks, int& sum);
    static void show(Side& side, const Side& other, int sum);
    void layOut();

    Ref<Object> rows_;
    Ref<Sprite> plate_;
    Ref<Label> myKilledNum_;
    Ref<Object> winPoints_, killPoints_;  // for a festival, if the match ended now
    Side own_, enemy_;
    ScoreData meItem_;
    std::size_t shown_ = 0;  // rows
};

Fields Rank5V5Manager::fields() {
    using Me = Rank5V5Manager;
    return Fields{child("rows", &Me::rows_), child(".", &Me::plate_), child("rows/me/number", &Me::myKilledNum_),
                  child("totals/points", &Me::winPoints_), child("rows/me/points", &Me::killPoints_)};
}

// The name picks both the total under "totals" and the row under "rows", so the template has to
// use the same name in both places.
Rank5V5Manager::Side Rank5V5Manager::sideOf(const Object& board, const std::string& side) {
    const Object& row = board.at("rows").at(side);
    return {&board.at("totals").at<Label>(side), &row.at<Label>("name"), &row.at<Label>("number"),
            board.at("rows").at(side),           row.at("mvp"),          {}};
}

void Rank5V5Manager::onCreate() {
    own_ = sideOf(object(), "own");
    enemy_ = sideOf(object(), "enemy");
    const Festival* festival = Festival::counting(ActivityConstant::MATCH_5V5_ID);
    for (const Ref<Object>& points : {winPoints_, killPoints_}) {
        // Without a festival that counts this kind of match both point displays are hidden.
        // update() still writes their numbers, which does no harm.
        points->setActive(festival);
        if (festival) points->at<Sprite>("scoreSprite").setPicture(festival->medal);
    }
    layOut();
}

void Rank5V5Manager::add(Side& side, const std::vector<ScoreData>& ranks, int& sum) {
    int killed = 0;
    for (const ScoreData& row : ranks) {
        // Adds in 64 bits and limits the result before it goes back to int, so large numbers from
        // the server cannot overflow the sum.
        killed = static_cast<int>(std::clamp<std::int64_t>(std::int64_t{killed} + row.killed, 0, 1000000000));
        if (row.eid == OneMatch::now().entityId) meItem_ = row;
        // Strictly more is needed, so whoever reached a number first keeps the row when another
        // draws level. If two players of one list reach it in the same update, the earlier entry
        // wins.
        if (row.killed > side.best.killed) side.best = row;
    }
    // If a side had 3 + 4 kills and the player with 4 leaves, the list adds up to 3 and the total
    // stays 7.
    sum = std::max(sum, killed);  // the kills of a hero that has left still count
}

void Rank5V5Manager::show(Side& side, const Side& other, int sum) {
    side.all->setNumber(sum);
    side.row->setActive(side.best.killed > 0);
    // On a tie between the best of both sides neither gets the sign.
    side.mvp->setActive(side.best.killed > other.best.killed);
    if (side.best.killed == 0) return;
    side.number->setNumber(side.best.killed);
    side.name->setText(side.best.name);
}

void Rank5V5Manager::update() {
    OneMatch& match = OneMatch::now();
    const NetDataCache& told = *NetDataCache::Instance();
    add(own_, told.getRank5V5BlueList(), match.blueAllKills);
    add(enemy_, told.getRank5V5RedList(), match.redAllKills);
    // Both sides must have been added by now, since each is compared with the best of the other.
    show(own_, enemy_, match.blueAllKills);
    show(enemy_, own_, match.redAllKills);
    myKilledNum_->setNumber(meItem_.killed);
    // A draw counts as ahead, so the points of a victory are shown from 0 : 0 on.
    const bool isAhead = match.blueAllKills >= match.redAllKills;
    winPoints_->at<Label>("scoreLabel").setNumber(isAhead ? Earnings::pointsOfVictory : 0);
    killPoints_->at<Label>("scoreLabel").setNumber(Earnings::pointsOfKills(meItem_.killed));
    layOut();
}

void Rank5V5Manager::layOut() {
    Grid& grid = *rows_->get<Grid>();
    const std::size_t shown = grid.cells().size();
    // Remembers the new number of rows and stops if it is the old one, so the grid and the plate
    // are not worked out again at every update.
    if (std::exchange(shown_, shown) == shown) return;
    grid.layOut();
    constexpr float margin = 8;
    const float top = -rows_->transform().position().y;
    // The plate reaches from its top past the rows. With rows starting 40 below, cells 30 high and
    // 3 rows, it is 40 + 30 * 2.5 + 8 = 123 high.
    plate_->setSize({plate_->size().x, top + grid.cell().y * (static_cast<float>(shown) - 0.5f) + margin});
}

const Registered<Rank5V5Manager> registered{"Rank5V5Manager"};

}  // namespace
