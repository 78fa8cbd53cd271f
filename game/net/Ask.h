#pragma once
#include "engine/object/Later.h"
#include "game/core/Player.h"
#include "game/core/text/Record.h"
#include "game/net/HttpTask.h"

/// Sends a request to the server and waits for the answer in one line:
///
///     struct DrawGift { int userId, day; WIRE(userId, day) };      // what is sent, by its names on the wire
///     struct Gift { int coin = 0; WIRE(coin) };                    // the member "data" of the reply
///
///     const auto gift = co_await ask<Gift>(NetConfig::HttpTaskType_Gift, DrawGift{.userId = user, .day = 3});
///     if (!gift) co_return;  // refused, unreadable or never answered: `gift.code` tells
///     shownCoins += gift->coin;
///
/// The routine resumes when the reply is delivered, after any earlier replies. It ends with its component, so a panel
/// that has been closed never sees the answer. Anything that the player gains or loses must not depend on that: handle
/// it in a function that is always called with the data, before the routine resumes:
///
///     co_await ask<Gift>(NetConfig::HttpTaskType_Gift, request, &Inventory::takeGift);
///
/// A reply should contain the player's new total instead of the difference. Then nothing is paid twice, even if the
/// reply was lost and is requested again.
///
/// To add a type of request, give it a number in NetConfig.h and an answer for tests in a module of tests/server.

/// Most requests only name the player: `ask<Card>(type, OfPlayer())`.
struct OfPlayer {
    int userId = Player::shared().id;
    WIRE(userId)
};

/// The data of a reply that has only a code: `const auto done = co_await ask(type, request);`
struct Nothing {};

/// The outcome of a request.
struct ReplyHead {
    static constexpr int lost = std::numeric_limits<int>::min();  ///< no complete reply arrived
    static constexpr int unreadable = lost + 1;                   ///< it is not a valid reply, or lacks required data

    int code = lost;          ///< 0: success. Otherwise one of the above, or a reason that depends on the request.
    std::string message;      ///< the reason for a failure, for developers
    std::string text;         ///< the whole reply
    std::int64_t status = 0;  ///< the HTTP status

    /// The server answered, even if it refused.
    bool isAnswered() const { return code > unreadable; }
    /// Logs for developers what came instead of the expected reply.
    void tellRefusal() const;

protected:
    /// Parses the text and returns the reply's data; null if there is none.
    std::shared_ptr<const Json> readText();
};

/// The answer to a request. It converts to true if the server has done what was asked and sent all required data.
template <class Data>
struct Answer : ReplyHead {
    std::optional<Data> data;  ///< a refusal may have data too

    explicit Answer(const NetData& reply) {
        status = reply._errorCode;
        if (reply._isSuccess) take(reply._data);
    }
    /// Parses a saved reply.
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
    /// Lists the members whose type differs from the one in `Data`.
    static std::string misfits(const Json& content) {
        std::string names;
        if constexpr (record::Record<Data>) {
            Data rest;
            for (const auto name : record::readWhatFits(content, rest).unfit) names.append(", see ").append(name);
        }
        return names;
    }
};

/// The default for `take`: only the waiting routine uses the answer.
struct TakesNothing {
    void operator()(const auto&) const {}
};

/// Creates the handler for the reply to any request; see above for `take`.
template <class Data, class Take>
std::function<void(const NetData&)> hearer(Later<Answer<Data>>& answer, Take take) {
    return [tell = answer.teller(), take](const NetData& reply) {
        Answer<Data> read(reply);
        if (read) take(*read);
        if (!read) read.tellRefusal();
        tell(std::move(read));
    };
}

// What `ask` and `askUrl` leave to the `NetManager`
void sendRequest(const HttpTask& task, std::string_view request, std::function<void(const NetData&)> hear);
void sendUrl(const std::string& url, std::function<void(const NetData&)> hear, std::optional<ReportHttpTaskType> kind);

template <class Data = Nothing, class Request, class Take = TakesNothing>
Later<Answer<Data>> ask(HttpTask task, const Request& request, Take take = {}) {
    static_assert(record::Record<Request>, "a request is a struct with WIRE(...)");
    Later<Answer<Data>> answer;
    sendRequest(task, record::encode(request), hearer(answer, take));
    return answer;
}

/// Limits how long a routine waits; after that, the request counts as lost. A late reply is still passed to `take`.
///     auto gift = ask<Gift>(type, request, &Inventory::take);
///     waitAtMost(5, *this, gift);
///     if (co_await gift) …
template <class Data>
void waitAtMost(float seconds, Component& clock, Later<Answer<Data>>& answer) {
    clock.after(seconds, [tell = answer.teller()] { tell(Answer<Data>(NetData())); });
}

/// The same for a URL that the caller has built and encoded. Its time is measured only if a kind is given.
template <class Data = Nothing, class Take = TakesNothing>
Later<Answer<Data>> askUrl(const std::string& url, std::optional<ReportHttpTaskType> kind = {}, Take take = {}) {
    Later<Answer<Data>> answer;
    sendUrl(url, hearer(answer, take), kind);
    return answer;
}
