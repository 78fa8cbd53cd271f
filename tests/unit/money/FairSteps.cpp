/*
 * Sends a random player to the fair and to the eggs, and answers in the bank's place what the game
 * then asks. The steps press the game's own buttons or send an `EggDraw`. The request reaches the
 * function registered for its type, which changes the bank's money first and writes the totals
 * afterwards. The objects at the end register steps and answers while they are constructed, so
 * nothing has to call them.
 */
#include <fmt/format.h>

#include "engine/widget/controls/Button.h"
#include "game/liveops/eggs/EggDraw.h"
#include "game/ui/UIManager.h"
#include "tests/Fair.h"
#include "tests/unit/money/Fortune.h"

namespace {

using Reply = std::optional<Json>;

/// Presses a random button at the fair that costs or brings money, twice at once.
void visitFair(Fortune& player) {
    constexpr std::array wanted{"SureButton", "OneEggBtn",      "TenEggBtn", "AdsEggBtn",
                                "buyBtn",     "tenEggAgainBtn", "Return"};
    const UIType page = player.bank.random(0, 1) == 0 ? UI_DoubleDenierPanel : UI_ActivityEggPanel;
    if (AllActivityVarSystem::Instance()->GetAllActivityVarItem().empty()) openFair();
    player.game->part<ScriptedPhone>().readyAds = {AdUnit::rewardedVideo};
    const UIType top = UIManager::GetStackTopUIType();
    // If neither page is on top, the step is used up by opening one, and a later visit presses the
    // buttons.
    if (top != UI_DoubleDenierPanel && top != UI_ActivityEggPanel) return void(UIManager::CreateUI(page));
    std::vector<Button*> buttons;
    for (Button* button : UIManager::GetUI(top)->allInChildren<Button>())
        if (button->isRunning() && std::ranges::find(wanted, button->object().name()) != wanted.end())
            buttons.push_back(button);
    if (buttons.empty()) return;
    Button& pressed = *player.bank.any(buttons);
    // The first click may take the button away, so the second goes through a reference that is
    // tested again.
    const Ref<Button> again = pressed;
    pressed.click();
    if (again && again->isRunning()) again->click();  // as a finger could
}

/// Opens an egg without waiting for the result of the last one.
void drawEggs(Fortune& player) {
    using Id = ActivityConstant;
    const int way = player.bank.random(Id::EGG_ACTIVITY_DEFAULT, Id::EGG_ACTIVITY_GOLD);
    EggDraw{.boxId = Id::WEEKEND_EGG_BOX_ID, .openType = way}.send();
}

// Pays before `totals` is read, so that the answer includes it: with 40 coins held and 25 drawn,
// the change is 25 and the total 65.
Reply swap(Bank& bank, const Json& request) {
    const int coins = bank.random(1, 100);
    bank.coins.pay(coins);
    return Json{{"code", 1},
                {"activityId", request["activityId"]},
                {"exchangeId", request["exchangeId"]},
                {"totalNum", 1},
                {"exchangeStatus", 1},
                {"curScore", 1000},
                {"changeValue", fmt::format("401:{}", coins)},
                {"finalValue", bank.totals()}};
}

/// An egg for coins may take the player's last ones.
Reply draw(Bank& bank, const Json& request) {
    constexpr int price = 100;
    const bool isForCoins = request["openType"] == ActivityConstant::EGG_ACTIVITY_GOLD;
    // Refuses before anything has changed. A balance of exactly 100 is enough and leaves 0.
    if (isForCoins && bank.coins.held < price) return {};
    if (isForCoins) bank.coins.pay(-price);
    const int diamonds = bank.random(1, 9);
    bank.diamonds.pay(diamonds);
    return Json{{"changeValue", fmt::format("401:{},402:{}", isForCoins ? -price : 0, diamonds)},
                {"finalValue", bank.totals() + ",500:10"},
                {"rewardValue", fmt::format("402:{}", diamonds)},
                {"exchangeValue", fmt::format("402:{}", diamonds)},
                {"openType", request["openType"]},
                {"lastNum", bank.random(0, 3)},
                {"boxId", request["boxId"]}};
}

// Refuses with code 0, not with an empty answer as `draw` does. Three egg coins cost 60 diamonds
// and give the change "402:-60,500:3".
Reply sellEggCoins(Bank& bank, const Json& request) {
    const int price = 20 * request["num"].get<int>();
    if (bank.diamonds.held < price) return Json{{"code", 0}};
    bank.diamonds.pay(-price);
    return Json{{"code", 1},
                {"changeValue", fmt::format("402:{},500:{}", -price, request["num"].get<int>())},
                {"finalValue", bank.totals() + ",500:10"}};
}

const Bank::Answers toSwap{NetConfig::HttpTaskType_Exchange_Prop, swap};
const Bank::Answers toDraw{NetConfig::HttpTaskType_UseActivityEgg, draw};
const Bank::Answers toBuyEggCoins{NetConfig::HttpTaskType_Buy_Shop, sellEggCoins};
const Fortune::Step visitsFair{"is at the fair", 12, visitFair};
const Fortune::Step drawsEggs{"draws an egg", 6, drawEggs};

}  // namespace
