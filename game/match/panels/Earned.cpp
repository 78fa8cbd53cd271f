/*
 * Fills a row of a result panel from the last `Outcome` and from `DayLimit`. `initGoldUI` runs
 * once when the panel is created and again whenever `Scorebook` signals an answer, so it sets the
 * visibility of its parts anew each time rather than relying on what an earlier call left.
 */
#include "game/match/panels/Earned.h"

#include <fmt/core.h>

#include "engine/widget/layout/Grid.h"
#include "game/activities/Festival.h"
#include "game/data/live/WeekCards.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/OwedMatches.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<Earned> registered{"Earned"};

Fields Earned::fields() {
    using Me = Earned;
    return Fields{child("row/gold_node", &Me::gold_node),
                  child("row/gold_node/what/coin", &Me::coin_),
                  child("row/gold_node/what/number", &Me::Label_coin_gold),
                  child("row/nothing", &Me::nothing_),
                  child("row/points", &Me::points_),
                  child("row/points/icon", &Me::m_activeReward),
                  child("row/points/name", &Me::m_active_Name),
                  child("row/points/number", &Me::m_active_Reward_Num),
                  child("row/points/full", &Me::full_),
                  child("limit", &Me::m_labelOverLimit),
                  child("today", &Me::today_),
                  child("today/number", &Me::m_labelInfoGather)};
}

void Earned::onCreate() {
    Scorebook::shared().answered.add(*this, &Earned::initGoldUI);
    initGoldUI();
}

void Earned::initGoldUI() {
    // Until the payment is known, a default `Paid` stands in for it.
    const Paid paid = Outcome::last().paid.value_or(Paid());
    // Diamonds win over coins: with 5 diamonds and 20 coins the row reads "+ 5" and the coins are
    // not shown.
    const bool isInDiamonds = paid.diamonds > 0;
    const int money = isInDiamonds ? paid.diamonds : paid.coins;
    gold_node->setActive(money > 0);
    nothing_->setActive(money <= 0 && !OwedMatches::Instance()->isOwed(Settlement::Instance()->RoomId));
    if (isInDiamonds)
        coin_->setPicture("gem"_picture);
    else if (WeekCards::haveIncreaseGoldencoinsCard())
        coin_->setPicture("coin2"_picture);
    Label_coin_gold->setText("+ " + std::to_string(money));
    initLlimitActivityNew(paid.festival);
    // Comes after the parts have been switched on or off, festival points included, so that the
    // row is laid out for what is visible.
    object().at<Grid>("row").layOut();

    const DayLimit& day = *DayLimit::Instance();
    m_labelOverLimit->setActive(day.OverLimit);
    // The day's count needs a maximum above 0. It gives way to the limit notice and does not
    // appear for diamonds.
    today_->setActive(!day.OverLimit && day.RewardMax > 0 && !isInDiamonds);
    m_labelInfoGather->setText(fmt::format("{} / {}", day.TodayTotalReward, day.RewardMax));
    if (WeekCards::haveBreakThroughCard()) m_labelInfoGather->setTint(Colour::hex(0x3fa32b));  // raised by the card
}

/// Shows the points that the match earned for the current festival, if there is one.
void Earned::initLlimitActivityNew(const MatchPoints& points) {
    points_->setActive(points.activityId != 0);
    if (const Festival* festival = Festival::find(points.activityId)) {
        m_activeReward->setPicture(festival->medal);
        m_active_Name->setText(text(festival->earned));
    }
    // A limit of 0 or less counts as full: the notice then replaces the name and the number.
    const bool isFull = points.scoreLimit <= 0;
    full_->setActive(isFull);
    for (const Ref<Label>& part : {m_active_Name, m_active_Reward_Num}) part->object().setActive(!isFull);
    m_active_Reward_Num->setText("+ " + std::to_string(points.changeScore));
}
