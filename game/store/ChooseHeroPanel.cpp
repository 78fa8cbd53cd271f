/*
 * Lists the heroes that the player has or holds pieces of, shows the details of the one looked at
 * and lets the player put an owned one into play. onCreate fills allHero before the list, whose
 * cells follow the same order, and InitHead opens the hero in play without a click. Clicks,
 * clickHeroById and InitHead all go through look, which moves the highlight and refreshes the
 * details. lastClickedHead is the head looked at and lastSelectedHead the one in play;
 * SureButtonClick makes the second follow the first.
 */
#include "game/store/ChooseHeroPanel.h"

#include "engine/base/Parse.h"
#include "game/core/EventDispatcher.h"
#include "game/data/LocalEmailManager.h"
#include "game/data/SkillTables.h"
#include "game/data/SkinHeroPieceDicManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/LanguageManager.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"

static const Registered<ChooseHeroPanel> registered{"ChooseHeroPanel"};

Fields ChooseHeroPanel::fields() {
    using Me = ChooseHeroPanel;
    return Fields{child("heroes/view/heads", &Me::heads_),
                  child("stage/SureButton", &Me::sureButton),
                  child("stage/selected_icon", &Me::selectedIcon),
                  child("stage/figure/alive/hero", &Me::heroSkin),
                  child("stage/who/HeroName", &Me::heroName),
                  child("stage/who/hps", &Me::hpLabel),
                  child("SkillDes", &Me::skillDes),
                  child("stage/Piece", &Me::piece),
                  child("stage/Piece/pictureLabel", &Me::pieceProgress),
                  child("stage/Des", &Me::des_)};
}

void ChooseHeroPanel::onCreate() {
    allHero = GetTagsHero();
    heads_->show(allHero, [this](Object& cell, const HeroSkinSystem* hero) { InitHead(*cell.get<HeroHead>(), *hero); });
}

// Who is shown

/// The one that plays comes first, then the new ones, then by the way in which one gets them.
static int sortIndex(const HeroSkinSystem& hero) {
    constexpr std::array ways{6, 3, 8, 7, 4};
    if (hero.hero_id == profile().getSkinId()) return 0;
    if (hero._new) return 1;
    const SkinItemConfig* row = HeroSkinManager::getSkinItemConfig(hero.hero_id);
    // A way that is not listed, or a hero without a row, comes last: find returns the end, which
    // gives 2 + 5 = 7, while a buy of 3 gives 2 + 1 = 3.
    return 2 + static_cast<int>(std::ranges::find(ways, row ? row->buy : 0) - ways.begin());
}

std::vector<const HeroSkinSystem*> ChooseHeroPanel::GetTagsHero() {
    std::vector<const HeroSkinSystem*> shown;
    // The pointers lead into the manager's own list, so allHero is valid only as long as that list
    // does not move its elements.
    for (const HeroSkinSystem& hero : HeroSkinManager::Instance()->skinSystemList())
        if (hero.isHasHero() || ownPieces(hero.hero_id).held > 0) shown.push_back(&hero);
    const auto rank = [](const HeroSkinSystem* hero) {
        const SkinItemConfig* row = HeroSkinManager::getSkinItemConfig(hero->hero_id);
        return std::pair(sortIndex(*hero), row ? row->skinIndex : 0);
    };
    // Heroes of equal rank are ordered by skinIndex, and those that still tie keep the manager's
    // order because the sort is stable.
    std::ranges::stable_sort(shown, {}, rank);
    return shown;
}

void ChooseHeroPanel::InitHead(HeroHead& head, const HeroSkinSystem& hero) {
    head.SetData(hero);
    head.clicked.add(*this, &ChooseHeroPanel::look);
    // Only the hero that has the skin in play goes on to be opened and marked as selected; the
    // other heads are merely filled.
    if (!hero.isHasSkin(profile().getSkinId())) return;
    look(head);
    head.showSelected(true);
    lastSelectedHead = head;
}

// The one that is looked at

void ChooseHeroPanel::clickHeroById(int skinId) {
    const auto hero = std::ranges::find(allHero, skinId, &HeroSkinSystem::hero_id);
    // The position in allHero is also the number of the cell, so the third hero is in cell 2. An
    // id that is not shown is ignored.
    if (hero != allHero.end()) look(*heads_->cell(hero - allHero.begin())->get<HeroHead>());
}

void ChooseHeroPanel::look(HeroHead& head) {
    // Another click on the same head does nothing; otherwise the figure would be hidden and spring
    // in again.
    if (lastClickedHead == &head) return;
    if (lastClickedHead) lastClickedHead->showClicked(false);
    head.showClicked(true);
    lastClickedHead = head;
    if (const HeroSkinSystem* hero = HeroSkinManager::Instance()->getSkinSystem(head.heroId()))
        RefreshHeroSkillData(*hero);
}

void ChooseHeroPanel::RefreshHeroSkillData(const HeroSkinSystem& hero) {
    const SkinItemConfig* row = HeroSkinManager::getSkinItemConfig(hero.hero_id);
    if (!row) return;
    const bool isPlaying = hero.hero_id == profile().getSkinId();
    heroSkin->object().hide();  // it springs in again
    heroSkin->object().show();
    heroSkin->show(hero.hero_id, hero.isHasHero());
    heroName->setText(text("skin_name_{skin.id}"_tids(hero.hero_id)));
    hpLabel->setNumber(row->hp);
    // An owned hero shows either the button or the icon, depending on whether it is in play; one
    // that is not owned shows neither.
    sureButton->setActive(hero.isHasHero() && !isPlaying);
    selectedIcon->setActive(hero.isHasHero() && isPlaying);
    showSkills(*row);
    showPieces(hero);
}

/// A line for each thing that it can do from the start.
void ChooseHeroPanel::showSkills(const SkinItemConfig& hero) {
    const std::span<Object* const> lines = skillDes->children();
    std::size_t used = 0;
    for (const std::string_view part : split(hero.skillIds, ';')) {
        int id = 0;
        const SkillData* skill = parse(part, id) ? SkillTables::shared().find(id) : nullptr;
        // A part that is not a number or has no skill uses up no line, and skills beyond the last
        // line are dropped. If only 3 and 5 exist, "3;x;5" fills the first two lines.
        if (!skill || used == lines.size()) continue;
        const Object& line = *lines[used++];
        line.at<Sprite>("icon").setPicture("{skill.icon}"_pictures(skill->icon));
        line.at<Label>("name").setText(text("skill_content_title_{skill.ContentID}"_tids(skill->ContentID)));
        line.at<Label>("info").setText(text("skill_content_des_{skill.ContentID}"_tids(skill->ContentID)));
    }
    // Lines that the previous hero filled and this one does not need must be hidden, or they would
    // keep its skills.
    for (std::size_t i = 0; i < lines.size(); ++i) lines[i]->setActive(i < used);
}

void ChooseHeroPanel::showPieces(const HeroSkinSystem& hero) {
    constexpr std::pair<int, TextId> events[]{{201, "login_activity_obtain_desc"_tid},
                                              {206, "login_activity_obtain_desc_nianshou"_tid},
                                              {205, "login_activity_obtain_desc_19nyear"_tid}};
    const Pieces own = ownPieces(hero.hero_id);
    // Pieces are missing only below the needed number: with 10 of 10 held, the progress is hidden
    // even though the hero is not owned yet.
    const bool isMissing = !hero.isHasHero() && own.held < own.needed;
    piece->setActive(isMissing);
    pieceProgress->setText("[b12c08]" + std::to_string(own.held) + "[04285d]/" + std::to_string(own.needed));
    const auto* event = std::ranges::find(events, hero.hero_id, &std::pair<int, TextId>::first);
    // The event's text needs both conditions: the hero is one of the three above and still lacks
    // pieces.
    des_->object().setActive(isMissing && event != std::end(events));
    if (event != std::end(events)) des_->setText(text(event->second));
}

// Choosing

void ChooseHeroPanel::SureButtonClick() {
    if (!lastClickedHead) return;
    const int hero = lastClickedHead->heroId();
    // If the manager refuses the choice, the marks and the button stay as they were.
    if (!HeroSkinManager::Instance()->setSelectHeroSkin(hero, hero)) return;
    // The old mark goes before the new one is set, so if both are the same head, it ends up
    // marked.
    if (lastSelectedHead) lastSelectedHead->showSelected(false);
    lastClickedHead->showSelected(true);
    lastSelectedHead = lastClickedHead;
    sureButton->hide();
    selectedIcon->show();
}

void ChooseHeroPanel::ClearNew() {
    for (HeroSkinSystem& hero : HeroSkinManager::Instance()->skinSystemList()) {
        // The loops go by reference, so the flags are cleared in the manager's own data. The event
        // follows when all are cleared, so that a listener reading them finds none set.
        hero._new = false;
        for (HeroSkinNexusItem& skin : hero.skinList) skin._new = false;
    }
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
}

void ChooseHeroPanel::ClosePanelLogic() {
    ClearNew();
    // What follows the close uses shared objects only and no member of this panel. Keep it that
    // way, so that nothing depends on the panel still being there.
    UIManager::close(*this);
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
    Promotions::Instance()->StartForceLogic(Promotions::FOUI_HERO_CHOICE_FIRST_BACK, Promotions::NEED_POP_TYPE);
    EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
    LocalEmailManager::Instance()->TrySyncNewEamil();
}
