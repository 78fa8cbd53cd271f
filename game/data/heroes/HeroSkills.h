#pragma once
#include <optional>
#include <vector>

#include "engine/object/Name.h"
#include "game/data/heroes/SkinItemConfig.h"

/// An ability that a hero has from the start, as shown on cards and panels.
struct HeroSkill {
    PictureName icon;
    TextId title, info;
};

/// All abilities of a hero, its weapon first. Skills missing from "CSV/skill" are empty.
std::vector<std::optional<HeroSkill>> skillsOf(const SkinItemConfig& hero);
