#pragma once
#include <vector>

#include "engine/object/Name.h"
#include "game/data/heroes/SkinItemConfig.h"

/// An ability that a hero has from the start, as shown on cards and panels.
struct HeroSkill {
    PictureName icon;
    TextId title, info;
};

/// All abilities of a hero, its weapon first. Skills that the table of skills lacks are left out.
std::vector<HeroSkill> skillsOf(const SkinItemConfig& hero);
