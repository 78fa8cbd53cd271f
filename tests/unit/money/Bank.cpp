/*
 * Plays the server in tests of money, over a line that delays, loses, garbles or doubles messages.
 * A request becomes a letter in send(); once it is due, frame() passes it to answer(), which turns
 * it into the reply and queues it again, and a later frame passes it to deliver(). Along the way
 * the bank books what was paid and what the device has heard of.
 */
#include "tests/unit/money/Bank.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/object/World.h"

constexpr int longestWay = 20;  // frames

// Created at the first call, so answers can be registered from other source files while the
// program starts, in whatever order.
std::map<int, Bank::Answer>& Bank::Answers::all() {
    static std::map<int, Answer> answers;
    return answers;
}

class Bank::Net final : public NetManager {
public:
    std::string call(HttpTask task, std::string_view request, EventHandler handler) override {
        bank->send(task.type, request, std::move(handler));
        // The caller gets nothing here; the reply comes through the handler, some frames later.
        return {};
    }
    Bank* bank = nullptr;
};

void Bank::serve(Game& game) { game.world().add<Net>("network").bank = this; }

/// About a third of all requests go wrong, but no question about the balances, which is a video that pays nothing: a
/// device that asks twice in vain may lose what it has not heard of.
void Bank::send(int type, std::string_view request, NetRequests::EventHandler handler) {
    const bool isQuestion = type == NetConfig::HttpTaskType_OperateDiamond && Json::parse(request)["num"] == 0;
    // Draws above whole are cut to whole below, which makes it by far the likeliest fate.
    const int drawn = isReliable || isQuestion ? whole : random(unreached, 3 * whole);
    letters_.push_back({.due = now_ + random(1, longestWay),
                        .type = type,
                        .text = std::string(request),
                        .handler = std::move(handler),
                        .fate = static_cast<Fate>(std::min<int>(drawn, whole))});
}

void Bank::frame() {
    ++now_;
    // Letters that are due leave the queue before they are handled, since answer() and the
    // handlers may add new ones to it.
    std::vector<Letter> due;
    std::erase_if(letters_, [&](Letter& letter) {
        if (letter.due > now_) return false;
        due.push_back(std::move(letter));
        return true;
    });
    for (Letter& letter : due) letter.isAnswer ? deliver(letter) : answer(letter);
}

void Bank::answer(Letter& letter) {
    // A request that never arrived changes no account, but it still travels back, so that the
    // device hears of the failure after a delay.
    if (letter.fate != unreached) {
        std::array<std::int64_t, 2> before;
        for (std::size_t i = 0; i < both_.size(); ++i) {
            before[i] = both_[i]->paid_;
            both_[i]->isTotalTold_ = false;
        }
        const auto found = Answers::all().find(letter.type);
        const auto data =
            found == Answers::all().end() ? Json::object() : found->second(*this, Json::parse(letter.text));
        for (std::size_t i = 0; i < both_.size(); ++i)
            letter.news[i] = {both_[i]->isTotalTold_, both_[i]->paid_ - (both_[i]->isTotalTold_ ? 0 : before[i])};
        if (diamonds.isTotalTold_) letter.orders = diamonds.orders_;
        Json reply{{"code", data ? 0 : -1}, {"key", letter.type}, {"message", ""}};
        if (data) reply["data"] = *data;
        if (data && data->is_object() && letter.type != NetConfig::HttpTaskType_BattleResult)
            reply["data"]["userId"] = 4242;  // answers may hold more than the game knows
        letter.text = textOf(reply);
    }
    letter.isAnswer = true;
    letter.writtenAt = now_;
    letter.due = now_ + random(1, longestWay);
    letters_.push_back(std::move(letter));
}

void Bank::deliver(const Letter& letter) {
    if (!letter.handler) return;
    NetData reply;
    reply._isSuccess = letter.fate > lost;
    // Counts as a success, but its data is a list where an object would be expected.
    if (letter.fate == garbled) reply._data = R"({"data":[]})";
    if (letter.fate > garbled) {
        reply._data = letter.text;
        for (std::size_t i = 0; i < both_.size(); ++i) {
            Money& money = *both_[i];
            const auto& [isTotal, paid] = letter.news[i];
            if (!isTotal) money.told_ += paid;
            // Answers can overtake each other. If the total written in frame 14 arrived first, the
            // one from frame 10 must not replace it.
            if (!isTotal || letter.writtenAt < money.toldAt_) continue;  // a later total has already arrived
            money.told_ = paid;
            money.toldAt_ = letter.writtenAt;
        }
    }
    if (letter.fate > garbled)
        for (const std::size_t order : letter.orders) {
            // If the shop reported a late order while this answer was on its way, the device gets it twice.
            EXPECT_TRUE(orders[order].isLate);
            // Several totals may hold the same order, but it is counted as bought only once.
            if (std::exchange(orders[order].isCounted, true)) continue;
            orders[order].isHere = true;
            diamonds.bought_ += orders[order].diamonds;
        }
    letter.handler(reply);
    // The handler runs twice while the books above changed once, so a game that counts the reply
    // twice no longer agrees with them.
    if (letter.fate == doubled) letter.handler(reply);
}

std::string Bank::totals() { return fmt::format("401:{},402:{}", coins.total(), diamonds.total()); }

void Bank::settle(std::size_t number) {
    Order& order = orders[number];
    // An order that is reported again changes nothing.
    if (std::exchange(order.isSettled, true)) return;
    diamonds.held += order.diamonds;
    order.total = diamonds.held;
    if (temper == stubborn) diamonds.paid_ += order.diamonds;
    if (temper == trustful && order.diamonds > 0) diamonds.orders_.insert(number);  // no total holds heroes or cards
}

int Bank::bring(std::size_t order) {
    // The first call returns the order's diamonds, later ones 0, as does one for an order that an
    // answer has already brought.
    const int missing = std::exchange(orders[order].isHere, true) ? 0 : orders[order].diamonds;
    if (temper == trustful) diamonds.bought_ += missing;
    return missing;
}

void Bank::hangUp() {
    // The queue is emptied first because answer() adds to it. Requests on their way still reach
    // the bank and are booked, but their replies are dropped below and nobody hears of them.
    for (Letter& letter : std::exchange(letters_, {})) {
        letter.handler = nullptr;
        if (!letter.isAnswer) answer(letter);
    }
    letters_.clear();
}
