#pragma once
#include "engine/widget/controls/Button.h"
#include "engine/widget/layout/Cells.h"
#include "game/store/heroes/HeroHead.h"
#include "game/ui/heroes/StandingHero.h"

/// Here the player chooses the hero that plays, among the own ones and those of which some pieces are there. The one
/// that was tapped is shown large, with its health and what it can do.
class ChooseHeroPanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("choose", &ChooseHeroPanel::SureButtonClick),
                       action("composite", &ChooseHeroPanel::composite), action("shop", &ChooseHeroPanel::OnSkinShop),
                       action("get pieces", &ChooseHeroPanel::getPieces),
                       action("close", &ChooseHeroPanel::ClosePanelLogic)};
    }

    int initId = -1;  ///< the hero to be looked at first; -1: the one that plays

    void onCreate() override;
    void onBegin() override { clickHeroById(initId); }

    /// Those that are shown, in their order.
    static std::vector<const HeroSkinSystem*> GetTagsHero();
    void clickHeroById(int skinId);
    void SureButtonClick();
    void OnSkinShop();
    /// Leads to where the pieces of this hero are won.
    void getPieces();
    void ClosePanelLogic();

    /// The hero that plays is looked at and chosen.
    void InitHeadBeSelected();
    /// Some more coins (0) or diamonds? The store then leads back here.
    static void showBuyBoard(int type);

private:
    void composite() { run(SynthesisLogic()); }
    Routine SynthesisLogic();
    void RefreshHeadData();
    void greetNewHeroes();
    void InitHead(HeroHead& head, const HeroSkinSystem& hero);
    void look(HeroHead& head);
    void RefreshHeroSkillData(const HeroSkinSystem& hero);
    void showSkills(const SkinItemConfig& hero);
    void showPieces(const HeroSkinSystem& hero);
    static void ClearNew();

    Ref<Cells> heads_;
    std::vector<const HeroSkinSystem*> allHero;
    Ref<Object> sureButton, selectedIcon, toGetButton, piece, skillDes;
    Ref<Button> compositeButton;
    Ref<Label> hpLabel, heroName, pieceProgress, des_;
    Ref<StandingHero> heroSkin;
    Ref<HeroHead> lastClickedHead, lastSelectedHead;
    std::ptrdiff_t owned_ = 0;  // heroes, when the list was made
};
