#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Signal.h"
#include "game/data/MoneyTalk.h"
#include "game/data/PropVarDataManger.h"
#include "game/net/Ask.h"

/// The one door through which the player gains what the server gives. A feature claims with `claim`, a sister of `ask`:
///
///     struct Draw { int userId, day; WIRE(userId, day) };
///     struct Drawn { std::string changeValue; std::optional<std::string> finalValue; WIRE(changeValue, finalValue) };
///     static void take(const Drawn& gift) { Rewards::Instance()->grant(gift.changeValue, gift.finalValue); }
///
///     const Busy asked(*button_);                                    // it waits, however fast the thumb
///     const auto gift = co_await claim<Drawn>(NetConfig::HttpTaskType_Draw, Draw{user, day}, take);
///     if (!gift) co_return;                                          // refused or lost: say so
///     show(gift->changeValue);                                       // everything is there already
///
/// `take` runs in the frame in which the answer comes, although the panel may have gone, and does all that lasts: the
/// panel only shows it. When the answer is lost or cannot be read, the server may have paid all the same, so a profile
/// sync follows by itself. A claim that is under way is not sent again: whoever asks the same hears the same answer.
///
/// Most answers carry two lists of props, "401:100,402:5": what came on top, and the totals after it. Others name money
/// alone, either as a total (`profile().takeCoins`) or as the amount that the server has paid
/// (`profile().receiveCoins`); both say how much came. `addCoin` is for what is earned here, without the server.
class Rewards : public Singleton<Rewards> {
public:
    /// What `grant` does, in this order.
    enum Step : unsigned {
        addChanges = 1,  ///< adds what came to the inventory
        markHeroes = 2,  ///< unlocks heroes and marks what is new: heroes, and those whose pieces came
        takeTotals = 4,  ///< the inventory holds the totals
        fillPurse = 8,   ///< coins and diamonds do, too
        countScore = 16  ///< tells the festivals of their points
    };
    static constexpr unsigned allSteps = addChanges | markHeroes | takeTotals | fillPurse | countScore;

    /// Applies the lists of an answer, and gives back the totals. An absent list changes nothing. A total of 0 stays
    /// away from the purse, unless this money was the price: name its prop in `price`.
    std::vector<PropVarDataItem> grant(std::string_view changes, const std::optional<std::string>& totals,
                                       unsigned steps = allSteps, int price = 0);

    /// A festival's points, by its number in `ActivityConstant`.
    Signal<int, int> scored;

    /// Takes an answer, and says whether the server's word was understood. The first one that hears it also applies it.
    using Hearer = std::function<bool(const NetData& reply, bool isFirst)>;
    /// See `claim`.
    void send(HttpTask task, std::string request, bool isPurchase, Hearer hearer);

private:
    void tell(const std::string& claim, const NetData& reply, bool wasSent);

    std::map<std::string, std::vector<Hearer>> underWay_;
};

/// Whether the player pays with something that the server has to know of.
enum class ClaimKind { gift, purchase };

/// Asks the server for something that the player gains by it: see above. For a purchase, the server first hears of what
/// was earned on the device, or it would refuse coins that the purse shows.
template <class Data = Nothing, class Request, class Take = std::nullptr_t>
Later<Answer<Data>> claim(HttpTask task, Request&& request, Take take = {}, ClaimKind kind = ClaimKind::gift) {
    static_assert(record::Record<std::remove_cvref_t<Request>>, "a request is a struct with WIRE(...)");
    static_assert(std::is_lvalue_reference_v<Request> || std::is_trivially_destructible_v<Request>,
                  "give the request a name, or std::string_view for its texts: see Ask.h");
    static_assert(std::is_trivially_destructible_v<Take>, "a function, or a lambda that holds plain values");
    Later<Answer<Data>> answer;
    const auto hear = [tell = answer.teller(), take](const NetData& reply, bool isFirst) {
        Answer<Data> read(reply);
        const bool isUnderstood = read.isAnswered();
        if constexpr (!std::is_null_pointer_v<Take>)
            if (read && isFirst) take(*read);
        if (!read && isFirst) read.tellRefusal();
        tell(std::move(read));
        return isUnderstood;
    };
    Rewards::Instance()->send(task, record::encode(request), kind == ClaimKind::purchase, hear);
    return answer;
}
