#pragma once
#include <optional>
#include <vector>

#include "engine/object/Name.h"
#include "game/data/heroes/SkinItemConfig.h"

/// Something that a hero can do from the start, as cards and panels show it.
struct HeroSkill {
    PictureName icon;
    TextId title, info;
};

/// All of them, its weapon first. One that "CSV/skill" lacks leaves its place empty.
std::vector<std::optional<HeroSkill>> skillsOf(const SkinItemConfig& hero);
