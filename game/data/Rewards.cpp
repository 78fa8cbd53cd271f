#include "game/data/Rewards.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/AccountSync.h"
#include "game/data/ActivityConstant.h"
#include "game/data/HeroSkinManager.h"
#include "game/data/SkinHeroPieceDicManager.h"
#include "game/data/UserDataManager.h"

template class Singleton<Rewards>;

using enum Rewards::Step;

namespace {

PropVarDataManger& inventory() { return *PropVarDataManger::Instance(); }

void markHeroesOf(const std::vector<PropVarDataItem>& changes) {
    for (const PropVarDataItem& change : changes) {
        const int type = change.GetPropDicItem().propType;
        if (type == ActivityConstant::SKIN_ROLE_TYPE) {
            if (change.propId != 0) profile().setUnlockSkinId(change.propId, true);
            HeroSkinManager::Instance()->SetHeroSkinNew(change.propId);
        } else if (type == ActivityConstant::SKIN_PROP_SP_TYPE) {
            const auto* piece = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItemOfPieceId(change.propId);
            if (piece) HeroSkinManager::Instance()->SetHeroSkinNew(piece->skinId);
        }
    }
}

const PropVarDataItem* find(const std::vector<PropVarDataItem>& props, int id) {
    const auto prop = std::ranges::find(props, id, &PropVarDataItem::propId);
    return prop == props.end() ? nullptr : &*prop;
}

/// The total says what the player has now. Without one, the change says what the server has paid.
void fill(int prop, const std::vector<PropVarDataItem>& totals, const std::vector<PropVarDataItem>& changes,
          bool isPrice) {
    const bool isCoins = prop == ActivityConstant::PROP_COIN_ID;
    UserDataManager& purse = profile();
    int came = 0;
    if (const PropVarDataItem* total = find(totals, prop)) {
        if (total->propNum <= 0 && !isPrice) return purse.mirrorMoney();
        came = isCoins ? purse.takeCoins(total->propNum) : purse.takeDiamonds(total->propNum);
    } else if (const PropVarDataItem* change = find(changes, prop)) {
        came = isCoins ? purse.receiveCoins(change->propNum) : purse.receiveDiamonds(change->propNum);
    }
    if (came != 0) EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
}

}  // namespace

std::vector<PropVarDataItem> Rewards::grant(std::string_view changeText, const std::optional<std::string>& totalText,
                                            unsigned steps, int price) {
    const auto changes = PropVarDataManger::GetPropItemsFromPropStr(changeText);
    std::vector<PropVarDataItem> totals;
    if (steps & addChanges) inventory().RefreshAllPropStr(changeText);
    if (steps & markHeroes) markHeroesOf(changes);
    if (steps & takeTotals) totals = inventory().InitDataFromHttp40(totalText);
    if (steps & fillPurse)
        for (const int money : {ActivityConstant::PROP_COIN_ID, ActivityConstant::PROP_DIAMOND_ID})
            fill(money, totals, steps & addChanges ? changes : std::vector<PropVarDataItem>(), money == price);
    if (steps & countScore)
        if (const auto* score = inventory().GetPropVarDataItemOfPropId(ActivityConstant::PROP_NEW_YEAR_SCORE_PROP_ID))
            scored(ActivityConstant::NEW_YEAR_ACTIVITY_TYPE, score->propNum);
    return totals;
}

void Rewards::send(HttpTask task, std::string request, bool isPurchase, Hearer hearer) {
    const std::string claim = std::to_string(task.type) + request;
    auto& hearers = underWay_[claim];
    hearers.push_back(std::move(hearer));
    if (hearers.size() > 1) return;

    const auto mustSync = [isPurchase] {
        return profile().isMoneyDoubted() || (isPurchase && !profile().isMoneyTold());
    };
    if (mustSync()) AccountSync::Instance()->syncUserData();
    MoneyTalk::Instance()->wait([this, task, claim, mustSync, text = std::move(request)](const MoneyTalk::Turn& turn) {
        if (mustSync()) return tell(claim, NetData(), false);
        const auto answer = [this, claim, turn](const NetData& reply) { tell(claim, reply, true); };
        NetManager::Instance()->call(task, text, answer);
    });
}

void Rewards::tell(const std::string& claim, const NetData& reply, bool wasSent) {
    const auto claimed = underWay_.extract(claim);
    bool isUnderstood = true, isFirst = true;
    for (const Hearer& hear : claimed.mapped()) {
        const bool understood = hear(reply, std::exchange(isFirst, false));
        isUnderstood = isUnderstood && understood;
    }
    if (!isUnderstood && wasSent) AccountSync::Instance()->syncUserData();
}
