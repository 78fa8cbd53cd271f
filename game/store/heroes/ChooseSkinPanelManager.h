#pragma once
#include "engine/widget/layout/Cells.h"
#include "game/ui/UIType.h"
#include "game/ui/heroes/HeroCard.h"

/// The shop of heroes: a card for each, with the legends on a tab of their own. A tap selects a hero that is owned.
/// Others are bought with coins or diamonds, or their card shows where they come from.
class ChooseSkinPanelManager : public Component {
public:
    static auto actions() { return Actions{action("close", &ChooseSkinPanelManager::ButtonClose)}; }

    // Set by the code that opens the panel
    bool isSuper = false;     ///< begins with the tab of the legends
    UIType fromUI = UI_Null;  ///< the panel to open when this one is closed
    void SetFromUI(UIType from) { fromUI = from; }

    void onCreate() override;
    void onBegin() override;
    void ButtonClose();

    // Kept for others: the game itself calls none of these
    /// Begins with the first of these new heroes.
    void setNewHeroInfo(const std::vector<int>& heros);
    /// Takes the server's answer when it sells a hero. So far the shop sells them by itself.
    void skinResponce(const SkinItemConfig& hero, bool bSuccess, int errorCode);

private:
    static constexpr int normal = 1, super = 2;  // the numbers of the tabs in "CSV/skin"

    void fitToScreen();
    void showTab(int kind);
    void createSkinGrid(int kind);
    void resetGridItemInfo(int kind);
    void initSkinItem(HeroCard& card, const SkinItemConfig& hero);

    void refresh(HeroCard& card) const;
    void refreshAll();
    void RefreshHero();

    void selectSkinItemButtonCallback(HeroCard& card);
    void OnPurchaseButtonClick(const SkinItemConfig& hero);
    void buy(const SkinItemConfig& hero);
    void showBuyBoard(UIType store);
    void OnCompositeBtn(int hero);

    struct Tab {
        Ref<Object> scroll;
        Ref<Cells> grid;
    };
    Tab& tab(int kind) { return tabs_.at(static_cast<std::size_t>(kind) - 1); }

    std::array<Tab, 2> tabs_;
    Ref<Object> newLegend_;
    int shown_ = 0;  // the hero to scroll to first
};
