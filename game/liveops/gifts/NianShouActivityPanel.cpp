/*
 * Shows the progress of the hunt on two tabs, and the contents of its rewards. OpenNianShouPanel
 * stores the answer in NianShouDataManager before it creates the panel, because onCreate fills
 * both tabs from there. The counts are drawn once; only the remaining time is refreshed by a
 * timer. The chests on the global tab call back into the panel, either to preview their contents
 * or, after a claim, to reveal them.
 */
#include "game/liveops/gifts/NianShouActivityPanel.h"

#include "engine/widget/Label.h"
#include "engine/widget/controls/Toggle.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/TimeHelper.h"
#include "game/core/sound/AudioManager.h"
#include "game/core/text/Fill.h"
#include "game/data/ActivityConstant.h"
#include "game/data/news/LocalEmailManager.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/liveops/eggs/ViewMakeEggItem.h"
#include "game/liveops/gifts/NianShouGlobalReward.h"
#include "game/liveops/gifts/NianShouPersonReward.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/text/PropText.h"

static const Registered<NianShouActivityPanel> registered{"NianShouActivityPanel"};

static NianShouDataManager& hunt() { return *NianShouDataManager::Instance(); }

Fields NianShouActivityPanel::fields() {
    using Me = NianShouActivityPanel;
    return Fields{child("all_Kill_Panel", &Me::globalTab_),
                  child("all_Kill_Panel/rewardBoxes", &Me::boxes_),
                  child("all_Kill_Panel/progress", &Me::progress_),
                  child("all_Kill_Panel/rewardContent", &Me::rewardContent),
                  child("all_Kill_Panel/rewardContent/row/rewards", &Me::rewards_),
                  child("personal_Kill_Panel", &Me::personalTab_),
                  child("personal_Kill_Panel/rewardsList/cells", &Me::cells_),
                  child("titles/personalKill", &Me::ownKills_),
                  child("activityDes", &Me::activityDes),
                  child("getRewardEffect", &Me::reveal_),
                  child("getRewardEffect/slots", &Me::slots_),
                  child("getRewardEffect/sureButton", &Me::sureButton)};
}

Actions NianShouActivityPanel::actions() {
    using Me = NianShouActivityPanel;
    return Actions{action("rules", &Me::openRules), action("hideRules", &Me::closeRules),
                   action("hideReward", &Me::hideReward), action("sure", &Me::closeReveal),
                   action("close", &Me::close)};
}

void NianShouActivityPanel::OpenNianShouPanel(const Answer<NianShouData>& answer) {
    const UIType front = UIManager::GetStackTopUIType();
    const bool isAmongHeroes = front == UI_ChooseHeroPanel || front == UI_ChooseSkinPanel;
    // This comes before the check of the answer, so a player who has gone elsewhere isn't told
    // about a failed request either.
    if (!isAmongHeroes && !Openings::Instance()->isLobbyFree()) return;
    if (!answer) return tellNoAnswer();
    hunt().progress = *answer;
    if (isAmongHeroes) UIManager::PopUI();
    UIManager::CreateUI(UI_NianShouPanel);
}

void NianShouActivityPanel::onCreate() {
    // The handler gets both changes of a toggle. Acting only when it is turned on keeps the toggle
    // being left from bringing its own tab back.
    object().at<Toggle>("tabs/all_button").changed.add(*this, [this](bool isOn) {
        if (isOn) showTab(false);
    });
    object().at<Toggle>("tabs/personal_button").changed.add(*this, [this](bool isOn) {
        if (isOn) showTab(true);
    });
    fillGlobalTab();
    cells_->show(hunt().GetPersonRewardDatas(), [](Object& cell, const NianShouRewardDicItem& row) {
        cell.get<NianShouPersonReward>()->SetData(row);
    });
    // Besides counting down, the repeated call moves the text from the wait for the start to the
    // time until expiry, once the start has passed.
    every(1, 1, &NianShouActivityPanel::showRewardTime);
}

// The dates of the hunt. The server sends them in UTC.

static std::chrono::sys_seconds now() {
    return std::chrono::sys_seconds(std::chrono::seconds(TimeHelper::getUtcSecond()));
}

/// The first and last day, in the player's time zone.
static std::string huntTime(const DragonActivity& dates) {
    // If either date can't be read, the whole text stays empty.
    const auto start = TimeHelper::dateOf(dates.startDate), end = TimeHelper::dateOf(dates.endDate);
    if (!start || !end) return "";
    const Clock& clock = Game::current().clock();
    // The offset in minutes can change the printed day: 20:00 UTC on the 3rd becomes 04:00 on the
    // 4th at +480. The offset of the present moment is used for both dates.
    const std::chrono::minutes zone(clock.zoneMinutes(clock.unixMilliseconds()));
    return text("xmas_login_activity_time"_tid) + TimeHelper::dateText(*start + zone, "{1}-{2}") + "～" +
           TimeHelper::dateText(*end + zone, "{1}-{2}");
}

/// The time until rewards can be claimed or, after that, until they expire.
static std::string rewardTime() {
    if (!hunt().isGetRewardActive()) return "";
    const DragonActivity& dates = *hunt().activityData;
    const auto start = TimeHelper::dateOf(dates.startDate), end = TimeHelper::dateOf(dates.rewardEndDate);
    // The start counts only while the activity is inactive and the start lies ahead. In other
    // cases, also when the start can't be read, the text counts down to rewardEndDate.
    const bool isToCome = !hunt().isActivityActive() && start && now() < *start;
    const auto& until = isToCome ? start : end;
    if (!until) return "";
    // A moment that has passed would give a negative time, so it is held at zero.
    const auto left = std::max(*until - now(), std::chrono::seconds(0));
    // Both values are rounded down, and hours are used only below one day. So 47 hours read as 1
    // day, 23 hours 59 minutes as 23 hours, and the last 59 minutes as 0 hours.
    const auto days = std::chrono::floor<std::chrono::days>(left).count();
    const auto hours = std::chrono::floor<std::chrono::hours>(left).count();
    if (days >= 1)
        return filled(text(isToCome ? "nianshou_start_time_day"_tid : "nianshou_exchange_time_day"_tid), days);
    return filled(text(isToCome ? "nianshou_start_time_hour"_tid : "nianshou_exchange_time_hour"_tid), hours);
}

void NianShouActivityPanel::showRewardTime() { globalTab_->at<Label>("times/exchangeTime").setText(rewardTime()); }

void NianShouActivityPanel::fillGlobalTab() {
    const NianShouData& progress = hunt().progress;
    globalTab_->at<Label>("counts/all_kill_num").setNumber(progress.globalProcess);
    globalTab_->at<Label>("counts/joinNumLabel").setNumber(progress.num);
    globalTab_->at<Label>("counts/personal_Kill_Num").setNumber(progress.localProcess);
    ownKills_->at<Label>("personalKillNum").setNumber(progress.localProcess);
    showRewardTime();
    globalTab_->at<Label>("times/activityTime").setText(hunt().activityData ? huntTime(*hunt().activityData) : "");
    placeBoxes();
}

void NianShouActivityPanel::placeBoxes() {
    constexpr float left = -407, width = 957, height = -297;
    const auto& rows = hunt().GetGlobalRewardDatas();
    // The last row sets the scale of the bar, so the rows need to be in ascending order: an
    // earlier row with a higher count would be placed beyond the end.
    const auto most = static_cast<float>(rows.empty() ? 0 : rows.back().killNum);
    // Without rows, or with a last count of zero, each part is 0, which avoids a division by zero.
    const auto part = [most](int kills) { return most > 0 ? static_cast<float>(kills) / most : 0; };
    // The players may beat more beasts than the last chest asks for, so the bar stops at full.
    progress_->setValue(std::clamp(part(hunt().progress.globalProcess), 0.0f, 1.0f));
    // The chests are existing children of boxes_. Those without a row are hidden, and rows beyond
    // the number of children aren't drawn.
    for (std::size_t i = 0; i < boxes_->children().size(); ++i) {
        Object& box = *boxes_->children()[i];
        box.setActive(i < rows.size());
        if (i >= rows.size()) continue;
        // With a last count of 1000, a chest for 250 stands at -407 + 957 * 0.25 = -167.75, and
        // the last one at 550.
        box.transform().setPosition({left + width * part(rows[i].killNum), height, 0});
        box.get<NianShouGlobalReward>()->SetData(rows[i]);
    }
}

void NianShouActivityPanel::showTab(bool isPersonal) {
    globalTab_->setActive(!isPersonal);
    personalTab_->setActive(isPersonal);
    // The player's own count belongs to the titles, outside the personal tab, so it has to be
    // switched separately.
    ownKills_->setActive(isPersonal);
}

// Rewards for all players

void NianShouActivityPanel::ShowGlobalReward(const NianShouRewardDicItem& row, const Object& box) {
    constexpr float left = -267, right = 349, height = -116, aside = 6;
    const auto props = PropVarDataManger::GetPropItemsFromPropStr(row.rewardStr);
    // The places are used again for each chest, so those beyond the number of props must be
    // hidden, or they would still show the previous contents.
    for (std::size_t i = 0; i < rewards_->children().size(); ++i) {
        Object& place = *rewards_->children()[i];
        place.setActive(i < props.size());
        if (i >= props.size()) continue;
        const PropDicItem prop = props[i].GetPropDicItem();
        place.get<Sprite>()->setPicture("{prop_config.propSprite}"_pictures(prop.propSprite));
        place.at("piece").setActive(prop.propType == ActivityConstant::SKIN_PROP_SP_TYPE);
        place.at<Label>("Label").setText(propText(props[i].propId) + " " + std::to_string(props[i].propNum));
    }
    rewards_->get<Grid>()->layOut();
    // The row follows the chest but stays within its limits: a chest at 100 puts it at 106, one at
    // -407 is held at -267 and one at 550 at 349. This takes the positions of chest and row as
    // sharing the same horizontal origin.
    const float x = std::clamp(box.transform().position().x + aside, left, right);
    rewardContent->at("row").transform().setPosition({x, height, 0});
    rewardContent->show();
}

// A chest calls this after a successful claim. The props are parsed from the row again, as for the
// preview, so both show the same contents.
void NianShouActivityPanel::ShowGetRewardEffect(const NianShouRewardDicItem& row) {
    constexpr float look = 1.2f;
    const auto props = PropVarDataManger::GetPropItemsFromPropStr(row.rewardStr);
    reveal_->show();
    AudioManager::Instance()->playJingle("burst_gift"_sound);
    for (std::size_t i = 0; i < slots_->children().size(); ++i) {
        Object& slot = *slots_->children()[i];
        slot.setActive(i < props.size());
        if (i >= props.size()) continue;
        // The slots are used again for each reveal, so each is reset before it gets its new prop.
        slot.get<ViewMakeEggItem>()->resetNian();
        slot.get<ViewMakeEggItem>()->NianSetCurProp(props[i], props[i], static_cast<int>(i));
    }
    slots_->get<Grid>()->layOut();
    // The button to leave appears only after a delay, which gives the reveal time to play.
    after(look, [this] { sureButton->show(); });
}

void NianShouActivityPanel::closeReveal() {
    reveal_->hide();
    // Hiding the parent alone would leave the button switched on, and the next reveal would show
    // it at once instead of after the delay.
    sureButton->hide();
}

void NianShouActivityPanel::close() {
    UIManager::close(*this);
    LocalEmailManager::Instance()->TrySyncNewEamil();
}
