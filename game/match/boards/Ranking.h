#pragma once
#include <string>
#include <vector>

#include "engine/widget/Label.h"
#include "game/core/mode/MatchPlan.h"
#include "game/match/boards/Board.h"

/// Lists the best players, and below them the player, who may be one of them. Its template has the lines, and says
/// which numbers stand behind the names.
class Ranking final : public Board {
public:
    static auto fields() {
        return Fields{field("rows", &Ranking::rows_), field("numbers", &Ranking::numbers_),
                      field("sign", &Ranking::sign_), field("mvp", &Ranking::mvp_)};
    }

    void onCreate() override;
    void update() override;
    ScoreData MeItem() const override { return MatchPlan::now().isOnline ? Board::MeItem() : lines_.back().shown; }
    /// Everybody in the match, the best first.
    void onRankingUpdate(const std::vector<ScoreData>& ranks);

private:
    /// A line of the board, with what it shows now.
    struct Row {
        Ref<Label> rank, name;
        std::vector<Ref<Label>> numbers;
        ScoreData shown;
        bool isFresh = true;
    };
    void show(Row& row, const ScoreData& standing, bool isOwn);
    float heightOf(std::size_t line) const;
    void fold(std::size_t used);
    static int number(const ScoreData& standing, std::string_view kind);

    Ref<Object> rows_, mvp_;            // the player's own line is the last
    std::string sign_;                  // before each place
    std::vector<std::string> numbers_;  // "score", "killed" or "monsters"
    std::vector<Row> lines_;
    float apart_ = 0, below_ = 0;  // from the others' last line to the player's, and on to the board's end
};
