#pragma once
#include "game/core/Singleton.h"
#include "game/match/boards/Board.h"

/// Keeps the board in the corner during a match. Each match brings a fresh one, of the kind that its mode uses.
class RankManager : public Singleton<RankManager> {
public:
    /// Another match begins: its board replaces that of the last one.
    void initView();
    void clearAllView();
    /// Called every frame of a match; online only when the server has sent something.
    void onUpdate();

    // Kept for others: the game itself calls none of these
    /// The player's own line.
    ScoreData MeItem() const { return board_ ? board_->MeItem() : NetDataCache::Instance()->getOwnRank(); }

private:
    Ref<Object> view_;
    Ref<Board> board_;  // in the view
};
