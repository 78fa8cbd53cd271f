/*
 * Takes gifts again and again, some of them twice, and answers for the bank so that each is paid
 * once. A step picks a number with `choose` and claims it through the game's own classes; the
 * answer looks it up with `take` and pays only if it is new. The answers differ on purpose in what
 * they tell: totals, amounts, or both. The numbers come from one counter of the player, while the
 * names in `taken` belong to the bank and so survive a restart of the game.
 */
#include <fmt/format.h>

#include "engine/widget/controls/Button.h"
#include "game/activities/ChristmasLogin.h"
#include "game/activities/NianShouDataManager.h"
#include "game/activities/SevenLogin.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"
#include "tests/unit/money/Fortune.h"

namespace {

using Reply = std::optional<Json>;

/// The number of a gift that can be taken once: a new one, or the last one again, as after a lost answer.
int choose(Fortune& player) { return player.bank.random(0, 2) > 0 ? ++player.number : std::max(player.number, 1); }

// True only the first time. The kind of gift is part of the name, so "day 3" and "box 3" do not
// get in each other's way.
bool take(Bank& bank, std::string_view gift, int number) {
    return bank.taken.insert(fmt::format("{} {}", gift, number)).second;
}

// The answers to a newcomer's gifts contain totals

Reply payLoginGift(Bank& bank, const Json& request) {
    if (!take(bank, "day", std::stoi(request["day"].get<std::string>()))) return {};
    // Pays before the totals are read below. The answer tells both totals, though only one has
    // changed.
    bank.random(0, 1) == 0 ? bank.coins.pay(30) : bank.diamonds.pay(7);
    return Json{
        {"coin", bank.coins.total()}, {"diamond", bank.diamonds.total()}, {"skin", ""}, {"type", 1}, {"gameCoin", 0}};
}

void takeLoginGift(Fortune& player) {
    const std::string day = std::to_string(choose(player));
    // Each tap asks for the same day, so at most one of them can be paid.
    for (int taps = player.bank.random(1, 3); taps > 0; --taps) SevenLogin::take(day);
}

// The answers to Christmas gifts contain amounts

Reply payChristmasGift(Bank& bank, const Json& request) {
    // Boxes and totals share one type of request, and `type` tells them apart: 0 is a box.
    if (!take(bank, request["type"] == 0 ? "box" : "total", request["opType"])) return {};
    const bool isCoins = bank.random(0, 1) == 0;
    (isCoins ? bank.coins : bank.diamonds).pay(15);
    // Tells the amount of 15 and never calls `total`, so the bank does not count a total as told.
    return Json{{"type", isCoins ? 1 : 2},       {"count", 15}, {"reward_type", 0},
                {"optype", request["opType"]},   {"heroId", 0}, {"everyDayLoginLog", Json::array()},
                {"totalLoginLog", Json::array()}};
}

void openBox(Fortune& player) {
    ChristmasActivityData::SaleActiveUser today;
    today.diffDays = choose(player);
    // The claim takes its day from this data, so it has to be in place before the first tap.
    ChristmasLogin::Instance()->ChristmasRecvData = ChristmasActivityData{.saleActiveUser = today};
    for (int taps = player.bank.random(1, 3); taps > 0; --taps) ChristmasLogin::Instance()->claimDay();
}

void takeTotal(Fortune& player) {
    const int total = choose(player);
    for (int taps = player.bank.random(1, 3); taps > 0; --taps) ChristmasLogin::claimTotal(total);
}

// The answers to rewards for the beast contain both

Reply payHunter(Bank& bank, const Json& request) {
    // A refusal still names the reward, with code 0, so the game gets an answer that it can match
    // to its claim.
    if (!take(bank, "beast", request["rewardId"])) return Json{{"code", 0}, {"rewardId", request["rewardId"]}};
    bank.coins.pay(40);
    return Json{
        {"code", 1}, {"rewardId", request["rewardId"]}, {"changeValue", "401:40"}, {"finalValue", bank.totals()}};
}

void claimForBeast(Fortune& player) {
    const NianShouRewardDicItem reward{.id = choose(player)};
    for (int taps = player.bank.random(1, 3); taps > 0; --taps) NianShouDataManager::Instance()->claimReward(reward);
}

// The thanks for an update come once, and their answer contains the total

Reply thank(Bank& bank, const Json&) {
    // The number is always 0, so the thanks are paid once in the life of the bank, however often
    // the game is restarted.
    if (!take(bank, "thanks", 0)) return {};
    bank.diamonds.pay(200);
    return Json{{"diamond", bank.diamonds.total()}, {"skinList", ""}};
}

// The first time, this just opens the page; a later step presses its button, if that is still
// enabled.
void takeThanks(Fortune&) {
    Object* page = UIManager::GetUI(UI_newMoneySystem);
    if (!page) return void(UIManager::CreateUI(UI_newMoneySystem));
    Button& button = page->at<Button>("frame/take");
    if (button.isEnabled()) button.click();
}

// Reports a finished video directly, without showing one.
void watchForDiamonds(Fortune&) { TeamTipsSelected::OnVideoAdComplete({}); }

const Bank::Answers toThanks{NetConfig::HttpTaskType_ACCEPT_AWARD, thank};
const Bank::Answers toLogin{NetConfig::HttpTaskType_SevenLoginActivity, payLoginGift};
const Bank::Answers toChristmas{NetConfig::HttpTaskType_ChristmasActivityGetReward, payChristmasGift};
const Bank::Answers toHunter{NetConfig::HttpTaskType_Get_Nian_Shou_Reward, payHunter};
// Taking a total has half the weight of taking a login gift, so it is drawn half as often.
const Fortune::Step takesLoginGift{"takes a login gift", 4, takeLoginGift};
const Fortune::Step opensBox{"opens a Christmas box", 4, openBox};
const Fortune::Step takesTotal{"takes what Christmas days bring", 2, takeTotal};
const Fortune::Step takesThanks{"takes the thanks for an update", 4, takeThanks};
const Fortune::Step watches{"watches a video for diamonds", 3, watchForDiamonds};
const Fortune::Step claimsForBeast{"claims for a beast", 4, claimForBeast};

}  // namespace
