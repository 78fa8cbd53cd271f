/*
 * Shows the outcome of the last match and leads on from it. `onCreate` works out the scores, fills
 * the card through `initUI`, and then lets `switchType` and the case of a guided match decide
 * which buttons stay, so this order matters. The reward rows are filled at once and again whenever
 * `Scorebook` signals an answer. The handlers for home, another match and the heroes take down the
 * banner ad before they go on.
 */
#include "game/match/panels/GameOverpanelManager.h"

#include "engine/base/Parse.h"
#include "engine/widget/Tweens.h"
#include "game/activities/NianShouDataManager.h"
#include "game/arena/AgeManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/core/text/Fill.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/CommonHttpManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/live/WeekCards.h"
#include "game/match/Match.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/WayBack.h"
#include "game/platform/AdsManager.h"
#include "game/platform/RateManager.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsSelected.h"

static const Registered<GameOverpanelManager> registered{"GameOverpanelManager"};

using End = GameConfigs::GameOverType;

static constexpr float counting = 0.8f;  // seconds until the full score is shown

Fields GameOverpanelManager::fields() {
    using Me = GameOverpanelManager;
    return Fields{child("card/rows", &Me::rows_),
                  child("card/factors", &Me::factors_),
                  child("card/factors/score", &Me::score),
                  child("card/factors/online", &Me::online),
                  child("card/title", &Me::title_),
                  child("card/finalscore", &Me::finalscore),
                  child("card/rows/beaten/tips", &Me::tips),
                  child("card/rows/beaten/bar", &Me::beaten_),
                  child("card/best", &Me::best_),
                  child("confetti", &Me::confetti_),
                  child("card/rows/reward", &Me::rewardRow_),
                  child("card/rows/reward/what/number", &Me::reward),
                  child("card/rows/reward/what/gold", &Me::m_sprGoldIcon),
                  child("card/rows/reward/what/goldUp", &Me::m_sprGoldUpIcon),
                  child("card/rows/reward/what/gold100", &Me::m_sprGoldIcon100),
                  child("card/rows/reward/what/diamond", &Me::m_sprDiamondIcon),
                  child("card/rows/reward/what/record", &Me::record_),
                  child("card/rows/reward/what/bonus", &Me::bonus_),
                  child("card/rows/howToEarn", &Me::howToEarn_),
                  child("card/limit", &Me::m_labelOverLimit),
                  child("beasts", &Me::nianShouBg),
                  child("beasts/nianShouNum", &Me::nianShouNum),
                  child("stage/figure/alive/hero", &Me::hero_),
                  child("buttons/home", &Me::button_return),
                  child("buttons/again", &Me::button_again),
                  child("buttons/invited", &Me::invited_),
                  child("stage/heroes", &Me::button_skin),
                  child("share/button", &Me::m_btnShare)};
}

void GameOverpanelManager::onCreate() {
    const Outcome& match = Outcome::last();
    if (!match.plan.isOnline) saved().setABTestOneDayMaxLevel(match.level);
    nowscore = match.score;
    // Takes the factors out of the full score again. Offline, `times()` is 1, so with an arena
    // factor of 2 a score of 1200 gives 600.
    initscore = nowscore / AgeManager::Instance()->getArenaTimes() / times();
    AudioManager::Instance()->playJingle(match.isBestEver ? "victory"_sound : "result"_sound);
    for (const Ref<Object>& praise : {best_, confetti_}) praise->setActive(match.isBestEver);
    if (match.isBestEver) hero_->after(counting, &StandingHero::cheer);
    initUI();
    switchType(match.why);
    if (!match.isGuided()) return;
    // After the guided match there is only the way home.
    if (match.isGuideWon()) title_->setId("well_done"_tid);
    // This must follow `switchType`, which switches these buttons on when the match ended with
    // `End::GameOver`.
    button_again->hide();
    button_skin->hide();
    // The home button takes over the place and the size of the button for another match, which is
    // now free.
    button_return->transform().setPosition(button_again->transform().position());
    button_return->get<Sprite>()->setSize(button_again->get<Sprite>()->size());
}

int GameOverpanelManager::times() { return Outcome::last().plan.isOnline ? AgeManager::onNetTimes : 1; }

void GameOverpanelManager::initUI() {
    m_btnShare->setActive(RateManager::canShare());
    factors_->setActive(Outcome::last().plan.isOnline);
    score->setNumber(initscore);
    online->setText("X" + std::to_string(times()));
    countTo(*finalscore, nowscore, counting);
    nianShouBg->setActive(NianShouDataManager::Instance()->canReporteKillNianShou());
    // Payment may become known after the panel opens; the direct call below covers what is there
    // already.
    Scorebook::shared().answered.add(*this, &GameOverpanelManager::initRewardUI);
    showBeaten();
    initRewardUI();
}

void GameOverpanelManager::showBeaten() {
    const std::vector<BeatData>& rows = GameValues::Instance()->m_beatList;
    // The rows must ascend by score. The first row that reaches the score is found, and the row
    // before it was strictly beaten: with rows at 100, 200 and 300, a score of 250 takes the ratio
    // of 200, and a score of exactly 200 that of 100. Above 300 it is the last row.
    const auto above = std::ranges::find_if(rows, [this](const BeatData& row) { return row.score >= nowscore; });
    // A score that beats no row has no row before it, so it gets 1%. An empty list ends here too,
    // because its begin is its end.
    const std::string ratio = above == rows.begin() ? "1%" : std::prev(above)->ratio;
    tips->setText(filled(text("beat_global"_tid), ratio));
    float percent = 0;
    // The percent sign is cut off before parsing, so "45%" slides the bar to 0.45. If the text is
    // no number, the bar stays where it is.
    if (parse(std::string_view(ratio).substr(0, ratio.find('%')), percent)) slideTo(*beaten_, percent / 100, counting);
}

// What the match earned

/// The coins are shown here if they were not in a gift box. The bonus for a new best score stands apart, so that nobody
/// expects it of the next match.
void GameOverpanelManager::initRewardUI() {
    const Outcome& match = Outcome::last();
    const Paid paid = match.paid.value_or(Paid());
    // Coins count here only if the settlement pays by itself or the match was guided. Otherwise
    // this is 0 although `paid` may hold some, which matters for the hint on how to earn.
    const int coins = Settlement::paysItself() || match.isGuided() ? paid.coins : 0;
    const bool hasBonus = match.bonus > 0, isInDiamonds = profile().rewadType == Diamond;
    nianShouNum->setNumber(paid.beasts);
    reward->setText("+ " + std::to_string(coins));
    bonus_->setText("+ " + std::to_string(match.bonus));
    reward->object().setActive(coins > 0);
    for (Object* part : {record_.get(), &bonus_->object()}) part->setActive(hasBonus);
    m_sprDiamondIcon->object().setActive(hasBonus && isInDiamonds);
    // The coin stands for both sums, so it also appears for a bonus alone, unless that is in
    // diamonds. With coins and a diamond bonus, both pictures show.
    refreshRewardUIOfGold(coins > 0 || (hasBonus && !isInDiamonds));
    const bool isLimited = DayLimit::Instance()->OverLimit;
    const bool hasEarned = coins > 0 || hasBonus;
    rewardRow_->setActive(hasEarned);
    m_labelOverLimit->setActive(isLimited);
    // Tests `paid.coins` as well as `coins`, so that a player whose coins are not shown here is
    // not told how to earn some.
    howToEarn_->setActive(!hasEarned && paid.coins == 0 && !isLimited);
    rows_->layOut();
}

/// The coin's picture shows which card brought more coins.
void GameOverpanelManager::refreshRewardUIOfGold(bool isPaid) {
    // The pictures exclude one another: a multiple above 1 hides the card's picture, and the plain
    // coin is left for when neither applies.
    const bool isDoubled = NewPlayerCard::Instance()->getCoinMultipleOfActive() > 1;
    const bool hasCard = WeekCards::haveIncreaseGoldencoinsCard();
    m_sprGoldIcon100->object().setActive(isPaid && isDoubled);
    m_sprGoldUpIcon->object().setActive(isPaid && !isDoubled && hasCard);
    m_sprGoldIcon->object().setActive(isPaid && !isDoubled && !hasCard);
}

// Ways to leave the panel

void GameOverpanelManager::switchType(End type) {
    // For other endings the buttons stay as they are. An invited player gets one button in place
    // of three.
    if (type != End::GameOver && type != End::GameOver_5v5Match) return;
    const bool isInvited = type == End::GameOver_5v5Match;
    for (const Ref<Object>& way : {button_return, button_again, button_skin}) way->setActive(!isInvited);
    invited_->setActive(isInvited);
}

void GameOverpanelManager::OnButtonReturn() {
    AdsManager::Instance()->DestroyBannerAd();
    WayBack::now().ReviveTimesInARound = 0;
    const ModeRules& mode = ModeRules::now();
    // Only an online party match without a clock asks first; otherwise the way home is direct.
    if (!MatchPlan::now().isOnline || !mode.isForParties || mode.isTimed) return goHome();

    TeamTipsSelected* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(TeamTipsSelected::goHome);
    // The callback captures nothing and calls a static method, so it does not depend on this panel
    // still being there.
    dialog->setButtonCallback([](int, int button) {
        if (button != TeamTipsSelected::yes) return;
        MatchEnd::Instance()->partyLeft();
        goHome();
    });
}

void GameOverpanelManager::goHome() {
    CommonHttpManager::Instance()->isShowWeakNet = false;
    MatchEnd::goHome();
    Openings::Instance()->offerAt(Openings::matchLeft);
}

void GameOverpanelManager::OnButtonAgain() {
    AdsManager::Instance()->DestroyBannerAd();
    OneMatch::now().clearFightNumLogic();
    Match::Instance()->again();
}

void GameOverpanelManager::OnSkinButton() {
    AdsManager::Instance()->DestroyBannerAd();
    UIManager::CreateUI(UI_ChooseHeroPanel);
}

void GameOverpanelManager::onClickShare() { RateManager::share(); }
