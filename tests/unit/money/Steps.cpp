/*
 * Plays both sides of the traffic about money: steps act for the player, and the functions that
 * return a Reply act for the server. A step makes the game send a request, Bank::Answers ties its
 * task type to a function here, and that function books the payment in the Bank before it builds
 * the answer. Both sides meet in the Bank's balances and counters, and a number drawn from
 * player.number tells one match, gift or purchase from another.
 */
#include <fmt/ranges.h>

#include "game/data/ActivityConstant.h"
#include "game/data/Rewards.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/net/online/Royale.h"
#include "game/ui/UIManager.h"
#include "tests/unit/money/Fortune.h"

namespace {

using Reply = std::optional<Json>;

// The account

Reply registered(Bank&, const Json&) { return 1001; }

Reply synced(Bank& bank, const Json& request) {
    EXPECT_EQ(request["userId"], 1001) << "this might be anybody's purse";
    // The device's amounts go in before the totals are read below, so the answer already reflects
    // this request.
    bank.coins.take(request["coin"], bank.temper == Bank::trustful);
    bank.diamonds.take(request["diamond"], bank.temper == Bank::trustful);
    return Json{
        {"gamedata",
         {{"coin", bank.coins.total()},
          {"diamond", bank.diamonds.total()},
          {"skinList", fmt::format("{}", fmt::join(bank.heroes, ","))}}},
        {"boxTimeOver", 5},
        {"perpetual", bank.cards},
        {"rechargeDouble",
         {{"rechargeIsActive", bank.isOfferOn ? 1 : 0}, {"panelIsActive", 0}, {"starttime", ""}, {"endtime", ""}}}};
}

void sync(Fortune&) { AccountSync::Instance()->syncUserData(); }

/// A video brings diamonds. A device that has missed an answer asks for its balances by one that brings none, and not
/// every server knows what to say to that.
Reply told(Bank& bank, const Json& request) {
    // With 50, the diamonds are paid and the answer has their total alone. With 0, nothing is paid
    // and the request is a question about balances, which the lines below may answer with an
    // excuse, with nothing or with both totals.
    const int diamonds = request["num"];
    bank.diamonds.pay(diamonds);
    if (diamonds > 0) return Json{{"op_code", 0}, {"diamond", bank.diamonds.total()}};
    // An excuse comes first, even from a stubborn server.
    if (bank.excuse) return bank.excuse;
    if (bank.temper == Bank::stubborn) return {};
    return Json{{"op_code", 0}, {"coin", bank.coins.total()}, {"diamond", bank.diamonds.total()}};
}

const Bank::Answers toLost{NetConfig::HttpTaskType_OperateDiamond, told};
const Bank::Answers toRegister{NetConfig::HttpTaskType_REGISTER, registered};
const Bank::Answers toSync{NetConfig::HttpTaskType_SyncData, synced};
const Fortune::Step syncs{"syncs", 3, sync};
const Fortune::Step isKilled{"is killed", 1, [](Fortune& player) { player.kill(); }};

// Without the server

void earn(Fortune& player) { player.earn(player.bank.random(1, 100), player.bank.random(0, 20)); }
void spend(Fortune& player) { player.spend(player.bank.random(1, 150), player.bank.random(0, 30)); }

const Fortune::Step earns{"earns", 6, earn};
const Fortune::Step spends{"spends", 6, spend};

// Matches

/// From the last fall in a match to its result.
class Arena final : public Component {
public:
    Routine play(int number, const MatchPlan& plan) {
        isPlaying_ = true;
        // This comes before RoomId changes, so whatever is left of an earlier match is handled
        // under the old number.
        Settlement::Instance()->payRest();
        Settlement::Instance()->RoomId = number;
        MatchPlan::set(plan);
        Royale::now().EscapeRank = 1;
        Scorebook::shared().open();
        Scorebook::shared().save();
        // The match is saved and owed before the pause, so a player killed during it leaves a debt
        // behind. Closing the book and settling come after it.
        Settlement::Instance()->owe();
        co_await seconds(0.05f);  // perhaps the hero comes back
        Scorebook::shared().close(GameConfigs::GameOverType::GameOver);
        co_await Settlement::Instance()->settle();
        isPlaying_ = false;
    }
    bool isPlaying() const { return isPlaying_; }

private:
    bool isPlaying_ = false;
};

void endMatch(Fortune& player) {
    Arena* arena = player.game->world().find<Arena>();
    if (!arena) arena = &player.game->world().add<Arena>("arena");
    // The arena is reused, and a match that is still being settled keeps its RoomId and plan
    // because no other may start until then.
    if (arena->isPlaying()) return;
    LevelManager::Instance()->updateExp(player.bank.random(2, 20), 0);
    const int number = ++player.number;
    const bool isRoyale = player.bank.random(0, 2) == 0;
    arena->run(arena->play(number, isRoyale ? MatchPlan{.mode = eBattleRoyale, .isOnline = true} : MatchPlan()));
    // One that was worth nothing may count as reported after a lost answer.
    if (Settlement::Instance()->worth() > 0) player.owed.push_back(number);
}

void takeBox(Fortune&) {
    if (auto* box = UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)) box->OnCloseClick();
}

Reply payMatch(Bank& bank, const Json& request) {
    // All matches share one limit. With a limit of 100 and 80 already paid, a request for 50
    // brings 20, and the next one brings 0.
    const int paid = std::min(request["coinNum"].get<int>(), bank.matchCoinLimit - bank.matchCoins);
    // Adds 1 only if coins were paid. A room that is paid twice thus shows up with a count of 2.
    bank.paidMatches[request["roomId"]] += paid > 0;
    bank.matchCoins += paid;
    bank.coins.pay(paid);
    return Json{{"coin", bank.coins.total()},
                {"dayNum", bank.matchCoins},
                {"dayLimit", bank.matchCoinLimit},
                {"activityId", 0},
                {"changeScore", 0},
                {"scoreLimit", 0},
                {"finalScore", 0},
                {"changeProcess", 0}};
}

/// Rewards a place in a battle royale, which is reported afterwards. The answer contains only what was given.
Reply payPlace(Bank& bank, const Json& request) {
    // Draws on the same limit as payMatch(), so coins from either leave less for the other. The
    // answer says isHave even if the limit leaves 0.
    const int paid = std::min(60, bank.matchCoinLimit - bank.matchCoins);
    bank.paidMatches[request["roomId"]] += paid > 0;
    bank.matchCoins += paid;
    bank.coins.pay(paid);
    return Json{{"isHave", 1},     {"gold", paid},    {"session", "s"}, {"changeScore", 0},
                {"scoreLimit", 0}, {"finalScore", 0}, {"activityId", 0}};
}

const Bank::Answers toMatch{NetConfig::HttpTaskType_BattleResult, payMatch};
const Bank::Answers toRoyale{NetConfig::HttpTaskType_BattleRoyaleGiftInfo, payPlace};
const Fortune::Step plays{"ends a match", 8, endMatch};
const Fortune::Step takesBox{"takes the gift box", 8, takeBox};

// Claims and purchases

struct Wanted {
    // The names matter: give() and sell() read number, coins and diamonds from the request by
    // these keys.
    int userId = 1001, number = 0, coins = 0, diamonds = 0;
    WIRE(userId, number, coins, diamonds)
};
struct Lists {
    std::string changeValue;
    // Optional because give() leaves the totals out about half the time.
    std::optional<std::string> finalValue;
    WIRE(changeValue, finalValue)
};

/// Some answers contain only what was given, others also the totals.
Reply give(Bank& bank, const Json& request) {
    // Counts the request before anything is paid, so only the first one with a given number brings
    // money. A repeated one gets an empty reply and changes no balance.
    if (++bank.askedGifts[request["number"]] > 1) return {};
    const int coins = request["coins"], diamonds = request["diamonds"];
    bank.coins.pay(coins);
    bank.diamonds.pay(diamonds);
    Json lists{{"changeValue", fmt::format("401:{},402:{}", coins, diamonds)}};
    if (bank.random(0, 1) == 0) lists["finalValue"] = bank.totals();
    return lists;
}

void claimGift(Fortune& player) {
    // The number is drawn once for all taps. Three quick taps send the same gift, and give() pays
    // it once at most.
    const Wanted gift{
        .number = ++player.number, .coins = player.bank.random(1, 50), .diamonds = player.bank.random(1, 9)};
    const auto take = [](const Lists& lists) { Rewards::Instance()->grant(lists.changeValue, lists.finalValue); };
    for (int taps = player.bank.random(1, 3); taps > 0; --taps)
        claim<Lists>(NetConfig::HttpTaskType_test_216, gift, take);
}

/// The server only accepts money that it knows of.
Reply sell(Bank& bank, const Json& request) {
    const int price = request["coins"];
    // Compares with the server's own balance, not the device's. If it holds 40 coins and the price
    // is 60, nothing is booked and the reply is empty; a price of exactly 40 is accepted.
    if (bank.coins.held < price) return {};
    bank.coins.pay(-price);
    bank.diamonds.pay(request["diamonds"]);
    return Json{{"changeValue", ""}, {"finalValue", bank.totals()}};
}

void buyForAllCoins(Fortune& player) {
    // The price is the whole purse as the device sees it, including coins the server may not have
    // heard of, which is how sell() comes to refuse. It is read once, so the request and
    // ClaimKind::purchase() name the same amount even if the purse changes meanwhile.
    const Wanted goods{.number = ++player.number, .coins = profile().CoinNum(), .diamonds = 5};
    const auto take = [](const Lists& lists) {
        Rewards::Instance()->grant(lists.changeValue, lists.finalValue, Rewards::allSteps,
                                   ActivityConstant::PROP_COIN_ID);
    };
    claim<Lists>(NetConfig::HttpTaskType_Test_Buy, goods, take, ClaimKind::purchase(goods.coins));
}

const Bank::Answers toClaim{NetConfig::HttpTaskType_test_216, give};
const Bank::Answers toPurchase{NetConfig::HttpTaskType_Test_Buy, sell};
const Fortune::Step claims{"claims a gift", 8, claimGift};
const Fortune::Step buys{"buys for all coins", 3, buyForAllCoins};

}  // namespace
