/*
 * Passes events and purchases on to the Analytics part of the game. The helpers for single values
 * build a dictionary with one entry and end in TKEvent, which drops events without a name. A
 * purchase by product id takes its price from KqPayData, sends two events, requests the charge and
 * confirms it later. KqPayData must have loaded its list by then, or the product is reported as
 * unknown with price 0.
 */
#include "game/platform/KqTK.h"

#include <algorithm>

#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqPayData.h"

template class Singleton<KqTK>;

static const Registered<KqTK> registered{"KqTK"};

static Analytics& analytics() { return Game::current().part<Analytics>(); }

void KqTK::TKInitTK() {
    // The exchange sets the flag and returns its old value, so the first call sees false and goes
    // on, and later calls leave here.
    if (std::exchange(Instance()->init_, true)) return;
    // Affects only the log line. Without an "analytics app" setting, TK_KEY falls back to the
    // release id and the two are equal.
    const bool isReleased = TK_KEY() == Settings::shared().text("analytics release app");
    Debugger::Log(isReleased ? "是正式服TK数据" : "是测试服TK数据");
    analytics().start(TK_KEY(), getChannel());
}

std::string KqTK::TK_KEY() {
    const Settings& settings = Settings::shared();
    return settings.text("analytics app", settings.text("analytics release app"));
}

std::string KqTK::getChannel() {
    const std::string channel = DeviceHelper::getChannel();
    if (channel == "gp") return "GP";
    return channel == "taptap" ? "TapTap" : channel;
}

void KqTK::TKEvent(std::string_view name, const Analytics::Parameters& dictionary) {
    if (name.empty()) return;  // a festival names only the reports that its maker wants
    analytics().event(name, dictionary);
}

void KqTK::TKEventOfValue(std::string_view name, std::optional<std::string> value) {
    // The name serves as event and as key. An empty string still counts as a value; only a missing
    // one is replaced by the name.
    TKEvent(name, {{std::string(name), value ? std::move(*value) : std::string(name)}});
}

void KqTK::TKEventOfInt(std::string_view name, std::string_view key, int value) {
    TKEvent(name, {{std::string(key), value}});
}

std::string_view KqTK::nameOfMode(int type) { return ModeRules::of(static_cast<EModeType>(type)).name; }

void KqTK::eventOfGameOver() {
    // Modes with their own event for counting matches
    constexpr std::pair<EModeType, std::string_view> counts[]{
        {eOneUnlimited, TKE_GAME_OVER_COUNT_OFF_LINE},     {eOneLimited, TKE_GAME_OVER_COUNT_LIMIT_TIME},
        {eTeamLimited, TKE_GAME_OVER_COUNT_ROOM},          {e5V5Limited, TKE_GAME_OVER_COUNT_5V5},
        {eOneUnlimitedNew, TKE_GAME_OVER_COUNT_UNLIMITED}, {eOneUnlimitedRoomNew, TKE_GAME_OVER_COUNT_UNLIMITED},
        {eBattleRoyale, TKE_GAME_OVER_COUNT_ROYALE},       {eQualifying, TKE_GAME_OVER_COUNT_QUALIFYING}};
    const ModeRules& rules = ModeRules::now();
    if (!ModeManager::current() || rules.name.empty()) return;
    TKEventOfValue(TKE_GAME_OVER_EVENT, std::string(rules.name));
    // A mode that is not in the table sends just the general event above. eOneUnlimitedNew and
    // eOneUnlimitedRoomNew share one event, so their matches are counted together.
    const auto* count = std::ranges::find(counts, rules.mode, &std::pair<EModeType, std::string_view>::first);
    if (count != std::end(counts)) TKEvent(count->second);
}

void KqTK::OnChargeRequestBase(const Analytics::Charge& charge) { analytics().requestCharge(charge); }

void KqTK::OnChargeRequestOfWinXin(std::string_view orderId, std::string_view iapId, double currencyAmount) {
    const Analytics::Charge charge{std::string(orderId), std::string(iapId), currencyAmount, "CNY", 0, "微信"};
    OnChargeRequestBase(charge);
}

void KqTK::OnChargeSuccess(std::string_view orderId) { analytics().confirmCharge(orderId); }

// Confirms at once, unlike startCoroutienChargeSuccess, which waits in between.
void KqTK::payBuy(std::string_view orderId, std::string_view iapId, double currencyAmount) {
    OnChargeRequestOfWinXin(orderId, iapId, currencyAmount);
    OnChargeSuccess(orderId);
}

// atof reads the number at the start of the text and gives 0 if there is none.
static double priceOf(const DiamondItemData& item) { return std::atof(item.price.c_str()); }

void KqTK::payBuyOfProductId(std::string_view orderId, std::string_view productId) {
    const DiamondItemData* item = KqPayData::GetDiamondItemDataOfID(productId);
    // An unknown product is still reported, with a mark before its id: "abc" becomes "未知abc", at
    // price 0.
    const std::string product = (item ? "" : "未知") + std::string(productId);
    const double price = item ? priceOf(*item) : 0;
    // The event takes whole numbers, so a price of 6.99 is sent as 6, while the charge below keeps
    // 6.99.
    TKEventOfInt(TKE_GAME_BUY, product, static_cast<int>(price));
    TKEventOfValue(TKE_GAME_BUY_COUNT, product);
    startCoroutienChargeSuccess(orderId, product, price);
    Debugger::Log("完成购买记录");
}

void KqTK::startCoroutienChargeSuccess(std::string_view orderId, std::string_view productName, double price) {
    OnChargeRequestOfWinXin(orderId, productName, price);
    // The lambda owns a copy of the order id, because the text behind the string_view may be gone
    // when it runs.
    Instance()->after(1, [order = std::string(orderId)] { OnChargeSuccess(order); });
}

void KqTK::payBuyOfProductIdOfTest(std::string_view orderId, std::string_view productId) {
    const std::string product(productId);
    if (const DiamondItemData* item = KqPayData::GetDiamondItemDataOfID(productId)) {
        Debugger::Log("订单" + std::string(orderId) + "购买" + product + "价格" + item->price);
        // Leaves after this one event; no charge is requested or confirmed on either path.
        return TKEventOfInt(TKE_GAME_BUY_TEST, product, static_cast<int>(priceOf(*item)));
    }
    // Logs each known id, so that the missing one can be compared with them. The event then uses
    // the bare mark as its key, so unlike in payBuyOfProductId, unknown products are not told
    // apart.
    const auto& list = KqPayData::list();
    Debugger::Log("客户端没有这个商品 " + product);
    Debugger::Log("kqpaydata.list.count" + std::to_string(list.size()));
    for (std::size_t i = 0; i < list.size(); ++i) Debugger::Log("the " + std::to_string(i) + " is " + list[i].id);
    TKEventOfInt(TKE_GAME_BUY_TEST, "未知", 0);
}
