#pragma once
#include "engine/widget/Label.h"
#include "game/net/ScoreData.h"

/// The board of a ranked match: the kills of each side, how many it takes to win, the best players, and last the
/// player's own row, also for a player who is among the best. It does not change while somebody is missing.
class QualifyingRankPanelComponent final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// The server has sent news.
    void Refresh();

private:
    struct Row {
        Ref<Object> all;
        Ref<Label> rank, name, killed;
        void show(const ScoreData& hero, Colour tint, std::size_t place) const;
    };
    void show(std::vector<ScoreData> all);

    Ref<Label> myNumer_, ememyNumber_, count_;
    Ref<Object> rows_;
    std::vector<Row> rankCellList_;  // the last one is the player's
};
