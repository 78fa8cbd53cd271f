/*
 * Answers questions about arenas from one constant table that holds each arena's name, folder,
 * look, colour, score factor and unlock text. Functions without a parameter use the current arena,
 * the others the one they are given. Paths are only put together here, as folder plus table name;
 * no file is opened.
 */
#include "game/arena/AgeManager.h"

#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"

template class Singleton<AgeManager>;

namespace {

struct Arena {
    TextId tid;
    const char* folder;  // folder of its tables
    TemplateName look;
    Colour colour;
    int times;
    const char* unlockContent;
};

// Rows are found by the value of `EArenaType`, so their order must follow that enum. `at` throws
// for a value beyond the last row.
constexpr std::array<Arena, UserArenaData::MAXARENANUMBER> arenas{{
    {TextId(), "CSV/", "prefab/Obstacle/low/Look"_template, Colour::hex(0x4390FE), 1, ""},
    {"arena_low"_tid, "CSV/arena_low/", "prefab/Obstacle/low/Look"_template, Colour::hex(0x4390FE), 1, ""},
    {"arena_heigh"_tid, "CSV/arena_heigh/", "prefab/Obstacle/high/Look"_template, Colour::hex(0x69B22F), 1,
     "初级竞技场达到10000分"},
    {"arena_hot"_tid, "CSV/arena_hot/", "prefab/Obstacle/hot/Look"_template, Colour::hex(0xE9D33E), 1,
     "高级竞技场达到20000分"},
    {"arena_dark"_tid, "CSV/arena_dark/", "prefab/Obstacle/dark/Look"_template, Colour::hex(0x7343FE), 1,
     "火力全开竞技场在线模式击败200个敌人，或离线模式击败400个敌人"},
}};

}  // namespace

int AgeManager::getArenaTimes() const { return arenas.at(arenaType).times; }

std::string AgeManager::getSkillWeightPath() const {
    // Needs an offline match and test group 2. Such a player in the low arena gets the weights
    // from "CSV/arena_heigh/".
    const bool second = !MatchPlan::now().isOnline && saved().getABTest() == 2;
    const EArenaType arena = second && arenaType == eLow ? eHeigh : arenaType;
    return std::string(arenas.at(arena).folder) + "skillweight";
}

// Follows the real arena, also for the test group whose weights are swapped.
std::string AgeManager::getSkillMaskPath() const { return std::string(arenas.at(arenaType).folder) + "skillmask"; }

TemplateName AgeManager::getArenaLook() const { return arenas.at(arenaType).look; }

TextId AgeManager::getArenaTidByType(EArenaType type) const { return arenas.at(type).tid; }
std::string AgeManager::getArenaUnlockContent(EArenaType type) const { return arenas.at(type).unlockContent; }
Colour AgeManager::getArenaColor(EArenaType type) const { return arenas.at(type).colour; }

std::string AgeManager::getSkillListPath(EArenaType type) const {
    // `eALL` means the current arena here and does not select a row of its own.
    return std::string(arenas.at(type == eALL ? arenaType : type).folder) + "skill";
}

std::string AgeManager::getSkillContentPath(EArenaType type) const {
    return std::string(arenas.at(type == eALL ? arenaType : type).folder) + "skillcontent";
}

// Unlocking is the player's own progress, so it comes from the profile and not from the table.
bool AgeManager::getArenaUnlock(EArenaType type) const { return profile().getArenaUnlock(type); }
