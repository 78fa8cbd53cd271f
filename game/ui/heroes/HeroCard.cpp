/*
 * Fills a hero's card and switches its parts on and off. `show` comes first, because `showUsed`
 * and `explainSkills` work from the hero and window that it stores. The back stays empty until the
 * first tap on the hero's window, while the bottom line changes through `showBelow`, which leaves
 * one of its three parts active.
 */
#include "game/ui/heroes/HeroCard.h"

#include "engine/object/Template.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/controls/Slider.h"
#include "engine/widget/layout/Grid.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<HeroCard> registered{"HeroCard"};

Fields HeroCard::fields() {
    return Fields{child("card/front", &HeroCard::front),
                  child("card/back", &HeroCard::back),
                  child("card/front/info", &HeroCard::windowSprite_),
                  child("card/front/herosprite", &HeroCard::herosprite),
                  child("card/front/name", &HeroCard::name_),
                  child("card/front/hps", &HeroCard::hps),
                  child("card/front/skills", &HeroCard::skills),
                  child("card/front/redot", &HeroCard::redot),
                  child("card/front/choose", &HeroCard::tag_),
                  child("card/front/note", &HeroCard::note_),
                  child("card/front/pieces", &HeroCard::pieces_),
                  child("choose_ok", &HeroCard::choose_ok),
                  child("ready", &HeroCard::ready_)};
}

/// The texts on the back are written when the card is turned, since few ever are.
void HeroCard::onCreate() { windowSprite_->object().get<Button>()->clicked.add(*this, &HeroCard::explainSkills); }

void HeroCard::show(const SkinItemConfig& hero, PictureName window) {
    hero_ = hero;
    window_ = window;
    windowSprite_->setPicture(window);
    herosprite->setPicture("portrait_{skin.skinId}"_pictures(hero.skinId));
    name_->setText(text("skin_name_{skin.id}"_tids(hero.id)));
    hps->setNumber(hero.hp);
    showIcons(*skills, skillsOf(hero));
}

void HeroCard::explainSkills() {
    // Children here mean that the skills are already written, so another tap does not add them
    // twice.
    if (!back->children().empty()) return;
    for (const HeroSkill& skill : skillsOf(hero_))
        if (Object* line = game().part<Templates>().copy("prefab/Skins/skill_info"_template, back.get()))
            showSkill(*line, skill);
    // Placed once, after all lines have been added.
    back->get<Grid>()->layOut();
}

void HeroCard::showUsed(bool isUsed) {
    const bool isOfChristmas = hero_.id == 203 || hero_.id == 204 || hero_.id == 207;
    const PictureName light = isOfChristmas ? "hero_window_christmas"_picture : "hero_window_gold"_picture;
    // Taking the light away brings back the window that `show` was given, which is why the card
    // stores it.
    windowSprite_->setPicture(isUsed ? light : window_);
    choose_ok->setActive(isUsed);
}

void HeroCard::showReady(bool isReady) { ready_->setActive(isReady); }
void HeroCard::showNew(bool isNew) { redot->setActive(isNew); }

void HeroCard::turnUp() {
    front->show();
    back->hide();
}

void HeroCard::showBelow(const Object& one) {
    // Objects are compared by address, so `one` has to be one of these three; with another object
    // all three would be hidden.
    for (Object* other : {&tag_->object(), &note_->object(), pieces_.get()}) other->setActive(other == &one);
}

PriceTag& HeroCard::showTag() {
    showBelow(tag_->object());
    return *tag_;
}

void HeroCard::showNote(std::string_view text) {
    showBelow(note_->object());
    note_->setText(text);
}

void HeroCard::showPieces(int held, int needed) {
    showBelow(*pieces_);
    // Raising `needed` to at least 1 avoids a division by zero: 5 of 20 gives 0.25, and 0 of 0
    // gives 0 / 1 = 0. The count beside the bar still shows `needed` as it was passed.
    pieces_->at<Slider>("bar").setValue(static_cast<float>(held) / static_cast<float>(std::max(needed, 1)));
    pieces_->at<Label>("count").setText(std::to_string(held) + " / " + std::to_string(needed));
}
