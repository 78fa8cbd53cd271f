/*
 * Picks the board template for the current match, copies it under the UI root and forwards updates
 * to the Board inside. The board does the actual work; this class decides which one exists and
 * when it can be seen.
 */
#include "game/match/boards/RankManager.h"

#include "engine/object/Template.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"

template class Singleton<RankManager>;

void RankManager::initView() {
    clearAllView();
    const ModeRules& mode = ModeRules::now();
    const bool isOnline = MatchPlan::now().isOnline;
    // The first match wins, so the order matters for modes with several of these traits: a ranked
    // mode gets its own board even if it also has teams. Offline the mode is not asked at all.
    const TemplateName kind = !isOnline          ? "UIPanels/BattleRankingList/rank"_template
                              : mode.isRanked    ? "UIPanels/BattleRankingList/rank5v5_"_template
                              : mode.hasTeams    ? "UIPanels/BattleRankingList/rank5v5"_template
                              : mode.hasOneLife  ? "UIPanels/BattleRankingList/rankBattleRoyale"_template
                              : mode.ranksKills  ? "UIPanels/BattleRankingList/rankTimer"_template
                              : mode.hasMonsters ? "UIPanels/BattleRankingList/rankExpandMap"_template
                                                 : "UIPanels/BattleRankingList/rank"_template;
    view_ = game().part<Templates>().copy(kind, GameValues::Instance()->UIRoot.get());
    if (!view_) return;
    board_ = view_->getInChildren<Board>();
    view_->setActive(!isOnline);  // online it appears once the room says who is there
}

void RankManager::clearAllView() {
    if (view_) view_->destroy();
}

void RankManager::onUpdate() {
    if (!board_) return;
    // Makes an online board visible with its first update, as initView leaves it hidden.
    view_->show();
    board_->update();
}
