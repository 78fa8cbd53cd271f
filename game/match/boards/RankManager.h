#pragma once
#include "game/match/boards/QualifyingRankPanelComponent.h"
#include "game/match/boards/Rank5V5Manager.h"
#include "game/match/boards/RoomRanking.h"
#include "game/match/boards/SingleRanking.h"
#include "game/match/royale/RoyaleRankManager.h"

/// Keeps the ranking board in the corner during a match. Each match brings a fresh board, of the kind that its mode
/// uses.
class RankManager : public Singleton<RankManager> {
public:
    /// Another match begins: its board replaces that of the last one.
    void initView();
    void clearAllView();
    /// Called every frame of a match; online only when the server has sent something.
    void onUpdate();

    // Kept for others: the game itself calls none of these
    ScoreData MeItem() const;  ///< the player's own line

private:
    Ref<Object> board_;
    Ref<SingleRanking> singleRanking_;  // at home
    Ref<RoomRanking> roomRanking_;
    Ref<RoyaleRankManager> royaleRanking_;
    Ref<Rank5V5Manager> sides_;
    Ref<QualifyingRankPanelComponent> ranked_;
};
