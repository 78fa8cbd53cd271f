/*
 * Fills one market stall with the goods of the tab that is switched on, and leads the player back
 * when the store closes. Callers set the tab and the way back through SetStoreType and
 * SetFromType. onBegin then switches on a toggle, and the toggle's event, not a direct call, makes
 * OnBarValueChange clear and refill the stall. Payments arrive as events and decide whether
 * closing leads to the first purchase celebration or straight back.
 */
#include "game/store/StorePanelManager.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/widget/controls/Toggle.h"
#include "engine/widget/layout/Anchor.h"
#include "engine/widget/layout/Grid.h"
#include "game/arena/map/Landscape.h"
#include "game/core/EventDispatcher.h"
#include "game/data/ActivityConstant.h"
#include "game/match/panels/UIRelivePanel.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/store/FreeDiamonds.h"
#include "game/store/StoreCells.h"
#include "game/store/UIFirstChargePanel.h"
#include "game/store/heroes/ChooseSkinPanelManager.h"
#include "game/ui/Openings.h"

static const Registered<StorePanelManager> registered{"StorePanelManager"};

void StorePanelManager::onCreate() {
    // A toggle also reports being switched off. Only switching on counts, or the tab just left
    // would fill the stall again.
    for (const Tab tab : {gems, cards, coins})
        object().at<Toggle>(bars.at(tab)).changed.add(*this, [this, tab](bool isOpen) {
            if (isOpen) OnBarValueChange(tab);
        });
}

/// Without a network the stall is empty, and says why.
void StorePanelManager::onBegin() {
    GamePurchaseManager::shared().paid.add(*this, &StorePanelManager::PurchaseDiamondSuccess);
    const bool isOnline = DeviceHelper::isNetworkReady();
    noticeLabel->setActive(!isOnline);
    const bool hasTabs = isOnline && hasDiamonds();
    object().at("tabs").setActive(hasTabs);
    if (!hasTabs) standInTheMiddle();
    if (!isOnline) return;
    // The coin store starts on coins even if no caller chose a tab. Without diamonds, coins are
    // the only goods, and their toggle is still switched on behind the hidden tabs because its
    // event fills the stall.
    if (UIManager::GetStackTopUIType() == UI_GlodCoinStore || !hasDiamonds()) tab_ = coins;
    object().at<Toggle>(bars.at(tab_)).setOn(true);
}

void StorePanelManager::standInTheMiddle() {
    object().at<Anchor>("place").setOffset(vec2(0));
    object().at<Landscape>("land").setLight(0);
}

void StorePanelManager::SetFromType(UIType fromType, int param) {
    mFrom = fromType;
    mParam = param;
}

// The tabs

void StorePanelManager::open(Tab tab) {
    // Before onBegin the wish is only kept in tab_, which onBegin reads. Without diamonds every
    // wish turns into coins.
    tab_ = hasDiamonds() ? tab : coins;
    if (hasBegun() && !noticeLabel->isActive()) object().at<Toggle>(bars.at(tab_)).setOn(true);
}

void StorePanelManager::OnBarValueChange(Tab tab) {
    // Both arrays here, and bars, are indexed by Tab, so their order must follow the enum: coins
    // is 2, which gives setGoldData and a width of 240.
    constexpr std::array goods{&StorePanelManager::setDiamondData, &StorePanelManager::setCardData,
                               &StorePanelManager::setGoldData};
    constexpr std::array widths{420.0f, 420.0f, 240.0f};
    tab_ = tab;
    // The old goods go first, since add() works out each delay from the number of children.
    gridRoot->destroyChildren();
    (this->*goods.at(tab))();
    Grid& grid = *gridRoot->get<Grid>();
    grid.setCell({widths.at(tab), 0});
    grid.layOut();
}

/// The goods hop onto their podiums one after the other.
Object& StorePanelManager::add(TemplateName goods, std::string_view name) {
    constexpr float between = 0.07f;
    // The count is taken before the copy joins the stall: the first item gets 0, the third 2 *
    // 0.07 = 0.14.
    const float turn = between * static_cast<float>(gridRoot->children().size());
    Object& added = *game().part<Templates>().copy(goods, gridRoot.get());
    added.setName(name);
    for (Tween* hop : added.at("goods").allInChildren<Tween>()) {
        // The delay is set before the restart, so that the hop begins with it.
        hop->delay = turn;
        hop->restart();
    }
    return added;
}

void StorePanelManager::setDiamondData() {
    add("prefab/item_diamond1"_template, "daily");
    add("prefab/item_diamond2"_template, "video");
}

void StorePanelManager::setCardData() {
    int place = 0;
    for (const DiamondItemData& card : FreeDiamonds::weeklyCards())
        add("prefab/item_activity"_template, card.id).get<WeekCardCell>()->show(card, place++);
}

void StorePanelManager::setGoldData() {
    for (const GlodItemData& pack : StoreDataManager::Instance()->getGlodDataList())
        add("prefab/item_glod"_template, pack.id).get<CoinCell>()->show(pack);
}

/// Also called for an earlier purchase that arrives while the store is open.
void StorePanelManager::PurchaseDiamondSuccess(const Purchase& purchase) {
    purse_->gain(ActivityConstant::PROP_DIAMOND_ID, purchase.came, *gridRoot);
    m_bFirstChargeFlag = purchase.isFirst;
}

// The same class serves two UI types, so both are searched. The diamond store wins if both are
// open.
StorePanelManager* StorePanelManager::opened() {
    auto* store = UIManager::find<StorePanelManager>(UI_DiamondStore);
    return store ? store : UIManager::find<StorePanelManager>(UI_GlodCoinStore);
}

// Closing the store

void StorePanelManager::OnCloseButton() {
    if (m_bFirstChargeFlag) {
        UIManager::close(*this);
        // The celebration takes over the way back, so OnStoreExit is not called here.
        if (auto* feast = UIManager::open<UIFirstChargePanel>(UI_FirstChargeSuc)) feast->setFromeUIType(mFrom);
        return;
    }
    OnStoreExit();
    Openings::Instance()->offerAt(Openings::storeLeft);
    EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
}

void StorePanelManager::OnStoreExit() {
    constexpr int legends = 2;
    UIManager::close(*this);
    // These panels need mParam to come back, so they are reopened through their own function
    // instead of CreateUI.
    if (mFrom == UI_RelivePanel || mFrom == UI_RelivePanel2) return UIRelivePanel::reopen(mFrom, mParam);
    if (mFrom == UI_Null || mFrom == UI_Start) return;
    UIManager::CreateUI(mFrom);
    // Here mParam is a page of the skin shop: 2 sets isSuper, any other value clears it.
    if (auto* shop = mFrom == UI_ChooseSkinPanel ? UIManager::find<ChooseSkinPanelManager>(mFrom) : nullptr)
        shop->isSuper = mParam == legends;
}
