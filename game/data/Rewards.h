#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Signal.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/net/Ask.h"

/// What is asked for.
enum class ClaimKind {
    gift,      ///< there to be taken: whoever asks again while it is under way hears the same answer
    purchase,  ///< the same, and the player pays: the server first hears of each coin that was earned here
    earned     ///< by a match, by a watched video: each is worth its own, even if both read the same
};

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
/// sync follows by itself.
///
/// Most answers carry two lists of props, "401:100,402:5": what came on top, and the totals after it. Others name money
/// alone, either as a total (`profile().takeCoins`) or as the amount that the server has paid
/// (`profile().receiveCoins`); both say how much came. `addCoin` is for what is earned here, without the server.
class Rewards : public Singleton<Rewards> {
public:
    /// What `grant` does besides taking the totals into the inventory and the purse.
    enum Step : unsigned {
        addChanges = 1,  ///< first, what came is added: the totals may lack it
        markHeroes = 2,  ///< unlocks heroes and marks what is new: heroes, and those whose pieces came
        countScore = 4   ///< tells the festivals of their points
    };
    static constexpr unsigned allSteps = addChanges | markHeroes | countScore;

    /// Applies the lists of an answer, and gives back the totals. An absent list changes nothing. A total of 0 stays
    /// away from the purse, unless this money was the price: name its prop in `price`.
    std::vector<PropVarDataItem> grant(std::string_view changes, const std::optional<std::string>& totals,
                                       unsigned steps = allSteps, int price = 0);

    /// The phone's shop has sold diamonds, and names the balance after it. It asks the server by itself, so a request
    /// of the game that was under way may know more or less than that: the next one is a profile sync. `bought` is what
    /// the purchase itself brings, or 0 where that may have come already.
    static void takeFromShop(int total, int bought);
    /// Such sales are written down until their turn in the line of talks. At the start those are taken that a killed
    /// game had left there.
    static void takeSales();

    /// A festival's points, by its number in `ActivityConstant`.
    Signal<int, int> scored;

    /// A request of that type goes out in the next frame: from then on the server may know of it.
    Signal<int> asking;

    /// Takes an answer, and says whether the server's word was understood. The first one that hears it also applies it.
    using Hearer = std::function<bool(const NetData& reply, bool isFirst)>;
    /// See `claim`.
    void send(HttpTask task, const std::string& request, ClaimKind kind, Hearer hearer);

private:
    struct Claim;

    std::map<std::string, std::weak_ptr<Claim>> underWay_;
};

/// Asks the server for something that the player gains by it: see above.
template <class Data = Nothing, class Request, class Take = TakesNothing>
Later<Answer<Data>> claim(HttpTask task, Request&& request, Take take = {}, ClaimKind kind = ClaimKind::gift) {
    static_assert(record::Record<std::remove_cvref_t<Request>>, "a request is a struct with WIRE(...)");
    static_assert(std::is_lvalue_reference_v<Request> || std::is_trivially_destructible_v<Request>,
                  "give the request a name, or std::string_view for its texts: see Ask.h");
    static_assert(std::is_trivially_destructible_v<Take>, "a function, or a lambda that holds plain values");
    Later<Answer<Data>> answer;
    const auto hear = [tell = answer.teller(), take](const NetData& reply, bool isFirst) {
        Answer<Data> read(reply);
        const bool isUnderstood = read.isAnswered();
        if (read && isFirst) take(*read);
        if (!read && isFirst) read.tellRefusal();
        tell(std::move(read));
        return isUnderstood;
    };
    Rewards::Instance()->send(task, record::encode(request), kind, hear);
    return answer;
}
