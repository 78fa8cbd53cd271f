/*
 * Draws a gift as a picture with a number or as a hero, and below it one of three buttons. show()
 * and showHero() each hide the picture of the other, so a card can be filled again with a
 * different kind. setState() touches only the buttons, while prize() reads back which picture was
 * left active.
 */
#include "game/liveops/gifts/GiftCard.h"

#include "game/data/ConditionManager.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<GiftCard> registered{"GiftCard"};

Fields GiftCard::fields() {
    return Fields{child("name", &GiftCard::name_),
                  child("count", &GiftCard::count_),
                  child("gold", &GiftCard::gold_),
                  child("diamond", &GiftCard::diamond_),
                  child("hero", &GiftCard::hero_),
                  child("hero/herosprite", &GiftCard::herosprite_),
                  child("hero/skills/heart/hps", &GiftCard::hps_),
                  child("hero/skills", &GiftCard::skills_),
                  child("tips", &GiftCard::tips_),
                  child("button_ok", &GiftCard::button_ok),
                  child("button_complete", &GiftCard::button_complete),
                  child("button_disable", &GiftCard::button_disable)};
}

void GiftCard::show(Kind kind, int count) {
    hero_->hide();
    diamond_->setActive(kind == diamonds);
    gold_->object().setActive(kind != diamonds);
    // Coins and egg coins share one sprite, so the picture is set on each call. A hero passed to
    // this method would be drawn as coins; showHero() is the way for heroes.
    gold_->setPicture(kind == eggCoins ? "egg_coins"_picture : "coin"_picture);
    name_->setText(text(kind == diamonds   ? "result_reward_diamond"_tid
                        : kind == eggCoins ? "result_reward_7Day_gameCoinNum"_tid
                                           : "Golden"_tid));
    count_->setNumber(count);
}

void GiftCard::showHero(int heroId) {
    // There is no configuration for an unknown hero. The card then hides its pictures and clears
    // its texts, and returns before anything reads `shown`.
    const SkinItemConfig* shown = ConditionManager::Instance()->getSkinItemConfig(heroId);
    hero_->setActive(shown);
    diamond_->hide();
    gold_->object().hide();
    count_->setText("");
    if (!shown) return name_->setText("");
    name_->setText(text("skin_name_{skin.id}"_tids(heroId)));
    herosprite_->setPicture("portrait_{skin.skinId}"_pictures(shown->skinId));
    hps_->setNumber(shown->hp);
    // The same list fills the icons and the explanations, so both speak of the same skills.
    const auto known = skillsOf(*shown);
    showIcons(*skills_, known, 1);  // after the heart
    showLines(*tips_, known);
}

void GiftCard::setState(State state, bool isNext) {
    // Each state activates exactly one of the three objects, so no earlier button is left over.
    button_ok->object().setActive(state == ready);
    button_ok->object().get<Sprite>()->setPicture(isNext ? "button_orange"_picture : "button_green"_picture);
    const Colour shade = Colour::hex(isNext ? 0xb45c00 : 0x23822c);
    button_ok->object().at<Label>("text").setShadowColour(shade);
    button_ok->object().at<Label>("text").setOutlineColour(shade);
    button_complete->setActive(state == taken);
    button_disable->setActive(state == locked);
}

Object& GiftCard::prize() const {
    // Gold comes last as the fallback. It covers coins and egg coins.
    return hero_->isActive() ? *hero_ : diamond_->isActive() ? *diamond_ : gold_->object();
}
