#pragma once
#include <array>
#include <map>
#include <random>
#include <set>

#include "game/core/text/JsonObject.h"
#include "game/net/NetManager.h"

/// The game server as far as money goes, in memory, behind a network that delays, loses, garbles and doubles what it
/// carries. It outlives the game.
///
/// What it answers to a type of request stands beside the steps that send it, as the member "data" of the reply.
/// Without any the bank refuses. A total is named by `total`, an amount that came or went by `pay`:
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

        /// Below 0: it was the price.
        void pay(int amount) { held += amount, paid_ += amount; }
        /// The answer that is being written tells the total.
        int total() {
            isTotalTold_ = true;
            return held;
        }
        /// The phone's shop has sold them, and tells the total to the device by itself.
        int sell(int amount) {
            pay(amount);
            told_ += amount;
            return held;
        }
        /// The device says what it has, and knows nothing of what it has not heard of. Who spent there what had been
        /// taken here has nothing, not less.
        void take(int purse) {
            const std::int64_t due = purse + paid_ - told_;
            held = static_cast<int>(std::max<std::int64_t>(due, 0));
            paid_ += held - due;
        }
        /// All that the server has paid, as far as answers have arrived.
        std::int64_t told() const { return told_; }

    private:
        friend Bank;
        std::int64_t paid_ = 0, told_ = 0;
        int toldAt_ = 0;  // when the last total was written that has arrived
        bool isTotalTold_ = false;
    };
    Money coins, diamonds;
    int matchCoins = 0, matchCoinLimit = 500;  ///< of this day
    std::map<int, int> paidMatches;            ///< how often each was paid, by its room
    std::map<int, int> askedGifts;             ///< how often each was asked for

    std::set<std::string> taken;               ///< of what there is once, by any name

    explicit Bank(unsigned seed) : chance_(seed) {}
    /// Takes the place of the network, before the game uses that.
    void serve(Game& game);
    /// Moves on what is under way.
    void frame();
    /// The game ends. What it had sent arrives before it starts again, and nobody hears an answer.
    void hangUp();
    bool isQuiet() const { return letters_.empty(); }

    int random(int from, int to) { return std::uniform_int_distribution(from, to)(chance_); }
    bool isReliable = false;  ///< from now on nothing has an accident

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
            std::int64_t paid;  // since ever, or by this answer alone
        };
        int writtenAt = 0;
        std::array<News, 2> news;
    };
    void send(int type, std::string_view request, NetRequests::EventHandler handler);
    void answer(Letter& letter);
    void deliver(const Letter& letter);

    std::array<Money*, 2> both_{&coins, &diamonds};
    std::mt19937 chance_;
    std::vector<Letter> letters_;
    int now_ = 0;
};
