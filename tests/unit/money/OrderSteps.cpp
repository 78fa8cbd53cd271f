#include "engine/base/Parse.h"
#include "engine/widget/Touches.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/data/live/WeekCards.h"
#include "game/data/sync/AccountSync.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/platform/StoreDataManager.h"
#include "game/ui/shop/PhoneShop.h"
#include "tests/unit/money/Fortune.h"

namespace {

constexpr std::string_view permanentCard = "increase_goldencoins_card";

/// The hero that a product brings; 0: none.
int heroOf(std::string_view product) {
    const auto row = StoreDataManager::Instance()->product(product);
    int hero = 0;
    if (row && row->isShow == DiamondItemData::heroSale) parse(row->picId, hero);
    return hero;
}

/// Whether the player has what a product brings besides diamonds.
bool has(std::string_view product) {
    const int hero = heroOf(product);
    return (hero == 0 || profile().getIsUnlockSkinIdNeedLogic(hero)) &&
           (product != permanentCard || WeekCards::haveIncreaseGoldencoinsCard());
}

void settle(Bank& bank, std::size_t order) {
    bank.settle(order);
    const std::string& product = bank.orders[order].product;
    if (const int hero = heroOf(product)) bank.heroes.insert(hero);
    if (product == permanentCard) bank.cards = 2;
}

/// Whoever reads prices, or pays in the phone's shop, takes longer than a few requests. Returns whether all were over.
bool takeTime(Fortune& player) {
    constexpr int longest = 300, enough = 5;  // frames
    int quiet = 0;
    for (int frames = 0; frames < longest && quiet < enough; ++frames) {
        player.frame();
        quiet = player.bank.isQuiet() ? quiet + 1 : 0;
    }
    return quiet == enough;
}

/// Whether no request about money is under way or goes out in the next frame.
bool isIdle() {
    const auto isCalled = std::make_shared<bool>(false);
    if (MoneyTalk::Instance()->isAgreed())
        MoneyTalk::Instance()->wait(MoneyTalk::agreement, [isCalled](const auto&) { *isCalled = true; });
    return *isCalled;
}

void tapPrice(Fortune& player) {
    player.game->clock().step(1.1);          // or it would be the same double tap
    player.game->part<Touches>().pressed();  // so the last dialog of the phone's shop is gone
    player.bank.endTurn();
    const bool isAlone =
        player.bank.random(0, 3) > 0 && takeTime(player) && isIdle() && !GamePurchaseManager::mayReport();
    ScriptedPhone& phone = player.game->part<ScriptedPhone>();
    phone.hasShop = true;
    phone.askedToBuy = [&bank = player.bank, isAlone](std::string_view product) {
        bank.wanted = product;
        bank.isAlone = isAlone;
        bank.isTurnOver = false;
        for (Bank::Order& order : bank.orders) order.mayRecur |= order.product == product;
    };
    constexpr std::array products{std::string_view("diamonds_60"), std::string_view("yiyuan_activity"),
                                  std::string_view("summer_hero_1"), std::string_view("summer_hero_2"), permanentCard};
    const std::string_view wanted = products[static_cast<std::size_t>(
        player.bank.random(0, 99) < 90 ? player.bank.random(0, 1) : player.bank.random(2, 4))];
    const bool isThereOnce = heroOf(wanted) != 0 || wanted == permanentCard;
    if (!isThereOnce || !has(wanted)) PhoneShop::buy(wanted);
}

/// The phone's shop takes the money, and usually settles the order with the server at once. It reports that later.
void pay(Fortune& player) {
    Bank& bank = player.bank;
    if (bank.wanted.empty()) return;
    takeTime(player);
    const std::string product = std::exchange(bank.wanted, "");
    const int end = bank.random(0, 5);
    if (end == 0) return GamePurchaseManager::shared().payCallback(R"({"status":204})");
    const auto [usual, offered] = GamePurchaseManager::packOf(product);
    bank.orders.push_back({.product = product,
                           .number = bank.random(0, 2) > 0 ? std::to_string(++player.number) : "",
                           .diamonds = bank.isOfferOn ? offered : usual,
                           .promised = DoubleRecharge::shared().IsDoubleRechargeOpen() ? offered : usual,
                           .day = player.day(),
                           .isLate = bank.isTurnOver || !bank.isAlone});
    if (end > 1) settle(bank, bank.orders.size() - 1);
    if (end > 2) return;
    bank.orders.back().isLate = true;
    GamePurchaseManager::shared().payCallback(R"({"status":201})");
}

void report(Fortune& player, std::size_t chosen) {
    Bank& bank = player.bank;
    Bank::Order& order = bank.orders[chosen];
    settle(bank, chosen);
    const Json result{{"status", order.isLate ? 101 : 100},
                      {"count", order.total},
                      {"productId", order.product},
                      {"orderId", order.number}};
    const int before = profile().DiamondNum(), shown = order.total - profile().diamondsThere();
    GamePurchaseManager::shared().payCallback(textOf(result));
    const int came = profile().DiamondNum() - before;
    EXPECT_TRUE(has(order.product)) << order.product;
    const bool isAgain = std::exchange(order.isTold, true);
    const int due = bank.bring(chosen);
    const auto [usual, pack] = GamePurchaseManager::packOf(order.product);
    int least = due, most = due;
    if (order.isLate || !bank.isAlone) least = std::min(due, shown == usual ? usual : order.promised), most = pack;
    if (isAgain) most = order.number.empty() && order.mayRecur ? std::max(pack, shown) : 0;
    const auto looksLikeIt = [&order](const Bank::Order& other) {
        return &other != &order && order.number.empty() && other.number.empty() && other.product == order.product &&
               other.total == order.total;
    };
    if (std::ranges::any_of(bank.orders, looksLikeIt)) least = 0;  // that one may have been taken for it
    EXPECT_TRUE(least <= came && came <= most)
        << came << " diamonds for " << due << ", " << order.product << " no. " << order.number;
    bank.isAlone &= came == 0;
    if (isAgain && order.number.empty() && order.mayRecur && !order.isLate) bank.endTurn();  // taken for the new one
    player.note(0, bank.temper == Bank::trustful ? came - due : came);
}

/// The usual way: the shop reports the order while the player waits. What it brings is up to the server.
void buy(Fortune& player) {
    Bank& bank = player.bank;
    bank.isReliable = true;
    AccountSync::syncUserData();
    takeTime(player);
    tapPrice(player);
    const std::string product = bank.isAlone && !bank.isTurnOver ? std::exchange(bank.wanted, "") : "";
    if (!product.empty()) {
        const int diamonds = GamePurchaseManager::packOf(product).usual > 0 ? bank.random(1, 600) : 0;
        bank.orders.push_back(
            {.product = product, .number = std::to_string(++player.number), .diamonds = diamonds, .day = player.day()});
        report(player, bank.orders.size() - 1);
    }
    bank.isReliable = false;
}

/// It reports one of the last orders, in any order, and perhaps again.
void hear(Fortune& player) {
    Bank& bank = player.bank;
    constexpr std::size_t remembered = 4;
    std::vector<std::size_t> choice;
    for (std::size_t i = 0; i < bank.orders.size(); ++i)
        if (!bank.orders[i].isTold || i + remembered > bank.orders.size()) choice.push_back(i);
    if (choice.empty()) return;
    report(player, bank.any(choice));
}

/// An offer lasts for whole days. An order is reported on the next day at the latest.
void sleep(Fortune& player) {
    for (std::size_t i = 0; i < player.bank.orders.size(); ++i) {
        const Bank::Order& order = player.bank.orders[i];
        if (!order.isTold && order.day < player.day()) report(player, i);
    }
    player.game->clock().step(5);  // nobody leaves the phone's shop open overnight
    player.game->part<Touches>().pressed();
    player.bank.endTurn();
    player.bank.wanted.clear();
    player.nextDay();
    player.bank.isOfferOn = player.bank.random(0, 1) == 0;
    // On a new day, the game syncs until it is answered.
    player.bank.isReliable = true;
    AccountSync::syncUserData();
    takeTime(player);
    player.bank.isReliable = false;
}

const Fortune::Step buys{"buys diamonds", 4, buy};
const Fortune::Step taps{"taps a price", 12, tapPrice};
const Fortune::Step pays{"pays", 20, pay};
const Fortune::Step hears{"hears of an order", 20, hear};
const Fortune::Step sleeps{"sleeps", 1, sleep};

}  // namespace
