#pragma once
#include "engine/widget/Label.h"
#include "game/data/heroes/SkinItemConfig.h"

struct HeroSkill;

/// Fills a line about a skill: its "icon", its "name" and a short text in "info".
void showSkill(const Object& line, const HeroSkill& skill);

// These show skills in a list, one in each place, and hide the places that are left over.
void showLines(const Object& list, const std::vector<HeroSkill>& skills);  ///< as `showSkill` fills them
/// A picture each. The first places of the list may show something else.
void showIcons(const Object& list, const std::vector<HeroSkill>& skills, std::size_t firstPlace = 0);

/// An icon of a hero's skill. A tap explains the skill.
class SkillIcon : public Component {
public:
    static auto fields() { return Fields{child("tips", &SkillIcon::tips_)}; }

    void show(const HeroSkill& skill);

private:
    Ref<Object> tips_;
};

/// A column with a hero's health and skills, beside an offer: `prefab/heroes/HeroFacts`.
class HeroFacts : public Component {
public:
    static auto fields() {
        return Fields{child("hps", &HeroFacts::hps_), child("skills", &HeroFacts::skills_),
                      field("weaponLast", &HeroFacts::isWeaponLast_)};
    }

    void show(const SkinItemConfig& hero);

private:
    Ref<Label> hps_;
    Ref<Object> skills_;
    bool isWeaponLast_ = false;
};
