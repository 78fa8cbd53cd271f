/*
 * Fills two tabs with hero cards and turns a tap on a card into choosing a hero, buying one or
 * leaving for another panel. The toggles lead to showTab, which builds a tab's cards the first
 * time and afterwards only sorts and refreshes them. What a card shows and what a tap does both
 * come from originOf, so the two agree. A purchase runs from OnPurchaseButtonClick through a
 * question to buy, which checks again. isSuper, and shown_ through setNewHeroInfo, have to be set
 * before onBegin opens the first tab.
 */
#include "game/store/heroes/ChooseSkinPanelManager.h"

#include "engine/widget/Panels.h"
#include "engine/widget/controls/Toggle.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/debug/Debugger.h"
#include "game/data/Till.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/store/heroes/ChooseHeroPanel.h"
#include "game/store/heroes/HeroOrigin.h"
#include "game/store/heroes/HeroRoads.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/shop/PhoneShop.h"
#include "game/ui/shop/StoreFront.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsSelected.h"

static const Registered<ChooseSkinPanelManager> registered{"ChooseSkinPanelManager"};

namespace {
bool isOwned(const SkinItemConfig& hero) { return profile().getIsUnlockSkinId(hero.id); }
bool isForCoins(const SkinItemConfig& hero) { return hero.buy == HeroSkinManager::HERO_SKIN_STA_COIN; }
bool isNews(const SkinItemConfig& hero) {
    return hero.skinNew == 1 && !isOwned(hero) && originOf(hero) != HeroOrigin::closed;
}
}  // namespace

void ChooseSkinPanelManager::onCreate() {
    const Object& views = object().at("cards");
    // The order is fixed by tab(), which takes the number of a kind less one as its index: normal
    // is 1 and comes first, super is 2 and comes second.
    tabs_ = {Tab{views.at("NormalScroll"), views.at<Cells>("NormalScroll/NormalGrid")},
             Tab{views.at("SuperScroll"), views.at<Cells>("SuperScroll/SuperGrid")}};
    newLegend_ = object().at("tabs/titlebar2/redot");
    const auto opens = [this](int kind) {
        return [this, kind](bool isOpen) {
            if (isOpen) showTab(kind);
        };
    };
    object().at<Toggle>("tabs/titlebar").changed.add(*this, opens(normal));
    object().at<Toggle>("tabs/titlebar2").changed.add(*this, opens(super));
}

void ChooseSkinPanelManager::onBegin() {
    EventDispatcher& events = EventDispatcher::shared();
    events.AddEventListener(eEventRefreshSkinShopRedDot, *this, &ChooseSkinPanelManager::refreshAll);
    events.AddEventListener(eEventBuyHeroActivities_BuySuccsee, *this, &ChooseSkinPanelManager::RefreshHero);
    game().part<Panels>().resized.add(*this, &ChooseSkinPanelManager::fitToScreen);
    fitToScreen();

    saved().showNewSkinTabOver(normal);
    const auto isNewLegend = [](const SkinItemConfig& hero) { return hero.skinType == super && isNews(hero); };
    // Has to be worked out before the toggle goes on below, since opening the legends calls
    // showNewSkinTabOver(super) and hides the dot.
    newLegend_->setActive(saved().isShowNewSkinTab(super) &&
                          std::ranges::any_of(LoadSkill::getSkinConfigList(), isNewLegend));
    object().at<Toggle>(isSuper ? "tabs/titlebar2" : "tabs/titlebar").setOn(true);
}

void ChooseSkinPanelManager::setNewHeroInfo(const std::vector<int>& heros) {
    const auto& all = LoadSkill::getSkinConfigList();
    const auto isIt = [&](const SkinItemConfig& hero) { return std::ranges::find(heros, hero.id) != heros.end(); };
    // First in the order of the table, not of the argument: for {7, 3}, hero 3 is taken if its row
    // comes earlier. If none is in the table, isSuper and shown_ stay as they were.
    const auto first = std::ranges::find_if(all, isIt);
    if (first == all.end()) return;
    shown_ = first->id;
    isSuper = first->skinType == super;
}

/// The cards fill the screen below the tabs.
void ChooseSkinPanelManager::fitToScreen() {
    constexpr float above = 86;
    const Panels& panels = game().part<Panels>();
    // Dividing by the zoom gives the panels' own units. At a zoom of 2, 2560 by 1440 becomes 1280
    // by 720. Each clip is then 720 - 86 = 634 high, with its offset at (86 - 720) / 2 = -317,
    // half that height downwards.
    const vec2 screen = panels.screen() / panels.zoom();
    for (const Tab& tab : tabs_)
        tab.scroll->get<Panel>()->setClip({0, (above - screen.y) / 2, screen.x, screen.y - above});
}

// The tabs

void ChooseSkinPanelManager::showTab(int kind) {
    for (const int other : {normal, super}) tab(other).scroll->setActive(other == kind);
    saved().showNewSkinTabOver(kind);
    if (kind == super) newLegend_->hide();
    // A grid without cards has not been filled yet. This path returns early because createSkinGrid
    // may scroll to a certain hero, which resetPosition would undo.
    if (tab(kind).grid->object().children().empty()) return createSkinGrid(kind);
    resetGridItemInfo(kind);
    tab(kind).scroll->get<ScrollView>()->resetPosition();
}

/// The hero of the first purchase comes first, then those made of pieces and those that festivals bring, then all
/// others: the player's own before those that are still to be had.
static int sortIndex(const SkinItemConfig& hero) {
    constexpr std::array ways{HeroSkinManager::HERO_SKIN_STA_FIRST_PAY, HeroSkinManager::HERO_SKIN_STA_PIECE,
                              HeroSkinManager::HERO_SKIN_STA_DOUBLE_SCORE,
                              HeroSkinManager::HERO_SKIN_STA_DOUBLE_DENIER};
    const auto* way = std::ranges::find(ways, hero.buy);
    // The place in ways is the rank, from 0 to 3. A hero whose way is not listed there gets 4 if
    // owned and 5 if not, so ownership matters only in this last group.
    return static_cast<int>(way - ways.begin()) + (way == ways.end() && !isOwned(hero) ? 1 : 0);
}

static std::vector<const SkinItemConfig*> heroesOf(int kind) {
    std::vector<const SkinItemConfig*> heroes;
    for (const SkinItemConfig& hero : LoadSkill::getSkinConfigList())
        if (hero.skinType == kind && canBeHad(hero)) heroes.push_back(&hero);
    // Compares the rank first and skinIndex second: (4, 9) comes before (5, 1). Equal pairs keep
    // the order of the table.
    std::ranges::stable_sort(heroes, {}, [](auto* hero) { return std::pair(sortIndex(*hero), hero->skinIndex); });
    return heroes;
}

void ChooseSkinPanelManager::createSkinGrid(int kind) {
    const auto heroes = heroesOf(kind);
    tab(kind).grid->show(
        heroes, [this](Object& cell, const SkinItemConfig* hero) { initSkinItem(*cell.get<HeroCard>(), *hero); });
    // Takes the wish and clears it, so it can move only the first grid that is built. A hero of
    // the other kind is not found here, and the list is not moved.
    const auto shown = std::ranges::find(heroes, std::exchange(shown_, 0), &SkinItemConfig::id);
    if (shown == heroes.end()) return;
    constexpr int inRow = 4;
    // Whole-number division comes before the cast: place 9 in rows of 4 gives row 2, so the list
    // moves by two cell heights, while places 0 to 3 do not move it.
    const auto row = static_cast<float>((shown - heroes.begin()) / inRow);
    tab(kind).scroll->get<ScrollView>()->moveBy({0, row * tab(kind).grid->object().get<Grid>()->cell().y});
}

/// A hero that was bought since the tab was last open has moved to another place.
void ChooseSkinPanelManager::resetGridItemInfo(int kind) {
    const auto heroes = heroesOf(kind);
    for (HeroCard* card : tab(kind).grid->object().allInChildren<HeroCard>()) {
        const auto place = std::ranges::find(heroes, card->hero().id, &SkinItemConfig::id);
        card->object().setSiblingIndex(static_cast<int>(place - heroes.begin()));
        card->turnUp();
        refresh(*card);
    }
    tab(kind).grid->object().get<Grid>()->layOut();
}

void ChooseSkinPanelManager::initSkinItem(HeroCard& card, const SkinItemConfig& hero) {
    constexpr std::array windows{"hero_window_azure"_picture, "hero_window_lagoon"_picture, "hero_window_dusk"_picture,
                                 "hero_window_violet"_picture};
    // The kind chooses a pair of pictures and the place in the grid alternates within it: a super
    // hero at index 3 gets 2 + 1 = 3, a normal one at index 4 gets 0.
    const std::size_t ofKind = hero.skinType == super ? 2 : 0, inTurn = card.object().siblingIndex() % 2 != 0 ? 1 : 0;
    card.show(hero, windows.at(ofKind + inTurn));
    card.chosen.add(*this, &ChooseSkinPanelManager::selectSkinItemButtonCallback);
    refresh(card);
}

// The cards

void ChooseSkinPanelManager::refresh(HeroCard& card) const {
    const SkinItemConfig& hero = card.hero();
    // Being in use goes before the origin, so the current hero gets a note instead of a button to
    // select it, even when a test switch made it current without its being owned.
    const bool isUsed = hero.id == profile().getSkinId();
    card.showUsed(isUsed);
    card.showNew(isNews(hero));
    if (isUsed)
        card.showNote(text("be_used"_tid));
    else
        showOrigin(card, originOf(hero));
}

void ChooseSkinPanelManager::refreshAll() {
    // Choosing a hero changes two cards, the new one and the one used before, so refreshing the
    // tapped card alone would leave the other out of date.
    for (HeroCard* card : object().allInChildren<HeroCard>()) refresh(*card);
}

/// A hero that was bought in the sale becomes the current one at once.
void ChooseSkinPanelManager::RefreshHero() {
    constexpr int hero = BuyHeroActivitiesDataManager::HeroID;
    HeroSkinManager::Instance()->setSelectHeroSkin(hero, hero);
    refreshAll();
}

/// With a test switch, developers may play any hero, or those that are unfinished.
static bool isForTests(const SkinItemConfig& hero) {
    constexpr int unfinished = 10;
    const KqDebug& test = KqDebug::shared();
    return (test.TEST_NEW_HERO_LOGIC_1220 && test.TEST_CAN_USE_ALL_HERO) ||
           (test.TEST_NEW_HERO_LOGIC_1220_TEST && hero.buy == unfinished);
}

void ChooseSkinPanelManager::selectSkinItemButtonCallback(HeroCard& card) {
    const SkinItemConfig& hero = card.hero();
    if (isForTests(hero)) {
        profile().setSkinId(hero.id);
        return refreshAll();
    }
    // Asked afresh at the tap, so the action follows the present state even if the card was drawn
    // earlier. The test above comes first because it skips origin and payment altogether.
    switch (originOf(hero)) {
        case HeroOrigin::owned: HeroSkinManager::Instance()->setSelectHeroSkin(hero.id, hero.id); return refreshAll();
        case HeroOrigin::coins:
        case HeroOrigin::diamonds: return OnPurchaseButtonClick(hero);
        case HeroOrigin::closed: return;
        case HeroOrigin::firstPurchase: return Promotions::Instance()->openFirstCharge();
        case HeroOrigin::heroSale: return PhoneShop::open(UI_BuyHeroActivities);
        case HeroOrigin::summerSale: return PhoneShop::open(UI_BuyHeroPanel);
        case HeroOrigin::combine: return OnCompositeBtn(hero.id);
        case HeroOrigin::gift:
        case HeroOrigin::event:
        case HeroOrigin::pieces: return object().get<HeroRoads>()->lead(hero.id);
    }
}

// Buying

/// Tells a player who has too little money.
static bool canPay(const SkinItemConfig& hero) {
    // Whatever is not sold for coins is counted in diamonds. Having exactly the price is enough:
    // 300 pays for 300.
    const bool isEnough = (isForCoins(hero) ? profile().CoinNum() : profile().DiamondNum()) >= hero.skinPrice;
    if (!isEnough) tellPlayer(isForCoins(hero) ? "coins_not_enough_title"_tid : "gems_not_enough_title"_tid);
    return isEnough;
}

void ChooseSkinPanelManager::skinResponce(const SkinItemConfig& hero, bool bSuccess, int errorCode) {
    constexpr int lacksMoney = -1;
    if (errorCode == lacksMoney && !bSuccess) {
        if (!isForCoins(hero)) saved().SetPurchaseNotEnough(true);
        return showBuyBoard(isForCoins(hero) ? UI_GlodCoinStore : UI_DiamondStore);
    }
    if (!bSuccess) return tellPlayer("server_tips_signal_weak"_tid);
    HeroSkinManager::Instance()->setSelectHeroSkin(hero.id, hero.id);
    HeroSkinManager::Instance()->SetHeroSkinNew(hero.id);
}

void ChooseSkinPanelManager::OnPurchaseButtonClick(const SkinItemConfig& hero) {
    if (!canPay(hero)) return;
    auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->Button_ZJBuy->hide();
    dialog->config = hero;
    dialog->setTips(TeamTipsSelected::buyHero);
    // The question may outlive the panel, in which case who is empty and nothing is bought. The
    // hero is captured as a copy, so the answer does not depend on the card.
    dialog->setButtonCallback([who = Ref<ChooseSkinPanelManager>(this), hero](int, int button) {
        if (who && button == TeamTipsSelected::yes) who->buy(hero);
    });
}

/// Checks again, since the player's money may have changed while the question was open.
void ChooseSkinPanelManager::buy(const SkinItemConfig& hero) {
    // Ownership comes first, so that a hero that has arrived meanwhile is neither paid for again
    // nor answered with a message about money.
    if (isOwned(hero) || !canPay(hero) || !Till::canSell()) return;
    HeroSkinManager::Instance()->buyHero(hero);
    HeroFeast::celebrate(hero.id);
}

/// Offers to buy more money. The store then leads back here.
void ChooseSkinPanelManager::showBuyBoard(UIType store) {
    auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(store == UI_GlodCoinStore ? TeamTipsSelected::moreCoins : TeamTipsSelected::moreDiamonds);
    dialog->setButtonCallback([who = Ref<ChooseSkinPanelManager>(this), store](int, int button) {
        if (!who || button != TeamTipsSelected::yes) return;
        // Read before the panel closes, while its lists still tell which tab is open.
        const int kind = who->tab(super).scroll->isActive() ? super : normal;
        UIManager::close(*who);
        StoreFront::open(store, UI_ChooseSkinPanel, kind);
    });
}

// Ways to leave the panel

void ChooseSkinPanelManager::ButtonClose() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
    UIManager::close(*this);
    if (fromUI != UI_Null)
        UIManager::CreateUI(fromUI);
    else
        EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
}

/// Heroes are built from their pieces in another panel.
void ChooseSkinPanelManager::OnCompositeBtn(int hero) {
    UIManager::close(*this);
    if (auto* panel = UIManager::open<ChooseHeroPanel>(UI_ChooseHeroPanel)) panel->initId = hero;
}
