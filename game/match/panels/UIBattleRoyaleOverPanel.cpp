#include "game/match/panels/UIBattleRoyaleOverPanel.h"

#include "game/core/sound/AudioManager.h"
#include "game/match/Entrance.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/RoyaleReward.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Royale.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqTK.h"

static const Registered<UIBattleRoyaleOverPanel> registered{"UIBattleRoyaleOverPanel"};

Fields UIBattleRoyaleOverPanel::fields() {
    using Me = UIBattleRoyaleOverPanel;
    return Fields{child("card/title", &Me::m_labelTitle),
                  child("card/me/rank", &Me::m_labelRank),
                  child("card/me/kills", &Me::m_labelKill),
                  child("card/earned", &Me::earned_),
                  child("stage/won", &Me::won_),
                  child("confetti", &Me::confetti_),
                  child("stage/figure/alive/hero", &Me::hero_)};
}

int UIBattleRoyaleOverPanel::pointsOf(int place, int kills) {
    constexpr int last = 11;  // this place and those after it earn nothing
    return kills + (place > 0 ? std::max(last - place, 0) : 0);
}

int UIBattleRoyaleOverPanel::getCanGetScore() {
    return pointsOf(Royale::now().EscapeRank, NetDataCache::Instance()->getOwnRank().killed);
}

void UIBattleRoyaleOverPanel::onCreate() {
    constexpr float settled = 0.4f;
    const int place = Royale::now().EscapeRank;
    const bool isWinner = place == 1;
    m_labelRank->setText(place > 0 ? "#" + std::to_string(place) : "-");
    m_labelKill->setNumber(NetDataCache::Instance()->getOwnRank().killed);
    AudioManager::Instance()->playJingle(isWinner ? "victory"_sound : "defeat"_sound);
    for (const Ref<Object>& praise : {won_, confetti_}) praise->setActive(isWinner);
    if (isWinner) {
        m_labelTitle->setId("battle_royale_button_1"_tid);
        hero_->after(settled, &StandingHero::cheer);
    }
    showReward();
    RoyaleReward::shared().came.add(*this, &UIBattleRoyaleOverPanel::showReward);  // the answer may come late
    KqFightTkManager::Instance()->HandleFightTk();
    AdsManager::Instance()->endGameAndCheckInsert(1);
    KqTK::eventOfGameOver();
}

void UIBattleRoyaleOverPanel::showReward() {
    const RoyaleReward& reward = RoyaleReward::shared();
    earned_->show(reward.ServerRewardNum, reward.ServerRewardType == Diamond, reward.points);
}

void UIBattleRoyaleOverPanel::onClickHomeBtn() { MatchEnd::goHome(); }

void UIBattleRoyaleOverPanel::onClickRestartBtn() {
    if (const Entrance* royale = Entrance::find("BattleRoyale")) royale->start();
}
