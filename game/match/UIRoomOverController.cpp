/*
 * Fills the result screen of a room when it is created and handles its buttons. Creation compares
 * the player with the best of the cached rank list, shows the reward that BattleManager holds, and
 * then makes the end-of-game calls. The reward has to stay in BattleManager until it has been
 * shown, so it is reset by the buttons that leave the screen, not here.
 */
#include "game/match/UIRoomOverController.h"

#include <algorithm>

#include "game/data/HeroSkinManager.h"
#include "game/match/Aftermath.h"
#include "game/match/BattleManager.h"
#include "game/match/Match.h"
#include "game/net/NetDataCache.h"
#include "game/net/TempNetData.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"

static const Registered<UIRoomOverController> registered{"UIRoomOverController"};

Fields UIRoomOverController::fields() {
    using Me = UIRoomOverController;
    return Fields{child("stage/mvp_icon", &Me::mvp_icon),
                  child("stage/mvp_node", &Me::mvp_node),
                  child("stage/name", &Me::mvpOnStage_),
                  child("card/mvp/name", &Me::Label_MVP_name),
                  child("card/mvp/kills", &Me::Label_MVP_score),
                  child("card/me/rank", &Me::Label_my_rank),
                  child("card/me/kills", &Me::Label_my_score),
                  child("card/gold_node", &Me::gold_node),
                  child("card/gold_node/number", &Me::Label_coin_gold),
                  child("card/limit", &Me::m_labelOverLimit)};
}

void UIRoomOverController::onCreate() {
    initLimitedView(NetDataCache::Instance()->getRankList());
    initGoldUI();
    countMatch();
    KqFightTkManager::Instance()->HandleFightTk();
    AdsManager::Instance()->endGameAndCheckInsert(1);
    KqTK::eventOfGameOver();
}

/// Who has as many kills as the best player is the best player.
void UIRoomOverController::initLimitedView(const std::vector<ScoreData>& ranks) {
    if (ranks.empty()) return;
    const std::int64_t id = TempNetData::Instance()->entityId;
    const auto best = std::ranges::max_element(ranks, {}, &ScoreData::killed);
    const auto found = std::ranges::find(ranks, id, &ScoreData::eid);
    // A player who is missing from the list gets a default standing, so the labels below still
    // have something to show.
    const ScoreData own = found == ranks.end() ? ScoreData() : *found;
    // A tie for the most kills counts as the best, but not at zero, where everybody would tie.
    // With 7 kills each, the player takes the place of the other one; with 0 each, only the entry
    // that max_element found first is the best.
    const bool isMvp = best->eid == id || (own.killed > 0 && own.killed == best->killed);
    const ScoreData& mvp = isMvp ? own : *best;
    mvp_node->setActive(isMvp);
    for (const Ref<Label>& name : {Label_MVP_name, mvpOnStage_}) name->setText(mvp.name);
    Label_MVP_score->setNumber(mvp.killed);
    Label_my_score->setNumber(own.killed);
    // The list may put the player first although somebody else has more kills. The two then swap
    // ranks: if the player has rank 1 and the one with the most kills has rank 3, the player is
    // shown as 3.
    Label_my_rank->setNumber(isMvp ? 1 : own.rank == 1 ? best->rank : own.rank);
    if (const SkinItemConfig* hero = HeroSkinManager::getSkinItemConfig(mvp.icon))
        mvp_icon->setPicture("char_{skin.skinId}"_pictures(hero->skinId));
}

void UIRoomOverController::initGoldUI() {
    const BattleManager& result = *BattleManager::Instance();
    gold_node->setActive(result.GetReward);
    Label_coin_gold->setText("+ " + std::to_string(result.RewardCoin));
    m_labelOverLimit->setActive(result.OverLimit);
}

void UIRoomOverController::OnButtonReturn() {
    constexpr int comingBack = 2;
    BattleManager::Instance()->resetReward();
    UIManager::PopAll();
    // Has to follow PopAll, which would otherwise take the new start screen away as well.
    UIManager::CreateUI(UI_Start);
    AdsManager::Instance()->showOpenScreenAds(comingBack);
}

void UIRoomOverController::OnButtonAgain() {
    BattleManager::Instance()->resetReward();
    Match::Instance()->again();
}

void UIRoomOverController::OnSkinButton() { UIManager::CreateUI(UI_ChooseHeroPanel); }
