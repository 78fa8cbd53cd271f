/*
 * Turns the signals of the purchase manager into messages and asks players who lack diamonds or
 * coins whether to buy some. onStart attaches the listeners, and tell picks the message for a
 * purchase. tellWithButton shows a text whose button only closes it, while offer has two buttons
 * and leads to a page of the store. Their callbacks run later, so they hold a Ref and check it
 * before closing the dialog.
 */
#include "game/store/PurchaseTips.h"

#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/store/StorePanelManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/CommonTips.h"

template class Singleton<PurchaseTips>;

void PurchaseTips::onStart() {
    GamePurchaseManager& shop = GamePurchaseManager::shared();
    shop.paid.add(*this, &PurchaseTips::tell);
    shop.suspected.add(*this, &PurchaseTips::tellSuspicion);
    shop.priced.add(*this, [this](const GamePurchaseManager::Prices& prices) {
        if (prices.empty()) tellNoPrices();
    });
}

/// These panels show by themselves what was bought, so no message is needed.
static bool isShown() {
    constexpr std::array sellers{UI_DiamondStore, UI_FirstCharge, UI_OneDollarPanel, UI_BuyHeroPanel,
                                 UI_NewPlayerPanel};
    // Only the panel on top counts; a seller that lies under another panel does not suppress the
    // message.
    return std::ranges::find(sellers, UIManager::GetStackTopUIType()) != sellers.end();
}

void PurchaseTips::tell(const Purchase& purchase) {
    const bool isCard = purchase.productId == "gold_skins_trial_card";
    if (purchase.isRestored) return tellPlayer("check_order_complement_common"_tid);
    // A restored purchase and the trial card are announced whatever panel is open. Other purchases
    // need a gain and no seller on top: 100 diamonds bought with UI_FirstCharge on top bring no
    // message.
    if (isCard || ((purchase.diamonds > 0 || purchase.came > 0) && !isShown())) tellPlayer("buy_done"_tid);
}

static void tellWithButton(TextId what) {
    auto* dialog = UIManager::open<CommonTips>(UI_CommonTips);
    if (!dialog) return;
    dialog->SetTips(SINGLE_BUTTON, text(what), [dialog = Ref<CommonTips>(dialog)](TpisClickType) {
        if (dialog) UIManager::close(*dialog);
    });
}

void PurchaseTips::tellNoPrices() { tellWithButton("check_order_fail_iteminfo"_tid); }
void PurchaseTips::tellSuspicion() { tellWithButton("check_order_cheated_overseas"_tid); }

static void offer(TextId what, UIType page) {
    auto* dialog = UIManager::open<CommonTips>(UI_CommonTips);
    if (!dialog) return;
    dialog->SetTips(DOUBLE_BUTTON, text(what), [dialog = Ref<CommonTips>(dialog), page](TpisClickType clicked) {
        if (dialog) UIManager::close(*dialog);
        // Either button closes the dialog, but only the right one goes on to the store.
        if (clicked != RIGHT_BUTTON) return;
        StorePanelManager* store = StorePanelManager::opened();
        // A store that is already open just changes its page. The cast makes both branches void,
        // as the conditional operator requires.
        store ? store->SetStoreType(page) : static_cast<void>(StoreFront::open(page, UI_Start));
    });
    dialog->SetDoubleButtonText(text("button_cancel"_tid), text("not_enough_button_buy"_tid));
    dialog->SetPicture(page == UI_GlodCoinStore ? "coin3"_picture : "gem3"_picture);
}

void PurchaseTips::GoPurchaseDiamondTips() {
    // Without diamonds on sale there is no page to lead to, so a plain message replaces the
    // question.
    if (!StoreFront::hasDiamonds()) return tellPlayer("gems_not_enough_title"_tid);
    offer("gems_not_enough_desc"_tid, UI_DiamondStore);
}
void PurchaseTips::GoPurchaseCoinTips() { offer("coins_not_enough_desc"_tid, UI_GlodCoinStore); }
