#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/net/ScoreData.h"

/// The board of a match of five against five: the kills of each side, the best player of each, and the player's own
/// line. It has only as many rows as it needs.
class Rank5V5Manager final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// The server has sent news.
    void update5V5Online();
    /// The player's own line.
    const ScoreData& MeItem() const { return meItem_; }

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
