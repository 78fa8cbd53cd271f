#pragma once
#include <string>

#include "engine/base/Colour.h"

/// A hero as the table "CSV/skin" describes it. Heroes and the skins that they can wear are the same kind of thing.
struct SkinItemConfig {
    int id = 0;
    std::string name;
    std::string skinId;    ///< number of its art: "char_" and this is its picture
    int hp = 0;            ///< health, in cells
    std::string skillIds;  ///< what it knows from the start, joined by ";"
    std::string skinDes;
    Colour colour;      ///< its own: of its hands, its trail
    int buy = 0;        ///< how one gets it; `HeroSkinManager` names the ways
    int skinPrice = 0;  ///< in coins or diamonds
    std::string unlockConditions;
    int skinType = 0;         ///< 1: a hero; else a legend
    int skinIndex = 0;        ///< order among its kind
    int skinNew = 0;          ///< 1: shown as new
    std::string deathshow;    ///< effect at its fall; empty for none
    float bloodposition = 0;  ///< height of the health bar
    // Templates and pictures of its own; "-1" for the usual ones
    std::string prefabName, handPrefab;
    int changeWeaponType = -1;  ///< the weapon that the hand and the shots below belong to
    std::string arrowPath, wuqiName, wuqi_icon;
    int spriteType = 0;  ///< 1: tall picture, 2: square

    bool hasWiQiIcon() const { return wuqi_icon != "-1"; }
};
