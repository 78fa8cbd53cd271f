/*
 * Shows the player's own row of the last outcome when the panel opens. The first place alone gets
 * the victory sound, the praise, the crown and the cheer; the buttons hand over to `MatchEnd` or
 * `Match`.
 */
#include "game/match/panels/UIBattleRoyaleOverPanel.h"

#include "game/core/sound/AudioManager.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"

static const Registered<UIBattleRoyaleOverPanel> registered{"UIBattleRoyaleOverPanel"};

Fields UIBattleRoyaleOverPanel::fields() {
    using Me = UIBattleRoyaleOverPanel;
    return Fields{child("card/me/rank", &Me::m_labelRank), child("card/me/kills", &Me::m_labelKill),
                  child("stage/won", &Me::won_), child("confetti", &Me::confetti_),
                  child("stage/figure/alive/hero", &Me::hero_)};
}

void UIBattleRoyaleOverPanel::onCreate() {
    constexpr float settled = 0.4f;
    const ScoreData& own = Outcome::last().own;
    const int place = own.rank;
    const bool isWinner = place == 1;
    // A rank of 0 or less means that there is no place to show, so it becomes "-"; a rank of 3
    // becomes "#3". Neither counts as a win.
    m_labelRank->setText(place > 0 ? "#" + std::to_string(place) : "-");
    m_labelKill->setNumber(own.killed);
    AudioManager::Instance()->playJingle(isWinner ? "victory"_sound : "defeat"_sound);
    for (const Ref<Object>& praise : {won_, confetti_}) praise->setActive(isWinner);
    hero_->wearCrown(isWinner);
    if (isWinner) hero_->after(settled, &StandingHero::cheer);
}

void UIBattleRoyaleOverPanel::onClickHomeBtn() { MatchEnd::goHome(); }

void UIBattleRoyaleOverPanel::onClickRestartBtn() { Match::Instance()->again(); }
