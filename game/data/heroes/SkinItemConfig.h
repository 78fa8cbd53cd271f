#pragma once
#include <string>

#include "engine/base/Colour.h"

/// A hero as the table "CSV/skin" describes it. Heroes and the skins that they can wear are the same kind of thing.
struct SkinItemConfig {
    int id = 0;
    std::string name;
    std::string skinId;    ///< number of its artwork: "char_" followed by this is its picture
    int hp = 0;            ///< health, in cells
    std::string skillIds;  ///< the skills it starts with, joined by ";"
    std::string skinDes;
    Colour colour;      ///< colour of its hands and trail
    int buy = 0;        ///< how to get it: see `HeroSkinManager`
    int skinPrice = 0;  ///< in coins or diamonds
    std::string unlockConditions;
    int skinType = 0;         ///< 1: a hero; else a legend
    int skinIndex = 0;        ///< position among heroes of its type
    int skinNew = 0;          ///< 1: shown as new
    std::string deathshow;    ///< effect shown when it dies; empty for none
    float bloodposition = 0;  ///< height of the health bar
    // Its own templates and pictures; "-1" for the default ones
    std::string prefabName, handPrefab;
    int changeWeaponType = -1;  ///< the weapon to which the hand and the shots below belong
    std::string arrowPath, wuqiName, wuqi_icon;
    int spriteType = 0;          ///< 1: tall picture, 2: square
    float headX = 0, headY = 0;  ///< where a crown sits, unless at the top of the middle

    bool hasWiQiIcon() const { return wuqi_icon != "-1"; }
};
