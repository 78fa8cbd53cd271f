#include "game/match/panels/UIRoomOverController.h"

#include <fmt/core.h>

#include <algorithm>

#include "game/data/ActivityConstant.h"
#include "game/data/live/WeekCards.h"
#include "game/match/Aftermath.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Settlement.h"
#include "game/net/NetDataCache.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqTK.h"
#include "game/ui/LanguageManager.h"
#include "game/ui/UIManager.h"

static const Registered<UIRoomOverController> registered{"UIRoomOverController"};

Fields UIRoomOverController::fields() {
    using Me = UIRoomOverController;
    return Fields{child("stage/figure/alive/hero", &Me::mvp_icon),
                  child("stage/mvp_node", &Me::mvp_node),
                  child("stage/name", &Me::mvpOnStage_),
                  child("card/mvp/name", &Me::Label_MVP_name),
                  child("card/mvp/kills", &Me::Label_MVP_score),
                  child("card/me/rank", &Me::Label_my_rank),
                  child("card/me/kills", &Me::Label_my_score),
                  child("stage/heroes", &Me::button_skin),
                  child("buttons/home", &Me::button_return),
                  child("buttons/again", &Me::button_again),
                  child("buttons/invited", &Me::invited_),
                  child("card/earned", &Me::earned_),
                  child("card/earned/gold_node", &Me::gold_node),
                  child("card/earned/gold_node/what/coin", &Me::coin_),
                  child("card/earned/gold_node/what/number", &Me::Label_coin_gold),
                  child("card/earned/points/icon", &Me::m_activeReward),
                  child("card/earned/points/name", &Me::m_active_Name),
                  child("card/earned/points/number", &Me::m_active_Reward_Num),
                  child("card/earned/points/full", &Me::full_),
                  child("card/limit", &Me::m_labelOverLimit),
                  child("card/today", &Me::today_),
                  child("card/today/number", &Me::m_labelInfoGather)};
}

void UIRoomOverController::onCreate() {
    initLimitedView(NetDataCache::Instance()->getRankList());
    initGoldUI();
    initLlimitActivityNew();
    earned_->layOut();
    switchType(MatchEnd::Instance()->type());
    countMatch();
    KqFightTkManager::Instance()->HandleFightTk();
    AdsManager::Instance()->endGameAndCheckInsert(1);
    KqTK::eventOfGameOver();
}

int UIRoomOverController::getCanGetScore() { return pointsOf(NetDataCache::Instance()->getOwnRank().rank); }

/// Who has as many kills as the best player is the best player.
void UIRoomOverController::initLimitedView(const std::vector<ScoreData>& ranks) {
    if (ranks.empty()) return;
    const auto best = std::ranges::max_element(ranks, {}, &ScoreData::killed);
    const ScoreData own = NetDataCache::Instance()->getOwnRank();
    const bool isMvp = best->eid == own.eid || (own.killed > 0 && own.killed == best->killed);
    const ScoreData& mvp = isMvp ? own : *best;
    mvp_node->setActive(isMvp);
    for (const Ref<Label>& name : {Label_MVP_name, mvpOnStage_}) name->setText(mvp.name);
    Label_MVP_score->setNumber(mvp.killed);
    Label_my_score->setNumber(own.killed);
    Label_my_rank->setNumber(isMvp ? 1 : own.rank == 1 ? best->rank : own.rank);
    mvp_icon->show(mvp.icon);
    mvp_icon->after(0.4f, &StandingHero::cheer);
}

void UIRoomOverController::initGoldUI() {
    const Settlement& result = *Settlement::Instance();
    gold_node->setActive(result.GetReward);
    if (WeekCards::haveIncreaseGoldencoinsCard()) coin_->setPicture("coin2"_picture);
    Label_coin_gold->setText("+ " + std::to_string(result.RewardCoin));
    m_labelOverLimit->setActive(result.OverLimit);
    today_->setActive(!result.OverLimit && result.RewardMax > 0);
    m_labelInfoGather->setText(fmt::format("{} / {}", result.TodayTotalReward, result.RewardMax));
    if (WeekCards::haveBreakThroughCard()) m_labelInfoGather->setTint(Colour::hex(0x3fa32b));  // it raised the limit
}

/// What the match brought for the festival that runs, if one does.
void UIRoomOverController::initLlimitActivityNew() {
    const Settlement& result = *Settlement::Instance();
    const bool isFull = result.scoreLimit <= 0;
    const auto name = [this](TextId id) { m_active_Name->setText(text(id)); };
    m_activeReward->object().parent()->setActive(result.activityId != 0);
    if (result.activityId == ActivityConstant::WEEKEND_ACTIVITY_TYPE) {
        m_activeReward->setPicture("601"_picture);
        name("weekend_activity_score"_tid);
    } else if (result.activityId == ActivityConstant::DOUBLE_ACTIVITY_TYPE) {
        m_activeReward->setPicture("602"_picture);
        name("double_egg_score"_tid);
    }
    full_->setActive(isFull);
    for (const Ref<Label>& part : {m_active_Name, m_active_Reward_Num}) part->object().setActive(!isFull);
    m_active_Reward_Num->setText("+ " + std::to_string(result.changeScore));
}

void UIRoomOverController::switchType(GameConfigs::GameOverType type) {
    const bool isInvited = type == GameConfigs::GameOverType::GameOver_5v5Match;
    invited_->setActive(isInvited);
    for (const Ref<Object>& part : {button_return, button_again, button_skin}) part->setActive(!isInvited);
    if (!isInvited) return;
    for (Object* part : {&earned_->object(), today_.get(), mvp_node.get()}) part->hide();  // it was not settled
}

void UIRoomOverController::OnButtonReturn() { MatchEnd::goHome(); }

void UIRoomOverController::OnButtonAgain() { Match::Instance()->again(); }

void UIRoomOverController::OnSkinButton() { UIManager::CreateUI(UI_ChooseHeroPanel); }
