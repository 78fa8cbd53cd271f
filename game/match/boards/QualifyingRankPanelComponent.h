#pragma once
#include "engine/widget/Label.h"
#include "game/net/ScoreData.h"

/// The board of a ranked match: the kills of each side, how many it takes to win, the best players of both sides, and
/// last the player's own row. It does not change while somebody is missing.
class QualifyingRankPanelComponent final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// The server has sent news.
    void Refresh();

private:
    /// `rank` is the text of the place, or empty where the row shows the place by itself.
    struct Row {
        Ref<Object> all;
        Ref<Label> rank, name, killed;
        void show(const ScoreData& hero, Colour tint, std::string_view place) const;
    };
    void show(std::vector<ScoreData> all);

    Ref<Label> myNumer_, ememyNumber_, count_;
    Ref<Object> rows_;
    std::vector<Row> rankCellList_;  // the last one is the player's
};
