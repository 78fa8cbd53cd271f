#pragma once
#include "engine/widget/Label.h"
#include "game/net/ScoreData.h"

/// The board of a ranked match: how many each side has beaten, how many win, who has beaten most on either side, and
/// last the player's own row. It stands still while somebody is missing; the match's result reads what it summed up
/// last.
class QualifyingRankPanelComponent final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// The server has told something.
    void Refresh();

private:
    /// `rank` is the text of its place, or empty where the row says it by itself.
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
