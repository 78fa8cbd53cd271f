/*
 * Draws one item of a festival's shop and carries out its purchase. `InitNew` copies the table row
 * and fills in what stays fixed, while `refresh` works out price, limit and availability from the
 * festival data that the items share. A purchase compares the points here first and then asks the
 * server. When it succeeds, `takeExchange` writes the answer into the shared data and raises
 * `eEventActivityScore`, which makes the listening items redraw themselves. `InitNew` has to come
 * first, as the other methods read the row that it stores.
 */
#include "game/liveops/shop/ExchangeItem.h"

#include <fmt/format.h>

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/Festival.h"
#include "game/core/EventDispatcher.h"
#include "game/data/ActivityConstant.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/platform/KqTK.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/text/LocalText.h"

static const Registered<ExchangeItem> registered{"ExchangeItem"};

Fields ExchangeItem::fields() {
    using Me = ExchangeItem;
    return Fields{child("ItemDesc", &Me::desc_),        child("LimitLabel", &Me::limit_),
                  child("goods/Sprite", &Me::picture_), child("goods/Sprite/pieceSp", &Me::piece_),
                  child("LightBg", &Me::light_),        child("SureButton", &Me::price_),
                  child("UnableExchange", &Me::unable_)};
}

void ExchangeItem::InitNew(int festival, int exchange) {
    festival_ = festival;
    dicItem = *ExChangeShipDicDataManager::Instance()->GetExChangeDicItemOfId(exchange);
    const PropDicItem goods = PropDicDataManager::Instance()->getPropDicItemOfKey(dicItem.propId);
    // Found by its name in the prop table, so renaming the prop there turns the light off.
    light_->setActive(goods.propName == "扭蛋币");
    piece_->setActive(goods.propType == ActivityConstant::SKIN_PROP_SP_TYPE);
    desc_->setText(std::to_string(dicItem.propNum) + "x " +
                   text("exchange_item_{integral_config.propId}"_tids(dicItem.propId)));
    picture_->setPicture("{prop_config.propSprite}"_pictures(goods.propSprite));
    price_->ask(dicItem.exchangePropId, dicItem.exchangePropNum);
    refresh();
}

void ExchangeItem::onBegin() {
    EventDispatcher::shared().AddEventListener(eEventActivityScore, *this, &ExchangeItem::refresh);
    // A sync can change which heroes and pieces the player has, and `isOwned` depends on both.
    AccountSync::Instance()->ended.add(*this, &ExchangeItem::refresh);
}

/// True for a hero that the player already has, and for pieces that it does not need any more.
bool ExchangeItem::isOwned() const {
    const auto* piece = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItemOfPieceId(dicItem.propId);
    const int type = PropDicDataManager::Instance()->getPropDicItemOfKey(dicItem.propId).propType;
    // Pieces count as owned once the hero is unlocked or enough are held: with a `pieceNum` of 30,
    // 30 pieces are enough and 29 are not.
    if (piece)
        return profile().getIsUnlockSkinIdNeedLogic(piece->skinId) || ownPieces(piece->skinId).held >= piece->pieceNum;
    return type == ActivityConstant::SKIN_ROLE_TYPE && profile().getIsUnlockSkinIdNeedLogic(dicItem.propId);
}

void ExchangeItem::refresh() {
    AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(festival_);
    const AllActivityExchangeItem* aaeItem = festival.GetExchangeItemOfKey(dicItem.itemId);
    const bool canBeHad = aaeItem && aaeItem->isCanExchange() && !isOwned();
    price_->object().setActive(canBeHad);
    limit_->object().setActive(canBeHad);
    unable_->setActive(!canBeHad);
    // An owned item says "have_exchanged" even after the exchange has closed. "not_open_now",
    // without the mark, is for items that the player could still want.
    const bool isClosed = !festival.IsExchangeIsOpen() && !isOwned();
    unable_->at("what/mark").setActive(!isClosed);
    unable_->at<LocalText>("what/Label").setId(isClosed ? "not_open_now"_tid : "have_exchanged"_tid);
    std::string often;
    if (dicItem.limitType == ExChangeShipDicDataManager::EX_EVERY_DAY)
        often = text("everyday"_tid);
    else if (Festival::of(festival_).isWeekly)
        often = text("weekly"_tid);
    // One purchase out of three gives "1/3" after the word for the period. A daily limit takes
    // precedence over a weekly festival, and without either the word is empty.
    limit_->setText(fmt::format("{}{}/{}", often, aaeItem ? aaeItem->exchangeNum : 0, dicItem.limitNum));
}

// Buying

namespace {

struct Exchange {
    int user, exchangeId, activityId;
    WIRE(user, exchangeId, activityId)
};

constexpr int done = 1;

/// Marks a hero as new if the player does not have it yet, or is still missing pieces of it.
void markNews(const PropVarDataItem& goods) {
    const int type = goods.GetPropDicItem().propType;
    const auto* piece = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItemOfPieceId(goods.propId);
    if (piece && ownPieces(piece->skinId).held < piece->pieceNum)
        HeroSkinManager::Instance()->SetHeroSkinNew(piece->skinId);
    if (type == ActivityConstant::SKIN_ROLE_TYPE && !profile().getIsUnlockSkinId(goods.propId))
        HeroSkinManager::Instance()->SetHeroSkinNew(goods.propId);
}

void report(int festival, int exchange) {
    if (const Festival* known = Festival::find(festival))
        KqTK::TKEventOfValue(known->reports.swapped,
                             ExChangeShipDicDataManager::Instance()->getExchangeEventContent(exchange));
}

void takeExchange(const DoubleActivityExchangePropData& answer) {
    if (answer.code != done) return;
    AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(answer.activityId);
    // The server's total replaces the local one. Nothing is subtracted here, so the two cannot
    // drift apart.
    festival.score = answer.curScore;
    if (AllActivityExchangeItem* entry = festival.GetExchangeItemOfKey(answer.exchangeId)) {
        entry->exchangeStatus = answer.exchangeStatus;
        entry->exchangeNum = answer.totalNum;
    }
    report(answer.activityId, answer.exchangeId);
    const auto came = PropVarDataManger::GetPropItemsFromPropStr(answer.changeValue);
    // This must come before the goods are added. With 28 of 30 pieces held and 2 coming, 28 is
    // still too few and the hero is marked as new; counted afterwards, 30 would be enough and the
    // mark would be missed. The same goes for a hero that is unlocked below.
    std::ranges::for_each(came, markNews);
    Rewards::Instance()->grant(answer.changeValue, answer.finalValue, Rewards::addChanges);
    for (const PropVarDataItem& goods : came)
        if (goods.propId != 0 && goods.GetPropDicItem().propType == ActivityConstant::SKIN_ROLE_TYPE)
            profile().setUnlockSkinId(goods.propId, true);
    // Raised last, because `refresh` reads the score, the counters and the unlocked heroes set
    // above.
    EventDispatcher::shared().InvokeEvent(eEventActivityScore);
}

}  // namespace

Routine ExchangeItem::exchange() {
    const int score = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(festival_).score;
    // Having exactly the price is enough: 50 points buy an item for 50, while 49 end here without
    // a request.
    if (score < dicItem.exchangePropNum) co_return tellPlayer("cannt_change"_tid);
    if (!hasNetwork()) co_return;
    const Asking asked(*price_->object().get<Button>());
    const auto answer = co_await claim<DoubleActivityExchangePropData>(
        NetConfig::HttpTaskType_Exchange_Prop, Exchange{profile().UserId(), dicItem.itemId, festival_}, takeExchange);
    if (answer && answer->code == done) co_return swapped(*answer);
    if (answer.isAnswered()) {
        AccountSync::Instance()->syncUserData();  // the shop may have closed
        co_return tellPlayer("change_failed"_tid);
    }
    tellNoAnswer();
    // The exchange may have worked although the answer was lost.
    co_await AllActivityVarSystem::refreshScores();
    // `takeExchange` did not run without an answer, so the items are told here to redraw from the
    // fetched scores.
    EventDispatcher::shared().InvokeEvent(eEventActivityScore);
}
