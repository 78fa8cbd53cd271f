#pragma once
#include <string>
#include <vector>

#include "engine/widget/Label.h"
#include "game/core/Singleton.h"
#include "game/net/ScoreData.h"

/// The board of a match against bots: the five best, and below them the player, who may be one of the five.
class SingleRanking : public Component {
public:
    static auto fields() { return Fields{field("rows", &SingleRanking::rows_)}; }

    void onCreate() override;
    /// At home: ranks the player's hero and the bots by their scores.
    void updateScoresOffline();
    /// The player's own line; online it comes from the server.
    ScoreData MeItem() const;

private:
    /// A line of the board, with what it shows now.
    struct Row {
        Ref<Label> rank, name, score;
        int shownRank = -1, shownScore = -1;
        std::string shownName;
        bool isOwn = false;
    };
    struct Standing {
        const Object* hero;
        int score;
    };
    static void show(Row& row, int rank, const Standing& standing);
    void colour(Row& row, bool isOwn);

    Ref<Object> rows_;  // as many lines as the board has
    std::vector<Row> lines_;
    std::vector<Standing> standings_;
    int updateIndex_ = 0;
};
