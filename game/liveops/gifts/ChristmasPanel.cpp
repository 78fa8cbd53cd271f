#include "game/liveops/gifts/ChristmasPanel.h"

#include "engine/object/Template.h"
#include "game/core/TimeHelper.h"
#include "game/core/text/Fill.h"
#include "game/data/ActivityConstant.h"
#include "game/ui/LanguageManager.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFeast.h"

static const Registered<ChristmasPanel> registered{"ChristmasPanel"};

static ChristmasLogin& login() { return *ChristmasLogin::Instance(); }

Fields ChristmasPanel::fields() {
    return Fields{child("listScroll", &ChristmasPanel::listScroll),
                  child("listScroll/boxes", &ChristmasPanel::boxes_),
                  child("listScroll/reward_progress", &ChristmasPanel::reward_progress),
                  child("items", &ChristmasPanel::rows_),
                  child("titles/label_time", &ChristmasPanel::label_time),
                  child("label_day", &ChristmasPanel::label_day),
                  child("purse", &ChristmasPanel::purse_)};
}

void ChristmasPanel::onCreate() {
    if (!login().ChristmasRecvData || !login().ChristmasRecvData->saleActiveUser) return;
    const auto& player = *login().ChristmasRecvData->saleActiveUser;
    m_CurrentDayNum = player.diffDays;
    login().ResolveServerData();
    label_day->setText(filled(text("nyear_login_daycount_desc"_tid), player.loginCount));
    const auto date = [](const std::string& day) {
        return TimeHelper::dateText(TimeHelper::dateOf(day), "{0}.{1:02}.{2:02}");
    };
    label_time->setText(text("xmas_login_activity_time"_tid) + "[fff818]" + date(login().mChristmasActivityStartTime) +
                        "-" + date(login().mChristmasActivityEndTime));
}

void ChristmasPanel::onBegin() {
    if (!login().ChristmasRecvData || !login().ChristmasRecvData->saleActiveUser) return UIManager::close(*this);
    login().dayClaimed.add(*this, &ChristmasPanel::RecvGetDaysReward);
    run(InitData());
}

/// All at once would hold up the game for a moment: so today's box comes first, and then one piece after the other.
Routine ChristmasPanel::InitData() {
    co_await endOfFrame();  // the list finds its beginning first
    const auto* today = login().GetEveryDayLog(m_CurrentDayNum);
    const bool isLeft = today && today->receive == 0;
    SetActivityDays(isLeft || login().isClaimingDay() ? dayBefore() : m_CurrentDayNum);
    if (isLeft) login().claimDay();
    const std::size_t rows = std::min<std::size_t>(login().mTotalLoginAwardConfig.size(), 3);
    for (int away = 0; away < m_ActivityDaysNum; ++away) {
        makeBox(m_CurrentDayNum + away);
        co_await nextFrame();
        if (away > 0) makeBox(m_CurrentDayNum - away);
        if (m_CristmasTotalRewardsObj.size() < rows) InitTotalRewardsUI(m_CristmasTotalRewardsObj.size());
        co_await nextFrame();
    }
}

void ChristmasPanel::makeBox(int day) {
    constexpr float pitch = 192;
    const auto place = static_cast<std::size_t>(day - 1);
    if (day < 1 || place >= std::min(login().mEveryDayLoginAwardConfig.size(), m_CristmasDayRewardsObj.size())) return;
    Object* box = game().part<Templates>().copy("prefab/gifts/Box"_template, boxes_.get());
    if (!box) return;
    box->setName("reward_box" + std::to_string(day));
    box->transform().setPosition({pitch * static_cast<float>(day - 1), 0, 0});
    DayReward& shown = *(m_CristmasDayRewardsObj.at(place) = box->get<DayReward>());
    shown.SetRewardData(login().mEveryDayLoginAwardConfig[place], day, day > m_CurrentDayNum);
    shown.SetState(login().GetEveryDayLog(day));
    if (day == m_CurrentDayNum + 1) shown.tempt();
}

void ChristmasPanel::InitTotalRewardsUI(std::size_t row) {
    constexpr std::array<std::array<float, 3>, 3> places{{{0}, {-160, 160}, {-240, 0, 240}}};
    const auto& rewards = login().mTotalLoginAwardConfig;
    Object* card = game().part<Templates>().copy("prefab/gifts/DaysCard"_template, rows_.get());
    if (!card) return;
    card->setName("item_" + std::to_string(row + 1));
    card->transform().setPosition({places.at(std::min<std::size_t>(rewards.size(), 3) - 1).at(row), 0, 0});
    m_CristmasTotalRewardsObj.emplace_back(card->get<CristmasReward>())->SetRewardData(rewards[row]);
    showTotals();
}

void ChristmasPanel::showTotals() {
    bool isFirst = true;
    for (const auto& reward : m_CristmasTotalRewardsObj) {
        const GiftCard::State state = reward->state();
        reward->show(state, state == GiftCard::ready && std::exchange(isFirst, false));
    }
}

int ChristmasPanel::dayBefore() const {
    int last = 0;
    for (const auto& log : login().ChristmasRecvData->everyDayLoginLog)
        if (log.diffDays < m_CurrentDayNum) last = std::max(last, log.diffDays);
    return last;
}

void ChristmasPanel::SetActivityDays(int num) {
    constexpr std::array pages{0.0f, 0.36f, 0.71f, 1.0f};  // of five days each, and a glimpse of the next
    const int day = std::clamp(num, 0, m_ActivityDaysNum);
    listScroll->setScrolled({pages.at(static_cast<std::size_t>(std::max(day - 1, 0) / 5)), 0});
    reward_progress->setValue(static_cast<float>(std::max(day - 1, 0)) / (m_ActivityDaysNum - 1));
}

void ChristmasPanel::RecvGetDaysReward(const ChristmasLogin::Gift& gift) {
    if (!gift) {
        SetActivityDays(m_CurrentDayNum);
        return explain(gift);
    }
    const int day = gift->optype;
    SetActivityDays(day);
    if (day < 1 || day > m_ActivityDaysNum) return;
    const auto& box = m_CristmasDayRewardsObj.at(static_cast<std::size_t>(day - 1));
    if (!box) return;
    box->PlayCoinAnim(gift->count);
    celebrate(*gift, box->object().at("fx"));
}

void ChristmasPanel::celebrate(const ChristmasReward& gift, const Object& from) {
    if (gift.type == GiftCard::hero) return HeroFeast::celebrate(gift.heroId);
    const bool isDiamonds = gift.type == GiftCard::diamonds;
    purse_->gain(isDiamonds ? ActivityConstant::PROP_DIAMOND_ID : ActivityConstant::PROP_COIN_ID, gift.count, from);
}

void ChristmasPanel::explain(const ReplyHead& answer) {
    if (answer.code == ChristmasLogin::isOver) {
        ActivityConstant::shared().mSaleActiveOpen = false;
        return tellPlayer("xmas_login_finish_tips"_tid);
    }
    answer.isAnswered() ? tellPlayer("get_reward_failed"_tid) : tellNoAnswer();
    run(lookAgain());
}

Routine ChristmasPanel::lookAgain() {
    if (!co_await login().look()) co_return;
    showTotals();
    for (int day = 1; day <= m_ActivityDaysNum; ++day)
        if (const auto& box = m_CristmasDayRewardsObj.at(static_cast<std::size_t>(day - 1)))
            box->SetState(login().GetEveryDayLog(day));
}
