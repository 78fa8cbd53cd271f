/*
 * Shows the gifts for logging in at Christmas: a scrolling row with a box for each day, and below
 * it up to three rewards for the total. The state lives in ChristmasLogin, whose signals make the
 * panel draw itself again. InitData claims today's gift without a click, and the answer reaches
 * RecvGetDaysReward, which moves the row on and plays the gift or explains the failure.
 * GetChristmasActivityData comes before all this: it asks the server first and then opens the
 * panel or queues it.
 */
#include "game/liveops/gifts/ChristmasPanel.h"

#include <numeric>

#include "game/core/EventDispatcher.h"
#include "game/core/TimeHelper.h"
#include "game/core/text/Fill.h"
#include "game/data/ActivityConstant.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<ChristmasPanel> registered{"ChristmasPanel"};

static ChristmasLogin& login() { return *ChristmasLogin::Instance(); }

Fields ChristmasPanel::fields() {
    return Fields{child("listScroll", &ChristmasPanel::listScroll),
                  child("listScroll/boxes", &ChristmasPanel::m_CristmasDayRewardsObj),
                  child("listScroll/reward_progress", &ChristmasPanel::reward_progress),
                  child("items", &ChristmasPanel::m_CristmasTotalRewardsObj),
                  child("titles/label_time", &ChristmasPanel::label_time),
                  child("label_day", &ChristmasPanel::label_day),
                  child("purse", &ChristmasPanel::purse_)};
}

void ChristmasPanel::onCreate() {
    // Without a player's record nothing can be filled in. The panel stays empty here, and onBegin
    // closes it.
    if (!login().player()) return;
    m_CurrentDayNum = login().player()->diffDays;
    login().ResolveServerData();
    showDay();
    label_time->setText(text("xmas_login_activity_time"_tid) + "[fff818]" +
                        TimeHelper::dottedDay(login().mChristmasActivityStartTime) + "-" +
                        TimeHelper::dottedDay(login().mChristmasActivityEndTime));
    InitTotalRewardsUI();
}

void ChristmasPanel::onBegin() {
    if (!login().player()) return UIManager::close(*this);
    login().dayClaimed.add(*this, &ChristmasPanel::RecvGetDaysReward);
    login().looked.add(*this, &ChristmasPanel::follow);
    after(0, &ChristmasPanel::InitData);  // once the list has its place
}

void ChristmasPanel::showDay() {
    label_day->setText(filled(text("nyear_login_daycount_desc"_tid), login().player()->loginCount));
}

/// The server has said how the player stands. When midnight has passed meanwhile, the box of the new day opens.
void ChristmasPanel::follow() {
    if (!login().player()) return;
    const int today = login().player()->diffDays;
    // The exchange stores today and returns the day known so far, so this is true once for each
    // change of day. Other answers redraw the boxes but neither scroll the row nor claim again.
    const bool isNewDay = std::exchange(m_CurrentDayNum, today) != today;
    showDay();
    showTotals();
    InitEveryDayRewardUI();
    if (isNewDay) InitData();
}

void ChristmasPanel::InitData() {
    InitEveryDayRewardUI();
    const auto* today = login().GetEveryDayLog(m_CurrentDayNum);
    const bool isLeft = today && today->receive == 0;
    // While today's gift is unclaimed or on its way, the row waits at the last earlier login, so
    // that the answer can move it on to today.
    SetActivityDays(isLeft || login().isClaimingDay() ? dayBefore() : m_CurrentDayNum);
    m_CristmasDayRewardsObj->makeSeen();
    // Claimed last, when the row already stands at its starting place.
    if (isLeft) login().claimDay();
}

void ChristmasPanel::InitEveryDayRewardUI() {
    const auto& rewards = login().mEveryDayLoginAwardConfig;
    // The days run from 1 to the smaller of the two counts, which keeps rewards[day - 1] within
    // the list.
    std::vector<int> days(std::min<std::size_t>(rewards.size(), m_ActivityDaysNum));
    std::iota(days.begin(), days.end(), 1);
    m_CristmasDayRewardsObj->show(days, [this, rewards](Object& cell, int day) {  // a copy: Christmas may end meanwhile
        DayReward& box = *cell.get<DayReward>();
        box.SetRewardData(rewards[static_cast<std::size_t>(day - 1)], day, day > m_CurrentDayNum);
        box.SetState(login().GetEveryDayLog(day));
        if (day == m_CurrentDayNum + 1) box.tempt();
    });
}

void ChristmasPanel::InitTotalRewardsUI() {
    // One line for each number of rewards: a single one stands in the middle, two at -160 and 160,
    // three at -240, 0 and 240. Rewards beyond the third are not shown. With none, each row is
    // hidden and skipped before count - 1 is used as an index.
    constexpr std::array<std::array<float, 3>, 3> places{{{0}, {-160, 160}, {-240, 0, 240}}};
    const auto& rewards = login().mTotalLoginAwardConfig;
    const std::size_t count = std::min(rewards.size(), places.size());
    for (std::size_t i = 0; i < places.size(); ++i) {
        Object& row = *m_CristmasTotalRewardsObj->children()[i];
        row.setActive(i < count);
        if (i >= count) continue;
        row.transform().setPosition({places.at(count - 1).at(i), 0, 0});
        row.get<CristmasReward>()->SetRewardData(rewards[i]);
    }
    showTotals();
}

void ChristmasPanel::showTotals() {
    bool isFirst = true;
    for (const Object* row : m_CristmasTotalRewardsObj->children()) {
        // A hidden row was given no reward, so it has no state to show.
        if (!row->isActive()) continue;
        CristmasReward& reward = *row->get<CristmasReward>();
        const GiftCard::State state = reward.state();
        // The exchange runs only for a reward that is ready, so the first ready one gets true and
        // the later ones false.
        reward.show(state, state == GiftCard::ready && std::exchange(isFirst, false));
    }
}

int ChristmasPanel::dayBefore() const {
    int last = 0;
    if (!login().ChristmasRecvData) return last;
    // Takes the largest day before today, so the log need not be sorted. With logins on days 1, 2
    // and 5 and today being 5, the result is 2; without an earlier login it is 0.
    for (const auto& log : login().ChristmasRecvData->everyDayLoginLog)
        if (log.diffDays < m_CurrentDayNum) last = std::max(last, log.diffDays);
    return last;
}

void ChristmasPanel::SetActivityDays(int num) {
    constexpr std::array pages{0.0f, 0.36f, 0.71f, 1.0f};  // each with five days, and a glimpse of the next one
    const int day = std::clamp(num, 0, m_ActivityDaysNum);
    // Day 7 gives (7 - 1) / 5 = 1 and scrolls to 0.36, while days 0 to 5 stay at the start. Four
    // pages reach as far as day 20; more days would need another page, or at() throws. The bar is
    // empty on day 1 and full on the last day.
    listScroll->setScrolled({pages.at(static_cast<std::size_t>(std::max(day - 1, 0) / 5)), 0});
    reward_progress->setValue(static_cast<float>(std::max(day - 1, 0)) / (m_ActivityDaysNum - 1));
}

void ChristmasPanel::RecvGetDaysReward(const ChristmasLogin::Gift& gift) {
    if (!gift) {
        // InitData left the row at an earlier day, and no gift will move it on now.
        SetActivityDays(m_CurrentDayNum);
        return explain(gift);
    }
    const int day = gift->optype;
    SetActivityDays(day);
    // The day is checked before 1 is taken off, as 0 would turn into a huge index.
    const Object* box = day < 1 ? nullptr : m_CristmasDayRewardsObj->cell(static_cast<std::size_t>(day - 1));
    if (!box) return;
    box->get<DayReward>()->PlayCoinAnim(gift->count);
    celebrate(*gift, box->at("fx"));
}

void ChristmasPanel::celebrate(const GetRewardReturnDataClass& gift, const Object& from) {
    if (gift.type == GiftCard::hero) return HeroFeast::celebrate(gift.heroId);
    const bool isDiamonds = gift.type == GiftCard::diamonds;
    purse_->gain(isDiamonds ? ActivityConstant::PROP_DIAMOND_ID : ActivityConstant::PROP_COIN_ID, gift.count, from);
}

void ChristmasPanel::explain(const ReplyHead& answer) {
    if (answer.code == ChristmasLogin::isOver) {
        login().end();
        return tellPlayer("xmas_login_finish_tips"_tid);
    }
    answer.isAnswered() ? tellPlayer("get_reward_failed"_tid) : tellNoAnswer();
    // Asks for the state anew, which brings the panel up to date through follow. That claims again
    // only if the day has changed, so a refusal does not lead to endless claims.
    login().look();
}

// Ways to open

Routine ChristmasPanel::GetChristmasActivityData(bool isAutoOpen) {
    if (!DeviceHelper::isNetworkReady()) co_return tellPlayer("server_tips_signal_weak"_tid);
    // Held only when the player asked for the panel. An automatic opening waits its turn in the
    // queue of CheckDataAndOpenUI instead.
    std::optional<Openings::Hold> opening;
    if (!isAutoOpen) opening.emplace();
    const auto activity = co_await login().look();
    if (activity.isAnswered()) login().ChristmasRecvData = activity.data;  // empty after most refusals
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
    if (activity.code == ChristmasLogin::isOver) {
        login().end();
        co_return tellPlayer("xmas_login_finish_tips"_tid);
    }
    if (activity && isAutoOpen) co_return CheckDataAndOpenUI();
    // Ends without a word if an automatic opening got no good answer, or if the player has moved
    // on meanwhile.
    if (!opening || !opening->isAwaited()) co_return;
    activity ? void(UIManager::CreateUI(UI_ChristmasPanel)) : tellNoAnswer();
}

void ChristmasPanel::CheckDataAndOpenUI() {
    if (Player::shared().isLearning() || !login().CheckIsHaveReward()) return;
    // The result tells the queue whether a panel was really created.
    Openings::Instance()->wait(Openings::festival, [] { return UIManager::CreateUI(UI_ChristmasPanel) != nullptr; });
}
