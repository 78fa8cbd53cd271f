/*
 * Keeps a list of heroes with the skins of each, and tells what the player owns, borrows, can buy
 * and wears. One of the init methods has to fill the list before heroes or skins are looked up in
 * it. Ownership is not stored there: the questions about it go through GetHeroSta to the profile
 * and the new-player card. Skins share the ids and the configuration of heroes, so one check
 * serves both. A purchase pays, unlocks, selects and marks as new, in this order.
 */
#include "game/data/heroes/HeroSkinManager.h"

#include <algorithm>

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/StringBuffer.h"
#include "game/core/text/Table.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/skills/LoadSkill.h"

template class Singleton<HeroSkinManager>;

// A hero lent for a limited time counts as owned too, so it can be selected and is included in
// HeroHasNum.
static bool isOwned(int hero_id) { return HeroSkinManager::GetHeroSta(hero_id) != HeroSkinManager::HERO_SKIN_STA_LOCK; }

bool HeroSkinNexusItem::isHasSkin() const { return isOwned(skin_hero_id); }
int HeroSkinNexusItem::getCurHeroSta() const { return HeroSkinManager::GetHeroSta(skin_hero_id); }

bool HeroSkinSystem::isHasHero() const { return isOwned(hero_id); }
bool HeroSkinSystem::isHasSkin(int skin_id) const { return getSkinItem(skin_id) && isOwned(skin_id); }
int HeroSkinSystem::getCurSkinSta() const { return HeroSkinManager::GetHeroSta(hero_id); }

const HeroSkinNexusItem* HeroSkinSystem::getSkinItem(int skin_id) const {
    const auto skin = std::ranges::find(skinList, skin_id, &HeroSkinNexusItem::skin_hero_id);
    return skin == skinList.end() ? nullptr : &*skin;
}

std::string HeroSkinSystem::getMessage() const {
    StringBuffer text;
    const auto yesNo = [](bool yes) { return yes ? "True" : "False"; };
    text.append("英雄 " + std::to_string(hero_id) + "共" + std::to_string(skinList.size()) + "个皮肤该 英雄 是否拥有" +
                yesNo(isHasHero()));
    for (std::size_t i = 0; i < skinList.size(); ++i)
        text.append("第" + std::to_string(i) + "个皮肤是" + std::to_string(skinList[i].skin_hero_id) + "是否拥有" +
                    yesNo(skinList[i].isHasSkin()));
    return text.getMessage();
}

void HeroSkinManager::initSkinItemSystem() {
    // A second call must not read the table again.
    if (!skinSystemList_.empty()) return;
    for (const Table::Row& row : Table("CSV/hero_skin_config", 1)) {
        int hero;
        if (!parse(row[0], hero)) {
            row.tell("'" + std::string(row[0]) + "' is no hero");
            continue;
        }
        // Rows with the same hero are merged into one system.
        HeroSkinSystem* system = getSkinSystem(hero);
        if (!system) system = &skinSystemList_.emplace_back(HeroSkinSystem{.hero_id = hero});
        // Words that are no numbers and repeated skins are skipped: "101:102:101" gives two skins.
        for (std::string_view part : split(row[1], ':'))
            if (int skin; parse(part, skin) && !system->getSkinItem(skin)) system->skinList.push_back({hero, skin});
    }
}

// Adds heroes without any skins, so isHasSkin is false for them and they cannot be selected. Once
// the list has entries, initSkinItemSystem does nothing.
void HeroSkinManager::initSkinHeroSystem() {
    Debugger::Log("注意 本逻辑 为测试逻辑  因为有些英雄已经不能当英雄 要当皮肤了");
    for (const SkinItemConfig& skin : LoadSkill::getSkinConfigList()) skinSystemList_.push_back({.hero_id = skin.id});
}

/// Whether the new-player card lends this hero.
static bool isLent(const SkinItemConfig& hero) {
    const NewPlayerCard& card = *NewPlayerCard::Instance();
    return card.ActivityNewPlayerCardIsOpen() && card.GetNewCardIsOpen() &&
           hero.buy == HeroSkinManager::HERO_SKIN_STA_COIN;
}

// Owning comes before lending: a bought hero stays unlocked whether or not the card is open. An id
// that is neither owned nor configured is locked.
int HeroSkinManager::GetHeroSta(int hero_id) {
    if (profile().getIsUnlockSkinIdNeedLogic(hero_id)) return HERO_SKIN_STA_UNLOCK;
    const SkinItemConfig* hero = getSkinItemConfig(hero_id);
    if (!hero || !isLent(*hero)) return HERO_SKIN_STA_LOCK;
    Debugger::Log("英雄 " + std::to_string(hero_id) + "限时");
    return HERO_SKIN_STA_LIMIT;
}

int HeroSkinManager::GetHeroOrigin(int hero_id) {
    const SkinItemConfig* hero = getSkinItemConfig(hero_id);
    if (!hero) return HERO_SKIN_STA_OTHER;
    if (isLent(*hero) && !profile().getIsUnlockSkinIdNeedLogic(hero_id)) return HERO_SKIN_STA_LIMIT;
    // Compares by the order of the constants, so a new one placed inside either range is accepted
    // as a way to get a hero.
    const bool isWay = (hero->buy >= HERO_SKIN_STA_LOGIN && hero->buy <= HERO_SKIN_STA_FIRST_PAY) ||
                       (hero->buy >= HERO_SKIN_STA_PIECE && hero->buy <= HERO_SKIN_STA_DOUBLE_SCORE);
    return isWay ? hero->buy : HERO_SKIN_STA_OTHER;
}

const SkinItemConfig* HeroSkinManager::getSkinItemConfig(int hero_skin_id) {
    return LoadSkill::getSkinItemConfigOfKey(hero_skin_id);
}

// The pointer leads into the list and is valid only until an init method adds to it.
HeroSkinSystem* HeroSkinManager::getSkinSystem(int hero_id) {
    const auto hero = std::ranges::find(skinSystemList_, hero_id, &HeroSkinSystem::hero_id);
    return hero == skinSystemList_.end() ? nullptr : &*hero;
}

HeroSkinNexusItem* HeroSkinManager::getSkinNexus(int skin_id) {
    for (HeroSkinSystem& hero : skinSystemList_)
        for (HeroSkinNexusItem& skin : hero.skinList)
            if (skin.skin_hero_id == skin_id) return &skin;
    return nullptr;
}

bool HeroSkinManager::isHasHero(int hero_id) {
    const HeroSkinSystem* hero = getSkinSystem(hero_id);
    return hero && hero->isHasHero();
}

bool HeroSkinManager::isHasSkin(int hero_id, int skin_id) {
    const HeroSkinSystem* hero = getSkinSystem(hero_id);
    return hero && hero->isHasSkin(skin_id);
}

int HeroSkinManager::HeroHasNum() const {
    return static_cast<int>(std::ranges::count_if(skinSystemList_, &HeroSkinSystem::isHasHero));
}

bool HeroSkinManager::buyHero(const SkinItemConfig& hero) {
    const bool isForCoins = hero.buy == HERO_SKIN_STA_COIN;
    // Checked first because spending stops at 0 instead of failing: with 300 coins, a price of 500
    // would take the 300 and still unlock the hero. Whatever is not sold for coins costs diamonds.
    if ((isForCoins ? profile().CoinNum() : profile().DiamondNum()) < hero.skinPrice) return false;
    isForCoins ? profile().costCoin(hero.skinPrice) : profile().costDiamonds(hero.skinPrice);
    profile().setUnlockSkinId(hero.id, true);
    Utils::saveLog("buy hero " + std::to_string(hero.id) + " for " + std::to_string(hero.skinPrice) +
                   (isForCoins ? " gold, left " : " diamond, left ") + profile().moneyText());
    // Has to follow the unlocking, since a locked skin is refused. It also needs the hero's own id
    // among its skins; without that the purchase stands, but the selection stays as it was.
    setSelectHeroSkin(hero.id, hero.id);
    SetHeroSkinNew(hero.id);
    return true;
}

bool HeroSkinManager::setSelectHeroSkin(int hero_id, int skin_id) {
    if (!isHasSkin(hero_id, skin_id)) return false;
    const SkinItemConfig* skin = getSkinItemConfig(skin_id);
    int art;
    // Read before anything is set, so that the skin and its art change together or not at all.
    if (!skin || !parse(skin->skinId, art)) return false;
    profile().setSkinId(skin->id);
    profile().SetSkinResID(art);
    return true;
}

void HeroSkinManager::SetHeroSkinNew(int skin_id) {
    HeroSkinNexusItem* skin = getSkinNexus(skin_id);
    if (!skin) return Debugger::LogError("hero_skin_config 表有可能 出错，请查看具体表的填写~~~~~~~");
    // The hero is marked along with the skin. Its system is found because initSkinItemSystem gives
    // each skin the id of the hero that it is listed under. The event comes last, when both marks
    // are set.
    skin->_new = getSkinSystem(skin->hero_id)->_new = true;
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
}

std::array<int, 4> HeroSkinManager::GetSpriteWDByHero(int spriteType) {
    switch (spriteType) {
        case NORMAL_SPRITE_TYPE: return {269, 386, 150, 215};
        case BIG_SPRITE_TYPE: return {350, 350, 210, 210};
        // An unknown type gives four zeros.
        default: return {};
    }
}

std::string HeroSkinManager::getMessage() const {
    StringBuffer text;
    text.append("共" + std::to_string(skinSystemList_.size()) + "个英雄");
    for (std::size_t i = 0; i < skinSystemList_.size(); ++i)
        text.append("第" + std::to_string(i) + "个英雄信息").append(skinSystemList_[i].getMessage());
    return text.getMessage();
}
