/*
 * Runs the game for one random player, restarts it at will, and compares its purse with a ledger
 * after each step and each frame. The ledger adds what the device has earned and spent by itself
 * to what the bank has told it, so it needs to know nothing about the features. `frame` remembers
 * the state at its end, and `kill` returns the ledger to that state. `live` draws the steps by
 * weight, and `settle` then lets everything under way come to rest.
 */
#include "tests/unit/money/Fortune.h"

#include "engine/base/Files.h"
#include "engine/store/Store.h"
#include "game/core/NativeDataManager.h"
#include "game/core/mode/ModeManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/OwedMatches.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/copyStore.h"

// Steps register from constructors of static objects in several source files, whose order is not
// fixed, so the list is created at its first use.
std::vector<const Fortune::Step*>& Fortune::Step::all() {
    static std::vector<const Step*> steps;
    return steps;
}

Fortune::Fortune(unsigned seed, Bank::Temper temper) : bank(seed, temper), folder_(std::make_unique<Folder>()) {
    start();
}
// Hangs up while the game still exists; of the members, the game goes before the bank.
Fortune::~Fortune() { bank.hangUp(); }

void Fortune::start() {
    game = std::make_unique<Game>(std::make_unique<SetClock>(2026, 3, day_), bank.random(1, 1'000'000));
    ScriptedPhone::in(*game);
    game->provide(std::make_unique<Files>(folder_->path())).replace("settings.txt", "server = http://bank");
    Store& store = game->provide(std::make_unique<Store>(*folder_ / "store.db"));
    // The store reaches the disk at the end of each frame, so a copy of the folder holds nothing
    // newer than the last frame.
    game->during(Phase::end, [&store] { store.save(); });
    bank.serve(*game);
    game->world().add<ModeManager>("mode");
    game->step();
    LanguageManager::Instance()->OnStart();
    NativeDataManager::Instance()->saveNewUser(false);
    NativeDataManager::Instance()->SetGiftBoxCountsDay(5);
    profile().OnStart();
    OwedMatches::Instance()->onStart();
    DayLimit::Instance()->onStart();
}

// Goes on in a new folder, where whatever is not copied is lost. `ofFrame` keeps the store and its
// copy from the last start, `ofRun` only that copy, `ofEverything` neither.
void Fortune::kill(Loss loss) {
    auto left = std::make_unique<Folder>();
    constexpr const char* last = "store.db.last";  // made by each start
    if (loss == ofFrame) copyStore(*folder_, *left);
    if (loss != ofEverything && std::filesystem::exists(*folder_ / last))
        std::filesystem::copy_file(*folder_ / last, *left / last);
    // Messages already sent still reach the server here, so `told` may be read for the ledger only
    // afterwards.
    bank.hangUp();
    game.reset();
    folder_ = std::move(left);
    // An order made since the last frame gets a blank entry, and so counts as neither told, here
    // nor counted.
    ordersBefore_.resize(bank.orders.size());  // nobody has heard of those of this frame
    for (std::size_t i = 0; i < ordersBefore_.size(); ++i) {
        bank.orders[i].isTold = ordersBefore_[i].isTold;
        bank.orders[i].isHere = ordersBefore_[i].isHere;
        bank.orders[i].isCounted = ordersBefore_[i].isCounted;
    }
    for (Bank::Order& order : bank.orders) order.isLate |= !order.isTold;
    bank.wanted.clear();
    // Chosen so that `expected` gives the last frame's purse again: if that was 130 coins and the
    // bank has told of 50, the device's own share becomes 80.
    own_ = {lastFrame_.coins - bank.coins.told(), lastFrame_.diamonds - bank.diamonds.told()};
    owed.resize(owedBefore_);
    start();
}

void Fortune::nextDay() {
    static_cast<SetClock&>(game->clock()).set(2026, 3, ++day_);
    bank.matchCoins = 0;
}

// The bank moves first, so the game sees in this step what has just arrived. The snapshots come
// last, because they must match what the step has saved.
void Fortune::frame() {
    bank.frame();
    game->step();
    lastFrame_ = expected();
    owedBefore_ = owed.size();
    ordersBefore_ = bank.orders;
}

void Fortune::earn(int coins, int diamonds) {
    profile().addCoin(coins);
    profile().addDiamonds(diamonds);
    own_.coins += coins;
    own_.diamonds += diamonds;
}

// Spends both amounts or nothing, so the ledger never records a price that the purse could not
// pay.
void Fortune::spend(int coins, int diamonds) {
    if (profile().CoinNum() < coins || profile().DiamondNum() < diamonds) return;
    profile().costCoin(coins);
    profile().costDiamonds(diamonds);
    own_.coins -= coins;
    own_.diamonds -= diamonds;
}

/// A player who spends money that the server has just taken for something else has nothing left, not a debt.
Fortune::Purse Fortune::expected() {
    // With -50 of its own and 30 told, the share is raised to -30 and the purse expected is 0. The
    // raised value is kept, so later income counts from zero.
    own_.coins = std::max(own_.coins, -bank.coins.told());
    own_.diamonds = std::max(own_.diamonds, -bank.diamonds.told());
    return {own_.coins + bank.coins.told(), own_.diamonds + bank.diamonds.told()};
}

/// The server knows everything.
static bool isAgreed() { return MoneyTalk::Instance()->isAgreed() && profile().isMoneyTold(); }

// Purse and ledger must match at any time. The server's balance, heroes and cards are compared
// only once no message is under way and each order has arrived.
bool Fortune::agrees() {
    const Purse purse{profile().CoinNum(), profile().DiamondNum()};
    const Purse there{bank.coins.held, bank.diamonds.held};
    const bool isSettled = bank.isQuiet() && isAgreed() && std::ranges::all_of(bank.orders, &Bank::Order::isHere);
    const bool hasGoods =
        std::ranges::all_of(bank.heroes, [](int hero) { return profile().getIsUnlockSkinIdNeedLogic(hero); }) &&
        NativeDataManager::Instance()->getWeekCardPerpetual() == bank.cards;
    if (purse == expected() && (!isSettled || (purse == there && hasGoods))) return true;
    std::string before;
    // Shows the last 25 steps. The size is compared first because the subtraction would wrap
    // around for a shorter story.
    for (std::size_t i = story_.size() > 25 ? story_.size() - 25 : 0; i < story_.size(); ++i)
        before += story_[i] + ", ";
    ADD_FAILURE() << "has " << purse.coins << " coins and " << purse.diamonds << " diamonds; should have "
                  << expected().coins << " and " << expected().diamonds << "; the server says " << there.coins
                  << " and " << there.diamonds << (hasGoods ? "" : "; heroes or cards are missing") << "\nafter "
                  << story_.size() << " steps: " << before;
    return false;
}

// The name must belong to a registered step. It is noted before the step runs, so a step that
// fails is in the story too.
void Fortune::take(std::string_view step) {
    story_.emplace_back(step);
    (*std::ranges::find(Step::all(), step, &Step::name))->take(*this);
}

bool Fortune::live(int steps) {
    int weights = 0;
    for (const Step* step : Step::all()) weights += step->weight;
    while (steps-- > 0) {
        // With weights 12, 6 and 4, a draw of 15 leaves 3 after the first step and -3 after the
        // second, which is taken. No draw exceeds the sum, so one is always found.
        int drawn = bank.random(1, weights);
        const auto step =
            std::ranges::find_if(Step::all(), [&](const Step* one) { return (drawn -= one->weight) <= 0; });
        take((*step)->name);
        if (!agrees()) return false;
        // With 0 frames, the next step falls into the same frame as this one.
        for (int frames = bank.random(0, 12); frames > 0; --frames) {
            frame();
            if (!agrees()) return false;
        }
    }
    return true;
}

bool Fortune::settle() {
    constexpr int longest = 3000;  // frames
    constexpr double patience = 1800;
    bank.isReliable = true;
    take("is killed");
    game->clock().step(patience);  // after failures, the game asks only now and then
    for (int frames = 0; frames < longest; ++frames) {
        if (frames % 100 == 0) AccountSync::Instance()->syncUserData();
        if (!std::ranges::all_of(bank.orders, &Bank::Order::isTold)) take("hears of an order");
        frame();
        if (!agrees()) return false;
    }
    // Quiet only counts at the end: the loop runs through its 3000 frames even if everything was
    // settled early.
    return bank.isQuiet() && isAgreed();
}
