#pragma once
#include <gtest/gtest.h>

#include <array>
#include <map>
#include <random>
#include <set>

#include "game/core/text/JsonObject.h"
#include "game/net/NetManager.h"

/// The part of the game server that handles money, in memory, behind a network that delays, loses, garbles and
/// duplicates messages. It outlives the game.
///
/// The answer to a type of request is defined beside the steps that send it, and becomes the member "data" of the
/// reply. If it is empty, the bank refuses. `pay` gives or takes an amount, and `total` puts the new total into the
/// answer:
///
///     const Bank::Answers box{214, [](Bank& bank, const Json& request) -> std::optional<Json> {
///         if (bank.coins.held < price) return {};
///         bank.coins.pay(-price);
///         return Json{{"finalValue", "401:" + std::to_string(bank.coins.total())}};
///     }};
class Bank {
public:
    using Answer = std::optional<Json> (*)(Bank& bank, const Json& request);
    struct Answers {
        Answers(int type, Answer answer) { all()[type] = answer; }
        static std::map<int, Answer>& all();
    };

    /// One currency of the player.
    class Money {
    public:
        int held = 0;

        /// A negative amount is a price that the player pays.
        void pay(int amount) { held += amount, paid_ += amount; }
        /// The total, for use in the answer that is being written.
        int total() {
            isTotalTold_ = true;
            return held;
        }
        /// The device reports its purse. See `Bank::temper`.
        void take(int purse, bool isReplaced) {
            if (isReplaced) {
                EXPECT_GE(told_, paid_) << "what the device has not heard of is lost";
                orders_.clear();
                held = purse;
            }
            paid_ = told_ + held - purse;
        }
        /// What the server has paid in all, as far as the device has been told.
        std::int64_t told() const { return told_ + bought_; }

    private:
        friend Bank;
        std::int64_t paid_ = 0, told_ = 0, bought_ = 0;
        std::set<std::size_t> orders_;  // sold since the last profile
        int toldAt_ = 0;                // when the latest total that has arrived was written
        bool isTotalTold_ = false;
    };
    enum Temper {
        trustful,  ///< The purse replaces the balance. An order that it lacks counts as spent, since the phone's shop
                   ///< reports its orders to the device itself; a price that it lacks is given back.
        stubborn   ///< The balance stays as it is, and what was earned and spent on the device is gone.
    };
    const Temper temper;
    Money coins, diamonds;
    /// Both totals as a list of props, for the answer that is being written.
    std::string totals();
    int matchCoins = 0, matchCoinLimit = 500;  ///< paid today, and the most that a day allows
    std::map<int, int> paidMatches;            ///< how often each match was paid, by its room
    std::map<int, int> askedGifts;             ///< how often each gift was asked for

    /// Something that the phone's shop has sold.
    struct Order {
        std::string product, number;     ///< the number may be missing
        int diamonds = 0, promised = 0;  ///< what the server gives, and what the player expects
        bool isSettled = false;          ///< the shop has asked the server for it
        int total = 0;                   ///< the server's balance after that
        int day = 0;
        bool isLate = false;     ///< it will be reported after something went wrong
        bool mayRecur = false;   ///< without a number, it looks like one that the player has begun since
        bool isTold = false;     ///< the shop has reported it
        bool isHere = false;     ///< the device has the diamonds, perhaps from another answer
        bool isCounted = false;  ///< a total that has come includes them
    };
    std::vector<Order> orders;
    std::string wanted;       ///< the product for which the phone's shop is open
    bool isAlone = false;     ///< since it opened, nothing else has changed the balance or may have done so
    bool isTurnOver = false;  ///< the game no longer waits for its report
    bool isOfferOn = false;   ///< orders bring more diamonds
    std::set<int> heroes;     ///< sold by the phone's shop
    int cards = 0;            ///< so were these; one bit for each
    /// The game no longer waits for a report of the phone's shop: those that are still to come are late.
    void endTurn() {
        isTurnOver = true;
        for (Order& order : orders) order.isLate |= !order.isTold;
    }
    /// The phone's shop asks the server for the goods.
    void settle(std::size_t order);
    /// The device has got the diamonds of this order, if it lacked them. Returns how many.
    int bring(std::size_t order);

    std::optional<Json> excuse;  ///< the answer when a device asks for its balances, if it does not get them

    std::set<std::string> taken;  ///< names of the gifts that can be taken only once

    Bank(unsigned seed, Temper how) : temper(how), chance_(seed) {}
    /// Replaces the game's network. To be called before the game uses that.
    void serve(Game& game);
    /// Moves the messages under way on by one frame.
    void frame();
    /// The game ends. What it has sent still arrives before the next start, but the answers are lost.
    void hangUp();
    bool isQuiet() const { return letters_.empty(); }

    int random(int from, int to) { return std::uniform_int_distribution(from, to)(chance_); }
    /// Some element of a list.
    auto& any(const auto& list) { return list[static_cast<std::size_t>(random(0, static_cast<int>(list.size()) - 1))]; }
    bool isReliable = false;  ///< nothing goes wrong any more

private:
    class Net;
    enum Fate { unreached, lost, garbled, doubled, whole };
    struct Letter {
        int due = 0;
        int type = 0;
        std::string text;  // the request, then the reply
        NetRequests::EventHandler handler;
        Fate fate = whole;
        bool isAnswer = false;
        struct News {
            bool isTotal;
            std::int64_t paid;  // in all if `isTotal`, otherwise by this answer alone
        };
        int writtenAt = 0;
        std::array<News, 2> news;
        std::set<std::size_t> orders;  // included in the total of diamonds
    };
    void send(int type, std::string_view request, NetRequests::EventHandler handler);
    void answer(Letter& letter);
    void deliver(const Letter& letter);

    std::array<Money*, 2> both_{&coins, &diamonds};
    std::mt19937 chance_;
    std::vector<Letter> letters_;
    int now_ = 0;
};
