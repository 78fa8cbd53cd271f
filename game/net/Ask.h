#pragma once
#include "engine/object/Later.h"
#include "game/core/Player.h"
#include "game/core/text/Record.h"
#include "game/net/NetManager.h"

/// One line asks the server and waits for its answer:
///
///     struct DrawGift { int userId, day; WIRE(userId, day) };      // what is sent, by its names on the wire
///     struct Gift { int coin = 0; WIRE(coin) };                    // the member "data" of the reply
///
///     const auto gift = co_await ask<Gift>(NetConfig::HttpTaskType_Gift, DrawGift{.userId = user, .day = 3});
///     if (!gift) co_return;  // refused, unreadable or never answered: `gift.code` tells
///     shownCoins += gift->coin;
///
/// The routine goes on when the reply is handed out, after the replies that came before it. It ends with its component,
/// so a panel that is closed hears nothing. Whatever the player gains or loses by an answer must not depend on that: it
/// belongs into a function that takes the data all the same, before the routine goes on:
///
///     co_await ask<Gift>(NetConfig::HttpTaskType_Gift, request, &Inventory::takeGift);
///
/// A reply that says what the player has now, instead of what came on top, pays nothing twice, even if it was lost and
/// is asked for again.
///
/// A new type of request has its number in NetConfig.h, and its answer for tests in a module of tests/server.
///
/// The compiler mishandles texts and lists that are made inside a `co_await`. So a request either has a name, or holds
/// plain numbers and `std::string_view`s only.

/// Most requests only name the player: `ask<Card>(type, OfPlayer())`.
struct OfPlayer {
    int userId = Player::shared().id;
    WIRE(userId)
};

/// Data of a reply that carries nothing but its code: `if (co_await ask(type, request)) ...`
struct Nothing {};

/// How a request ended.
struct ReplyHead {
    static constexpr int lost = std::numeric_limits<int>::min();  ///< no whole reply came
    static constexpr int unreadable = lost + 1;                   ///< it is no reply, or lacks the data that it needs

    int code = lost;          ///< 0: done. Or one of these, or the server's reason, which the feature that asks knows.
    std::string message;      ///< why not, for developers
    std::string text;         ///< the whole reply
    std::int64_t status = 0;  ///< of HTTP

    /// The server answered, if only with a refusal.
    bool isAnswered() const { return code > unreadable; }
    /// Tells developers what came in place of what was asked for.
    void tellRefusal() const;

protected:
    /// Reads the text. The answer is the reply's data; null when there is none.
    std::shared_ptr<const Json> readText();
};

/// What the server answered: true when it has done what was asked, and sent what belongs to that.
template <class Data>
struct Answer : ReplyHead {
    std::optional<Data> data;  ///< may come with a refusal too

    explicit Answer(const NetData& reply) {
        status = reply._errorCode;
        if (reply._isSuccess) take(reply._data);
    }
    /// Reads a reply that was kept.
    explicit Answer(std::string_view reply) { take(reply); }

    explicit operator bool() const { return code == 0; }
    const Data& operator*() const { return *data; }
    const Data* operator->() const { return &*data; }

private:
    void take(std::string_view reply) {
        text = reply;
        const auto content = readText();
        data.emplace();
        if constexpr (!std::is_same_v<Data, Nothing>)
            if (!record::read(*content, *data)) data.reset();
        if (data || code != 0) return;
        code = unreadable;
        message = "no usable data" + misfits(*content);
    }
    /// The members that are not as `Data` has them.
    static std::string misfits(const Json& content) {
        std::string names;
        if constexpr (record::Record<Data>) {
            Data rest;
            for (const auto name : record::readWhatFits(content, rest).unfit) names.append(", see ").append(name);
        }
        return names;
    }
};

/// What becomes of an answer that only its routine looks at.
struct TakesNothing {
    void operator()(const auto&) const {}
};

/// Hears the reply to a request of any kind: see above for what `take` is.
template <class Data, class Take>
NetRequests::EventHandler hearer(Later<Answer<Data>>& answer, Take take) {
    return [tell = answer.teller(), take](const NetData& reply) {
        Answer<Data> read(reply);
        if (read) take(*read);
        if (!read) read.tellRefusal();
        tell(std::move(read));
    };
}

template <class Data = Nothing, class Request, class Take = TakesNothing>
Later<Answer<Data>> ask(HttpTask task, Request&& request, Take take = {}) {
    static_assert(record::Record<std::remove_cvref_t<Request>>, "a request is a struct with WIRE(...)");
    static_assert(std::is_lvalue_reference_v<Request> || std::is_trivially_destructible_v<Request>,
                  "give the request a name, or std::string_view for its texts: see above");
    static_assert(std::is_trivially_destructible_v<Take>, "a function, or a lambda that holds plain values");
    Later<Answer<Data>> answer;
    NetManager::Instance()->call(task, record::encode(request), hearer(answer, take));
    return answer;
}

/// Nobody waits longer than that: then the request counts as lost. What its reply brings is taken all the same.
///     auto gift = ask<Gift>(type, request, &Inventory::take);
///     waitAtMost(5, *this, gift);
///     if (co_await gift) …
template <class Data>
void waitAtMost(float seconds, Component& clock, Later<Answer<Data>>& answer) {
    clock.after(seconds, [tell = answer.teller()] { tell(Answer<Data>(NetData())); });
}

/// The same for an address that the feature has formed itself, with its texts encoded; measured only under a kind.
template <class Data = Nothing, class Take = TakesNothing>
Later<Answer<Data>> askUrl(const std::string& url, std::optional<ReportHttpTaskType> kind = {}, Take take = {}) {
    Later<Answer<Data>> answer;
    NetManager::Instance()->postHttpTask(url, "", hearer(answer, take), kind);
    return answer;
}
