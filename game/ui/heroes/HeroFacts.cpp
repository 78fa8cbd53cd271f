/*
 * Shows a hero's skills in places that already exist in a list. The functions for lines and icons
 * and HeroFacts::show share one helper, fill, and differ in what they write into a place.
 * HeroFacts hands each skill on to the SkillIcon in that place, which sets its own picture and
 * fills its tips in advance.
 */
#include "game/ui/heroes/HeroFacts.h"

#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/data/heroes/HeroSkills.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<SkillIcon> skillIcon{"SkillIcon"};
static const Registered<HeroFacts> registered{"HeroFacts"};

void showSkill(const Object& line, const HeroSkill& skill) {
    line.at<Sprite>("icon").setPicture(skill.icon);
    line.at<Label>("name").setText(text(skill.title));
    line.at<Label>("info").setText(text(skill.info));
}

// Pairs place firstPlace + n with skill n. With 5 places, firstPlace 1 and 2 skills, place 0 is
// left alone, places 1 and 2 show the skills, and 3 and 4 are hidden. Skills beyond the last place
// are not shown.
template <class Show>
static void fill(const Object& list, const std::vector<HeroSkill>& skills, std::size_t firstPlace, Show show) {
    for (std::size_t place = firstPlace; place < list.children().size(); ++place) {
        Object& shown = *list.children()[place];
        const std::size_t skill = place - firstPlace;
        shown.setActive(skill < skills.size());
        if (shown.isActive()) show(shown, skills[skill]);
    }
    // Comes last, when it is settled which places are visible.
    list.get<Grid>()->layOut();
}

void showLines(const Object& list, const std::vector<HeroSkill>& skills) { fill(list, skills, 0, &showSkill); }

void showIcons(const Object& list, const std::vector<HeroSkill>& skills, std::size_t firstPlace) {
    fill(list, skills, firstPlace,
         [](const Object& icon, const HeroSkill& skill) { icon.get<Sprite>()->setPicture(skill.icon); });
}

void SkillIcon::show(const HeroSkill& skill) {
    object().get<Sprite>()->setPicture(skill.icon);
    showSkill(*tips_, skill);
}

void HeroFacts::show(const SkinItemConfig& hero) {
    hps_->setNumber(hero.hp);
    auto known = skillsOf(hero);
    // Turns the whole order round, in a copy that belongs to this call.
    if (isWeaponLast_) std::ranges::reverse(known);
    fill(*skills_, known, 0, [](const Object& icon, const HeroSkill& skill) { icon.get<SkillIcon>()->show(skill); });
}
