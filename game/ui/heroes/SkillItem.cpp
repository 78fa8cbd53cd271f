/*
 * Lists the heroes that the player owns and stores the choice of one in the profile. HeroChoice
 * fills one cell for each hero and listens to the clicked signal of its SkillItem. A tap on a cell
 * runs through that signal to HeroChoice::choose, which moves the selection and writes the
 * profile. A tap on a skill stays within the SkillItem, which shows a notice for a while.
 */
#include "game/ui/heroes/SkillItem.h"

#include "engine/base/Parse.h"
#include "game/core/text/readingTime.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/ui/heroes/HeroFacts.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<SkillItem> oneHero{"SkillItem"};
static const Registered<HeroChoice> allHeroes{"HeroChoice"};

Fields SkillItem::fields() {
    using Me = SkillItem;
    return Fields{child("herosprite", &Me::picture_), child("Select", &Me::select_),     child("skills", &Me::skills_),
                  child("notice", &Me::notice_),      child("notice/Label", &Me::text_), field("ground", &Me::ground_)};
}

void SkillItem::show(const SkinItemConfig& hero) {
    heroId_ = hero.id;
    parse(hero.skinId, art_);
    picture_->setPicture("portrait_{skin.skinId}"_pictures(hero.skinId));
    const std::vector<HeroSkill> known = skillsOf(hero);
    showIcons(*skills_, known);
    // Keeps the order of the icons, because a tap finds its text by the icon's place.
    for (const HeroSkill& skill : known) explained_.push_back(skill.info);
}

void SkillItem::OnSkillNoticeClick(Object& icon) {
    const auto index = static_cast<std::size_t>(icon.siblingIndex());
    // An icon without a text does nothing. A negative place becomes a huge number in the cast and
    // ends here, too.
    if (index >= explained_.size()) return;
    text_->setText(text(explained_[index]));
    notice_->show();
    // Stops the timer of an earlier tap, which would otherwise hide the new text too soon.
    cancel(&SkillItem::hideNotice);
    // Measures the text that is now in the label, so setText has to come first.
    after(readingTime(text_->text()), &SkillItem::hideNotice);
}

std::vector<SkinItemConfig> HeroChoice::ownHeroes() {
    std::vector<SkinItemConfig> own;
    for (const SkinItemConfig& hero : ConditionManager::Instance()->getSkinConfigItem())
        if (profile().getIsUnlockSkinId(hero.id)) own.push_back(hero);
    return own;
}

void HeroChoice::onCreate() {
    struct Own {
        SkinItemConfig hero;
        bool isEven;
    };
    std::vector<Own> own;
    // The size before each insertion is the hero's index, so the grounds alternate: the first is
    // even, the second odd.
    for (const SkinItemConfig& hero : ownHeroes()) own.push_back({hero, own.size() % 2 == 0});
    // Has to read the size before the list is moved into the cells below.
    object().setActive(own.size() > 1);
    cells_->show(std::move(own), [this](Object& cell, const Own& one) {
        constexpr Colour even = Colour::hex(0xb0cfff), odd = Colour::hex(0xdbe8fc);
        SkillItem& item = *cell.get<SkillItem>();
        cell.setName(std::to_string(one.hero.id));
        item.show(one.hero);
        item.setGround(one.isEven ? even : odd);
        item.clicked.add(*this, &HeroChoice::choose);
        if (one.hero.id != profile().getSkinId()) return;
        item.setSelected(true);
        chosen_ = item;
    });
}

void HeroChoice::choose(SkillItem& item) {
    if (isOver || chosen_ == &item) return;
    // Nothing is chosen yet if no cell matched the hero in the profile.
    if (chosen_) chosen_->setSelected(false);
    item.setSelected(true);
    chosen_ = item;
    profile().setSkinId(item.heroId());
    profile().SetSkinResID(item.art());
}
