/*
 * Lists the heroes that are owned or begun, shows one of them large, and lets the player choose it
 * or build it from pieces. Two heads are remembered: lastClickedHead is the one shown large, and
 * the buttons act on it; lastSelectedHead is the one being played. RefreshHeadData rebuilds the
 * list and finds both again, look() moves the first, and SureButtonClick lets the second catch up.
 * Building asks the server, and takeHero enters the result before the page is refreshed.
 */
#include "game/store/heroes/ChooseHeroPanel.h"

#include "game/activities/HeroPrize.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Notices.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/data/news/LocalEmailManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/platform/KqTK.h"
#include "game/store/heroes/ChooseSkinPanelManager.h"
#include "game/store/heroes/HeroRoads.h"
#include "game/ui/Asking.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/heroes/HeroFeast.h"
#include "game/ui/shop/StoreFront.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TeamTipsSelected.h"

static const Registered<ChooseHeroPanel> registered{"ChooseHeroPanel"};

Fields ChooseHeroPanel::fields() {
    using Me = ChooseHeroPanel;
    return Fields{child("heroes/view/heads", &Me::allHeroHead),
                  child("stage/SureButton", &Me::sureButton),
                  child("stage/selected_icon", &Me::selectedIcon),
                  child("stage/figure/alive/hero", &Me::heroSkin),
                  child("stage/who/HeroName", &Me::heroName),
                  child("stage/who/hps", &Me::hpLabel),
                  child("SkillDes", &Me::skillDes),
                  child("stage/Piece", &Me::piece),
                  child("stage/Piece/pictureLabel", &Me::pieceProgress),
                  child("stage/ToGetButton", &Me::toGetButton),
                  child("stage/CompositeButton", &Me::compositeButton),
                  child("stage/Des", &Me::des_)};
}

static std::ptrdiff_t countOwned() {
    return std::ranges::count_if(HeroSkinManager::Instance()->skinSystemList(), &HeroSkinSystem::isHasHero);
}

void ChooseHeroPanel::onCreate() {
    RefreshHeadData();
    EventDispatcher::shared().AddEventListener(eEventRefreshSkinShopRedDot, *this, &ChooseHeroPanel::greetNewHeroes);
}

/// A sync may bring a new hero, for instance one that was built although the answer was lost.
void ChooseHeroPanel::greetNewHeroes() {
    // ClearNew raises the same event without adding a hero. Comparing the counts avoids rebuilding
    // the list for that.
    if (countOwned() != owned_) RefreshHeadData();
}

void ChooseHeroPanel::RefreshHeadData() {
    owned_ = countOwned();
    // Both are cleared before the cells are filled, because InitHead sets them again. An old head
    // left here could be unmarked by look() after it had gone from the list.
    lastClickedHead = lastSelectedHead = nullptr;
    allHero = GetTagsHero();
    allHeroHead->show(allHero,
                      [this](Object& cell, const HeroSkinSystem* hero) { InitHead(*cell.get<HeroHead>(), *hero); });
    if (!lastClickedHead && !allHero.empty())
        look(*allHeroHead->cell(0)->get<HeroHead>());  // the current hero was only lent
}

// The list of heroes

/// The current hero comes first, then new ones, then the others by the way to get them.
static int sortIndex(const HeroSkinSystem& hero) {
    // The position in this array is the rank: pieces give 2 + 0 = 2, onSale gives 2 + 4 = 6, and a
    // way that is not listed gives 2 + 5 = 7. Reordering the array reorders the page.
    constexpr std::array ways{HeroSkinManager::HERO_SKIN_STA_PIECE, HeroSkinManager::HERO_SKIN_STA_FIRST_PAY,
                              HeroSkinManager::HERO_SKIN_STA_DOUBLE_SCORE, HeroSkinManager::HERO_SKIN_STA_DOUBLE_DENIER,
                              HeroSkinManager::onSale};
    if (hero.hero_id == profile().getSkinId()) return 0;
    if (hero._new) return 1;
    const SkinItemConfig* row = HeroSkinManager::getSkinItemConfig(hero.hero_id);
    return 2 + static_cast<int>(std::ranges::find(ways, row ? row->buy : 0) - ways.begin());
}

std::vector<const HeroSkinSystem*> ChooseHeroPanel::GetTagsHero() {
    // The pointers lead into the manager's own list and own nothing, so they hold only as long as
    // its elements stay in place.
    std::vector<const HeroSkinSystem*> shown;
    for (const HeroSkinSystem& hero : HeroSkinManager::Instance()->skinSystemList())
        if (hero.isHasHero() || ownPieces(hero.hero_id).held > 0) shown.push_back(&hero);
    // Pairs compare by their first part, so skinIndex only decides between heroes of equal rank.
    // Two new heroes, both ranked 1, with skinIndex 8 and 3 appear as 3, then 8.
    const auto rank = [](const HeroSkinSystem* hero) {
        const SkinItemConfig* row = HeroSkinManager::getSkinItemConfig(hero->hero_id);
        return std::pair(sortIndex(*hero), row ? row->skinIndex : 0);
    };
    std::ranges::stable_sort(shown, {}, rank);
    return shown;
}

void ChooseHeroPanel::InitHead(HeroHead& head, const HeroSkinSystem& hero) {
    head.SetData(hero);
    head.clicked.add(*this, &ChooseHeroPanel::look);
    // The hero is asked for the current skin, not compared by hero_id, since the skin in use may
    // be another one of that hero.
    if (!hero.isHasSkin(profile().getSkinId())) return;
    look(head);
    head.showSelected(true);
    lastSelectedHead = head;
}

// The hero that is shown large

void ChooseHeroPanel::clickHeroById(int skinId) {
    // The cells were made from allHero, so a position in one is valid in the other. An id that is
    // not listed, such as the default -1 of initId, leaves the head chosen by onCreate.
    const auto hero = std::ranges::find(allHero, skinId, &HeroSkinSystem::hero_id);
    if (hero != allHero.end()) look(*allHeroHead->cell(hero - allHero.begin())->get<HeroHead>());
}

void ChooseHeroPanel::look(HeroHead& head) {
    // Another tap on the same head would only make the figure spring in again.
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
    heroSkin->object().hide();  // so that it springs in again
    heroSkin->object().show();
    heroSkin->show(hero.hero_id, hero.isHasHero());
    heroName->setText(text("skin_name_{skin.id}"_tids(hero.hero_id)));
    hpLabel->setNumber(row->hp);
    // An owned hero gets either the button or the icon, never both; one that is not owned gets
    // neither.
    sureButton->setActive(hero.isHasHero() && !isPlaying);
    selectedIcon->setActive(hero.isHasHero() && isPlaying);
    showLines(*skillDes, skillsOf(*row));
    showPieces(hero);
}

namespace {
/// Heroes with a story of their own about where their pieces come from.
constexpr std::pair<int, TextId> stories[]{
    {201, "login_activity_obtain_desc"_tid},
    {205, "login_activity_obtain_desc_19nyear"_tid},
    {206, "login_activity_obtain_desc_nianshou"_tid},
};

// A hero in the table, such as 201, always gets its own text; for the others the text is made from
// the prize.
std::string storyOf(int hero, const HeroPrize& prize) {
    const auto* story = std::ranges::find(stories, hero, &std::pair<int, TextId>::first);
    return story == std::end(stories) ? HeroRoads::whenBack(prize) : text(story->second);
}
}  // namespace

/// While no festival gives the pieces, a text about them replaces the button that leads there.
void ChooseHeroPanel::showPieces(const HeroSkinSystem& hero) {
    const HeroPrize prize = HeroPrize::of(hero.hero_id);
    const Pieces own = ownPieces(hero.hero_id);
    // With 3 of 10 pieces the progress shows, along with the way to more pieces or the text about
    // them. With 10 of 10 only the build button remains, and an owned hero shows none of these.
    const bool isMissing = !hero.isHasHero() && own.held < own.needed;
    piece->setActive(isMissing);
    pieceProgress->setText("[b12c08]" + std::to_string(own.held) + "[04285d]/" + std::to_string(own.needed));
    compositeButton->object().setActive(!hero.isHasHero() && !isMissing);
    toGetButton->setActive(isMissing && prize.isOn);
    des_->object().setActive(isMissing && !prize.isOn);
    des_->setText(storyOf(hero.hero_id, prize));
}

void ChooseHeroPanel::getPieces() { object().get<HeroRoads>()->lead(lastClickedHead->heroId()); }

// Building a hero from pieces

namespace {
struct Synthesis {
    int pieceId;
    WIRE(pieceId)
};

struct SynthesisSkinData {
    int code = 0;  // 1: it was built
    std::string changeValue;
    int skinId = 0;
    WIRE(code, changeValue, skinId)
};

// Touches no panel, so the hero can be entered even if the page has been left. Unlocking comes
// before selecting, because setSelectHeroSkin can refuse a hero.
void takeHero(const SynthesisSkinData& built) {
    if (built.code != 1) return;
    Rewards::Instance()->grant(built.changeValue, std::nullopt);
    profile().setUnlockSkinId(built.skinId, true);
    HeroSkinManager::Instance()->setSelectHeroSkin(built.skinId, built.skinId);
    HeroSkinManager::Instance()->SetHeroSkinNew(built.skinId);
    tellPlayer("composite_success"_tid);  // for who has left the page; on it, the feast says so in its place
    KqTK::TKEventOfValue(KqTK::TKE_1220_SYNTHESIS_SKIN, std::to_string(built.skinId));
}
}  // namespace

// Checks the pieces, asks the server, and updates the page only after a confirmed success. The
// hero is read once at the start, so a tap on another head during the wait does not change the
// request.
Routine ChooseHeroPanel::SynthesisLogic() {
    const int hero = lastClickedHead->heroId();
    const auto* row = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItem(hero);
    // The page may show an older state, so the pieces are counted again before anything is sent.
    if (!row || ownPieces(hero).held < row->pieceNum) co_return;
    // Lives until the routine ends, so it covers the whole wait and is released on every way out.
    const Asking asked(*compositeButton);
    const auto built =
        co_await claim<SynthesisSkinData>(NetConfig::HttpTaskType_Synthesis_Skin, Synthesis{row->pieceId}, takeHero);
    // No answer and a refusal look the same to the player, but only a refusal starts a sync: it
    // shows that the server was reached and disagrees with the state here.
    if (!built || built->code != 1) {
        if (built.isAnswered()) AccountSync::Instance()->syncUserData();  // it may have been built on another device
        co_return tellNoAnswer();
    }
    // The new hero is now owned and current, so the list is sorted anew. This also updates owned_,
    // so a later sync event with the same count does not rebuild it again.
    RefreshHeadData();
    HeroFeast::celebrate(built->skinId);
}

// Choosing the hero to play

void ChooseHeroPanel::SureButtonClick() {
    if (!lastClickedHead) return;
    const int hero = lastClickedHead->heroId();
    // If the choice is refused, the marks stay on the hero that is still being played.
    if (!HeroSkinManager::Instance()->setSelectHeroSkin(hero, hero)) return;
    // The old mark is removed before the new one is set. If both are the same head, the other
    // order would leave it unmarked.
    if (lastSelectedHead) lastSelectedHead->showSelected(false);
    lastClickedHead->showSelected(true);
    lastSelectedHead = lastClickedHead;
    // Swaps the button for the icon directly; RefreshHeroSkillData would give the same result but
    // replay the figure's entrance.
    sureButton->hide();
    selectedIcon->show();
}

// Leaving the page counts as having seen everything on it. The marks of heroes and of their skins
// are cleared together, and the event follows last so that listeners find them gone.
void ChooseHeroPanel::ClearNew() {
    for (HeroSkinSystem& hero : HeroSkinManager::Instance()->skinSystemList()) {
        hero._new = false;
        for (HeroSkinNexusItem& skin : hero.skinList) skin._new = false;
    }
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
}

void ChooseHeroPanel::OnSkinShop() {
    ClearNew();
    UIManager::close(*this);
    // The skin shop is told where the player came from, so that it can lead back here.
    if (auto* shop = UIManager::open<ChooseSkinPanelManager>(UI_ChooseSkinPanel)) shop->SetFromUI(UI_ChooseHeroPanel);
}

void ChooseHeroPanel::ClosePanelLogic() {
    ClearNew();
    UIManager::close(*this);
    EventDispatcher::shared().InvokeEvent(eEventRefreshHomeGlodAndDiamond);
    Openings::Instance()->offerAt(Openings::heroesLeft);
    EventDispatcher::shared().InvokeEvent(eEventActivityEggBtnRefresh);
    LocalEmailManager::Instance()->TrySyncNewEamil();
}

// SureButtonClick works on lastClickedHead, so the current hero has to be looked up first.
void ChooseHeroPanel::InitHeadBeSelected() {
    clickHeroById(profile().getSkinId());
    SureButtonClick();
}

void ChooseHeroPanel::showBuyBoard(int type) {
    auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(type == 0 ? TeamTipsSelected::moreCoins : TeamTipsSelected::moreDiamonds);
    // The store is settled now and kept by value, since the answer comes after this function has
    // returned. Any button but yes opens no store.
    dialog->setButtonCallback([store = type == 0 ? UI_GlodCoinStore : UI_DiamondStore](int, int button) {
        if (button != TeamTipsSelected::yes) return;
        UIManager::PopUI();
        StoreFront::open(store, UI_Null);
    });
}
