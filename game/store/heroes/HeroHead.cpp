/*
 * Fills one entry of a hero list from the player's record and from the table row of that hero.
 * SetData sets the whole entry; showClicked and showSelected then change single marks, the latter
 * using what SetData remembered.
 */
#include "game/store/heroes/HeroHead.h"

#include "game/data/UserDataManager.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<HeroHead> registered{"HeroHead"};

Fields HeroHead::fields() {
    return Fields{child("picture", &HeroHead::uiSprite),
                  child("hero_Name", &HeroHead::heroName),
                  child("limit_Time", &HeroHead::limit_Time),
                  child("clicked_border", &HeroHead::clickedBorder),
                  child("selected_border", &HeroHead::selectedBorder),
                  child("redot", &HeroHead::redot),
                  child("piece", &HeroHead::piece),
                  child("piece/Label", &HeroHead::pieces_)};
}

void HeroHead::SetData(const HeroSkinSystem& hero) {
    const SkinItemConfig* row = HeroSkinManager::getSkinItemConfig(hero.hero_id);
    // Without a row in the table the entry keeps what it showed before.
    if (!row) return;
    heroId_ = hero.hero_id;
    isLent_ = HeroSkinManager::GetHeroOrigin(heroId_) == HeroSkinManager::HERO_SKIN_STA_LIMIT;
    uiSprite->setPicture("portrait_{skin.skinId}"_pictures(row->skinId));
    uiSprite->setGrey(!hero.isHasHero());
    heroName->setText(text("skin_name_{skin.id}"_tids(heroId_)));
    redot->setActive(hero._new);
    limit_Time->setActive(isLent_ && heroId_ != profile().getSkinId());
    piece->setActive(!hero.isHasHero());
    pieces_->setText(std::to_string(ownPieces(heroId_).held) + "x");
}

void HeroHead::showClicked(bool isIt) { clickedBorder->setActive(isIt); }

void HeroHead::showSelected(bool isIt) {
    selectedBorder->setActive(isIt);
    // The same rule as in SetData: the mark of a lent hero disappears while that hero is in use.
    // It relies on isLent_, so SetData has to come first.
    limit_Time->setActive(isLent_ && !isIt);
}
