/*
 * Shows a daily diamond offer with its dates, amounts and price, and starts the purchase in the
 * phone's shop. The state of the offer lives in the lobby terms: countDay changes it after a
 * purchase and RefreshUI reads it. The panel itself keeps only the store row that onCreate picks.
 * SetPriceData and buy both depend on that row and do nothing without it.
 */
#include "game/liveops/UIOneDollarPanel.h"

#include "game/core/TimeHelper.h"
#include "game/core/text/Fill.h"
#include "game/data/props/Goods.h"
#include "game/net/online/LobbyTerms.h"
#include "game/ui/shop/PhoneShop.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<UIOneDollarPanel> registered{"UIOneDollarPanel"};

// Returns a reference into the lobby terms, so what countDay changes is what RefreshUI reads
// later. It may be empty, so callers test it before they use it.
static std::optional<SummerActivityContent>& summer() { return LobbyTerms::now().summerActivity; }

/// Called after a purchase, even if the panel has closed. The shop's answer brings the diamonds; only the day is
/// counted here.
static void countDay() {
    if (!summer()) return;
    // RefreshUI shows the button at 1 and the mark at 0, so this swaps them at its next call.
    summer()->summerTodayCanBuy = 0;
    ++summer()->summerDollarBuyDays;
}
// An object of the file, not of the panel, so countDay is tied to these goods without a panel
// being open.
static const Goods diamonds{"yiyuan_activity", countDay};

Fields UIOneDollarPanel::fields() {
    using Me = UIOneDollarPanel;
    return Fields{child("all/board/time", &Me::Txt_Time),
                  child("all/board/info", &Me::Txt_InfoDescription),
                  child("all/today/count", &Me::Txt_DiamondCount),
                  child("all/board/days", &Me::Txt_DayNum),
                  child("all/board/tomorrow/number", &Me::Txt_NextDayCount),
                  child("all/buy", &Me::Btn_Buy),
                  child("all/bought", &Me::Obj_Bought)};
}

void UIOneDollarPanel::onCreate() {
    // Keeps the first visible row of the one-price kind, since later matches find itemData already
    // filled. If no row matches, itemData stays empty.
    for (const DiamondItemData& row : StoreDataManager::Instance()->getDiamondDataList())
        if (row.isShow == DiamondItemData::onePrice && !itemData) itemData = row;
    Btn_Buy->say(PriceTag::next, text("firstpay_pay"_tid));  // until the shop has said its price
    RefreshUI();
}

void UIOneDollarPanel::onBegin() {
    // Both handlers are added before prices are asked for, so an answer that came at once would
    // still reach the panel.
    GamePurchaseManager::shared().priced.add(*this, &UIOneDollarPanel::SetPriceData);
    GamePurchaseManager::shared().paid.add(*this, &UIOneDollarPanel::RefreshUI);
    PhoneShop::askForPrices();
}

void UIOneDollarPanel::RefreshUI() {
    if (!summer()) return;
    const SummerActivityContent& offer = *summer();
    const int today = offer.summerDollarDiamondToday, most = offer.summerDollarMaxDiamond;
    Txt_Time->setText(text("xmas_login_activity_time"_tid) + TimeHelper::dottedDay(offer.summerDollarStartTime) + "-" +
                      TimeHelper::dottedDay(offer.summerDollarEndTime));
    Txt_InfoDescription->setText(filled(text("yiyuan_activity_instructions1"_tid), most));
    Txt_DiamondCount->setNumber(today);
    Txt_DayNum->setNumber(offer.summerDollarBuyDays);
    Txt_NextDayCount->setNumber(today < most ? today + offer.summerDollarAddNum : most);
    // The two tests are separate: 1 shows the button, 0 shows the mark, and any other value hides
    // both.
    Btn_Buy->object().setActive(offer.summerTodayCanBuy == 1);
    Obj_Bought->setActive(offer.summerTodayCanBuy == 0);
}

void UIOneDollarPanel::SetPriceData(const GamePurchaseManager::Prices& prices) {
    // Without a row the search is replaced by end(), so the next test covers both a missing row
    // and an unknown price. In either case the button keeps its text.
    const auto price = itemData ? prices.find(itemData->id) : prices.end();
    if (price != prices.end()) Btn_Buy->say(PriceTag::next, price->second);
}

void UIOneDollarPanel::buy() {
    if (itemData) PhoneShop::buy(itemData->id);
}
