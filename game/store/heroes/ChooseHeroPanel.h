#pragma once
#include "engine/widget/controls/Button.h"
#include "engine/widget/layout/Cells.h"
#include "game/store/heroes/HeroHead.h"
#include "game/ui/heroes/StandingHero.h"

/// Here the player chooses the hero to play, among those owned and those with some of their pieces. The one that was
/// tapped is shown large, with its health and skills.
class ChooseHeroPanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("choose", &ChooseHeroPanel::SureButtonClick),
                       action("composite", &ChooseHeroPanel::composite), action("shop", &ChooseHeroPanel::OnSkinShop),
                       action("get pieces", &ChooseHeroPanel::getPieces),
                       action("close", &ChooseHeroPanel::ClosePanelLogic)};
    }

    int initId = -1;  ///< the hero to show first; -1: the current one

    void onCreate() override;
    void onBegin() override { clickHeroById(initId); }

    /// The heroes in the list, in their order.
    static std::vector<const HeroSkinSystem*> GetTagsHero();
    void clickHeroById(int skinId);
    void SureButtonClick();
    void OnSkinShop();
    /// Leads to where the pieces of the shown hero can be won.
    void getPieces();
    void ClosePanelLogic();

    // Kept for others: the game itself calls none of these
    /// Shows and selects the current hero.
    void InitHeadBeSelected();
    /// Offers to buy coins (0) or diamonds.
    static void showBuyBoard(int type);

private:
    void composite() { run(SynthesisLogic()); }
    Routine SynthesisLogic();
    void RefreshHeadData();
    void greetNewHeroes();
    void InitHead(HeroHead& head, const HeroSkinSystem& hero);
    void look(HeroHead& head);
    void RefreshHeroSkillData(const HeroSkinSystem& hero);
    void showPieces(const HeroSkinSystem& hero);
    static void ClearNew();

    Ref<Cells> allHeroHead;
    std::vector<const HeroSkinSystem*> allHero;
    Ref<Object> sureButton, selectedIcon, toGetButton, piece, skillDes;
    Ref<Button> compositeButton;
    Ref<Label> hpLabel, heroName, pieceProgress, des_;
    Ref<StandingHero> heroSkin;
    Ref<HeroHead> lastClickedHead, lastSelectedHead;
    std::ptrdiff_t owned_ = 0;  // the number of heroes when the list was made
};
