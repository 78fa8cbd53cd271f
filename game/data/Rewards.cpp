/*
 * Sends the requests that bring the player something, and applies the lists of props in their
 * answers. `send` either answers at once, joins an identical pending request, or waits for a turn
 * in the `MoneyTalk` queue and goes out one frame later. The answer then reaches every hearer of
 * the `Claim`; the first one is told to apply it, for example through `grant`. `grant` reports
 * festival points last, because it reads them back from the inventory that it has just updated. An
 * answer that any hearer fails to understand leads to a profile sync.
 */
#include "game/data/Rewards.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/core/text/JsonObject.h"
#include "game/data/ActivityConstant.h"
#include "game/data/MoneyTalk.h"
#include "game/data/Till.h"
#include "game/data/Unheard.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/data/sync/Patience.h"
#include "game/net/NetManager.h"

template class Singleton<Rewards>;

using enum Rewards::Step;

namespace {

PropVarDataManger& inventory() { return *PropVarDataManger::Instance(); }

/// A hero that the player already has is no news.
void markHeroesOf(const std::vector<PropVarDataItem>& changes) {
    for (const PropVarDataItem& change : changes) {
        const int type = change.GetPropDicItem().propType;
        const bool isHero = type == ActivityConstant::SKIN_ROLE_TYPE;
        const auto* piece = type == ActivityConstant::SKIN_PROP_SP_TYPE
                                ? SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItemOfPieceId(change.propId)
                                : nullptr;
        // A piece leads to the hero that it belongs to; 0 means that the prop concerns no hero.
        // Pieces only mark their hero as new, they do not unlock it.
        const int hero = isHero ? change.propId : piece ? piece->skinId : 0;
        if (hero == 0 || profile().getIsUnlockSkinIdNeedLogic(hero)) continue;
        if (isHero) profile().setUnlockSkinId(hero, true);
        HeroSkinManager::Instance()->SetHeroSkinNew(hero);
    }
}

const PropVarDataItem* find(const std::vector<PropVarDataItem>& props, int id) {
    const auto prop = std::ranges::find(props, id, &PropVarDataItem::propId);
    return prop == props.end() ? nullptr : &*prop;
}

/// Updates the player's balance from the total or, if there is none, from the change.
int fill(int prop, const std::vector<PropVarDataItem>& totals, const std::vector<PropVarDataItem>& changes,
         bool isPrice) {
    UserDataManager& purse = profile();
    const bool isCoins = prop == ActivityConstant::PROP_COIN_ID;
    const PropVarDataItem *total = find(totals, prop), *change = find(changes, prop);
    // A total of 0 counts only for the money that was the price: whoever spends their last 50
    // coins has `paidIn` set to coins, and the balance becomes 0.
    if (total && (total->propNum > 0 || isPrice))
        return isCoins ? purse.takeCoins(total->propNum) : purse.takeDiamonds(total->propNum);
    // A total outranks the change even when it is ignored: with a change of 30 and a total of 0
    // that is not the price, nothing is added.
    if (change && !total) return isCoins ? purse.receiveCoins(change->propNum) : purse.receiveDiamonds(change->propNum);
    purse.mirrorMoney();
    return 0;
}

/// Reports the new points of the festivals that an answer mentions.
void countPoints(const std::vector<PropVarDataItem>& named) {
    for (const PropVarDataItem& one : named) {
        if (one.GetPropDicItem().propType != ActivityConstant::ACTIVITY_SCORE_PROP_TYPE) continue;
        // The list may hold only the gain, so the points reported are those the inventory holds
        // now.
        const PropVarDataItem* held = inventory().GetPropVarDataItemOfPropId(one.propId);
        if (held) Rewards::Instance()->scored(one.propId - ActivityConstant::pointsOf(0), held->propNum);
    }
}

}  // namespace

std::vector<PropVarDataItem> Rewards::grant(std::string_view changeText, const std::optional<std::string>& totalText,
                                            unsigned steps, int paidIn) {
    // Stays empty without `addChanges`, so money that is named only in `changeText` is then not
    // credited either.
    std::vector<PropVarDataItem> changes;
    if (steps & addChanges) {
        changes = PropVarDataManger::GetPropItemsFromPropStr(changeText);
        inventory().RefreshAllPropStr(changeText);
    }
    if (steps & markHeroes) markHeroesOf(PropVarDataManger::GetPropItemsFromPropStr(changeText));
    // An empty list of a sync empties the inventory, but that of a gift only means that nothing has changed.
    const auto totals =
        totalText && !totalText->empty() ? inventory().InitDataFromHttp40(*totalText) : std::vector<PropVarDataItem>();
    for (const int money : {ActivityConstant::PROP_COIN_ID, ActivityConstant::PROP_DIAMOND_ID})
        if (fill(money, totals, changes, money == paidIn) != 0)
            EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
    if (steps & countScore)
        for (const auto& named : {changes, totals}) countPoints(named);
    return totals;
}

/// A request and everybody who waits for its answer.
struct Rewards::Claim {
    std::vector<Hearer> hearers;
    bool isOpen() const { return !hearers.empty(); }

    /// Handles the server's answer. If it was not understood, the server may still have paid, so a sync follows.
    void hear(const NetData& reply) {
        // Counts as settled only if all hearers understood the answer.
        if (tell(reply)) return Unheard::Instance()->settle();
        Patience::lose();
        AccountSync::Instance()->syncUserData();
    }
    bool tell(const NetData& reply) {
        bool isUnderstood = true, isFirst = true;
        // The list is emptied before the first hearer runs. A hearer that sends the same request
        // again therefore starts a new claim instead of joining this answered one.
        for (const Hearer& hear : std::exchange(hearers, {}))
            isUnderstood &= hear(reply, std::exchange(isFirst, false));
        return isUnderstood;
    }
};

bool Rewards::saysNothing(std::string_view answer) {
    const auto json = record::parse(answer);
    const Json* data = json ? record::member(*json, "data") : nullptr;
    return !data || data->empty();
}

void Rewards::send(HttpTask task, const std::string& request, ClaimKind kind, Hearer hearer) {
    constexpr int unknown = -1;  // the server has not assigned an id yet
    AccountSync::Instance()->introduce();
    const bool canAsk = profile().UserId() != unknown && (!kind.price || Till::canSell());
    // The hearer runs before `send` returns, with an empty reply, and nothing is queued.
    if (!canAsk) return static_cast<void>(hearer(NetData(), true));
    // `underWay_` does not own the claims. The callbacks that wait for the turn, the frame and the
    // reply keep them alive, and entries whose claim is gone are cleared here.
    std::erase_if(underWay_, [](const auto& one) { return one.second.expired(); });
    const std::string name = std::to_string(task.type) + request;
    // A claim can outlive its answer while a callback still holds it, hence `isOpen`. Whoever
    // joins is not the first hearer, so the gift is applied once, and the price is not expected a
    // second time.
    if (const auto known = kind.isOnce ? underWay_[name].lock() : nullptr; known && known->isOpen())
        return known->hearers.push_back(std::move(hearer));

    const auto claim = std::make_shared<Claim>();
    claim->hearers.push_back(std::move(hearer));
    if (kind.isOnce) underWay_[name] = claim;
    const auto needs = kind.price ? MoneyTalk::allTold : MoneyTalk::agreement;
    MoneyTalk::Instance()->wait(needs, [this, task, request, kind, claim](const MoneyTalk::Turn& turn) {
        // Without a turn nothing was sent, so the hearers are told directly: `hear` would start a
        // sync for a payment that cannot have happened.
        if (!turn) return static_cast<void>(claim->tell(NetData()));
        asking(task.type);
        Unheard::Instance()->expect(kind.price.value_or(0));
        // One frame later, so that this is saved before the request goes out.
        after(Game::stepTime, [task, request, claim, turn] {
            // The callback holds `turn` as well as the claim, so this copy of the turn lasts until
            // the reply has been handled.
            NetManager::Instance()->call(task, request, [claim, turn](const NetData& reply) { claim->hear(reply); });
        });
    });
}
