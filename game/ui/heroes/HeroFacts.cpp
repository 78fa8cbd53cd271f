#include "game/ui/heroes/HeroFacts.h"

#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<SkillIcon> icon{"SkillIcon"};
static const Registered<HeroFacts> registered{"HeroFacts"};

void showSkill(const Object& line, const HeroSkill& skill) {
    line.at<Sprite>("icon").setPicture(skill.icon);
    line.at<Label>("name").setText(text(skill.title));
    line.at<Label>("info").setText(text(skill.info));
}

void SkillIcon::show(const HeroSkill& skill) {
    object().get<Sprite>()->setPicture(skill.icon);
    showSkill(*tips_, skill);
}

void HeroFacts::show(const SkinItemConfig& hero) {
    hps_->setNumber(hero.hp);
    auto known = skillsOf(hero);
    if (isWeaponLast_) std::ranges::reverse(known);
    for (std::size_t i = 0; i < skills_->children().size(); ++i) {
        Object& place = *skills_->children()[i];
        place.setActive(i < known.size() && known[i]);
        if (place.isActive()) place.get<SkillIcon>()->show(*known[i]);
    }
    skills_->get<Grid>()->layOut();
}
