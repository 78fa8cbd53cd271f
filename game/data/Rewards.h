#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Signal.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/net/Ask.h"

/// What kind of gain a request asks for.
struct ClaimKind {
    /// Can be taken once: asking again while the request is pending shares its answer.
    static const ClaimKind gift;
    /// From a match or a watched video: each one counts, even if two requests are identical.
    static const ClaimKind earned;
    /// Like a gift, but paid for: the server is first told of every coin earned here. If its answer is lost, it may
    /// have taken the price.
    static ClaimKind purchase(int price) { return {.price = price}; }

    bool isOnce = true;
    std::optional<int> price;
};
inline constexpr ClaimKind ClaimKind::gift{}, ClaimKind::earned{.isOnce = false};

/// Everything that the player gains from the server goes through this class. A feature calls `claim`, which works like
/// `ask`:
///
///     struct Draw { int userId, day; WIRE(userId, day) };
///     struct Drawn { std::string changeValue; std::optional<std::string> finalValue; WIRE(changeValue, finalValue) };
///     static void take(const Drawn& gift) { Rewards::Instance()->grant(gift.changeValue, gift.finalValue); }
///
///     const Busy asked(*button_);                                    // disabled until the answer comes
///     const auto gift = co_await claim<Drawn>(NetConfig::HttpTaskType_Draw, Draw{user, day}, take);
///     if (!gift) co_return;                                          // refused or lost: tell the player
///     show(gift->changeValue);                                       // the player already has it
///
/// `take` runs in the frame in which the answer arrives, even if the panel has been closed, and makes all lasting
/// changes; the panel only displays them. If the answer is lost, unreadable or empty, the server may have paid all the
/// same, so a profile sync follows automatically.
///
/// Most answers carry two lists of props, "401:100,402:5": what was added, and the new totals. Others only mention
/// money, either as a total (`profile().takeCoins`) or as the amount that the server has paid
/// (`profile().receiveCoins`); both return how much was added. `addCoin` is for money earned on the device, without the
/// server.
class Rewards : public Singleton<Rewards> {
public:
    /// What `grant` does besides updating the inventory and the balance.
    enum Step : unsigned {
        addChanges = 1,  ///< add the changes first, because the totals may not include them
        markHeroes = 2,  ///< unlock heroes, and mark as new those heroes and the ones whose pieces arrived
        countScore = 4   ///< report new points to the festivals
    };
    static constexpr unsigned allSteps = addChanges | markHeroes | countScore;

    /// Applies the lists of an answer and returns the totals. A missing list changes nothing. A total of 0 does not
    /// change the balance, unless that money was the price: then pass its prop as `paidIn`.
    std::vector<PropVarDataItem> grant(std::string_view changes, const std::optional<std::string>& totals,
                                       unsigned steps = allSteps, int paidIn = 0);

    /// The number of a festival (see `ActivityConstant`) and its new points.
    Signal<int, int> scored;

    /// A request of this type goes out in the next frame, so from now on the server may have received it.
    Signal<int> asking;

    /// Processes an answer and returns whether it was understood. The first of several hearers also applies it.
    using Hearer = std::function<bool(const NetData& reply, bool isFirst)>;
    /// True for an answer without data: the server has done what was asked, but does not say what that has brought.
    static bool saysNothing(std::string_view answer);
    /// See `claim`.
    void send(HttpTask task, const std::string& request, ClaimKind kind, Hearer hearer);

private:
    struct Claim;

    std::map<std::string, std::weak_ptr<Claim>> underWay_;
};

/// Asks the server for something that the player gains: see `Rewards`.
template <class Data = Nothing, class Request, class Take = TakesNothing>
Later<Answer<Data>> claim(HttpTask task, const Request& request, Take take = {}, ClaimKind kind = ClaimKind::gift) {
    static_assert(record::Record<Request>, "a request is a struct with WIRE(...)");
    Later<Answer<Data>> answer;
    const auto hear = [tell = answer.teller(), take](const NetData& reply, bool isFirst) {
        Answer<Data> read(reply);
        const bool isUnderstood = read.isAnswered() && !(read && Rewards::saysNothing(read.text));
        if (read && isFirst) take(*read);
        if (!read && isFirst) read.tellRefusal();
        tell(std::move(read));
        return isUnderstood;
    };
    Rewards::Instance()->send(task, record::encode(request), kind, hear);
    return answer;
}
