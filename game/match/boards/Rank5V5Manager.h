#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/net/ScoreData.h"

/// The board of a match of five against five: whom each side has beaten, who has done most of it there, and the player.
/// It is as short as what there is to tell.
class Rank5V5Manager final : public Component {
public:
    static Fields fields();

    void onCreate() override;
    /// The server has told something.
    void update5V5Online();
    /// The player's own line.
    const ScoreData& MeItem() const { return meItem_; }

private:
    /// A side, with who was the first to have beaten so many.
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
    Ref<Label> myKilledNum_, winPoints_, killPoints_;
    Side own_, enemy_;
    ScoreData meItem_;
    std::size_t shown_ = 0;  // rows
};
