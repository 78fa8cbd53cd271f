/*
 * Works out what the player has earned from the arena records, the profile and the kill counters
 * of the match. Heroes are checked through text conditions that `valueOf` resolves with a table,
 * and arenas through the fixed rules of `wayTo`. The checks themselves change nothing;
 * `openArenas` and `checkSkinIsUnlock` write the unlocks to the profile and skip what is already
 * unlocked, so they can be called repeatedly.
 */
#include "game/data/ConditionManager.h"

#include <algorithm>

#include "engine/base/Parse.h"
#include "game/core/GameConfigs.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/skills/LoadSkill.h"

template class Singleton<ConditionManager>;

namespace {

/// The number that a condition compares with its threshold: either a value of the arena it names, or one that is
/// independent of arenas.
struct Condition {
    int id;
    int UserArenaOne::*ofArena;
    int (*ofPlayer)();  // if both are given, this one is the value for all arenas together
};

// Wraps a counter in a plain function, so that it fits `ofPlayer`. The counter is read when the
// condition is checked, not when the table is built.
template <int ConditionManager::*counter>
int counted() {
    return ConditionManager::Instance()->*counter;
}

// The ids are the first number in a hero's condition text, so changing one changes what the hero
// table means. Each row needs at least one of the two sources, as `valueOf` relies on it.
constexpr Condition table[]{
    {1, &UserArenaOne::maxonlineScore, [] { return profile().getBattleBestScore(); }},
    {2, &UserArenaOne::maxofflineScore, [] { return profile().getAIBestScore(); }},
    {3, &UserArenaOne::killoffline, nullptr},
    {4, &UserArenaOne::killonline, nullptr},
    {5, nullptr, [] { return saved().getTotalStartUpGame(); }},
    {6, nullptr, counted<&ConditionManager::offNSBeatNum>},
    {7, &UserArenaOne::maxHPonline, nullptr},
    {8, &UserArenaOne::maxHPoffline, nullptr},
    {9, &UserArenaOne::killonlineover, nullptr},
    {10, &UserArenaOne::killofflineover, nullptr},
    {11, nullptr, counted<&ConditionManager::onLineBeatNum>},
    {12, nullptr, counted<&ConditionManager::offLineBeatNum>},
    {13, nullptr, counted<&ConditionManager::onLineAboveMeBeatNum>},
    {14, nullptr, counted<&ConditionManager::offLineAboveMeBeatNum>},
    {15, nullptr, [] { return profile().CoinNum(); }},
};

const std::vector<UserArenaOne>& arenaRecords() { return profile().arenaData().arenaList; }

int bestOfArenas(int UserArenaOne::*value) {
    int best = 0;
    for (const UserArenaOne& arena : arenaRecords()) best = std::max(best, arena.*value);
    return best;
}

/// Empty if there is no such condition or arena.
std::optional<int> valueOf(int id, int arena) {
    const auto condition = std::ranges::find(table, id, &Condition::id);
    if (condition == std::end(table)) return std::nullopt;
    // A condition without an arena value ignores the arena number. Past this line `ofArena` is
    // set, because a row with only `ofPlayer` has returned.
    if (condition->ofPlayer && (!condition->ofArena || arena == eALL)) return condition->ofPlayer();
    // The lookup below indexes without a check of its own, so this range test has to come first.
    if (arena < eNormal || arena > eALL) return std::nullopt;
    return arena == eALL ? bestOfArenas(condition->ofArena) : arenaRecords()[arena].*condition->ofArena;
}

}  // namespace

void ConditionManager::clearBeatNum() {
    offNSBeatNum = onLineBeatNum = offLineBeatNum = onLineAboveMeBeatNum = offLineAboveMeBeatNum = 0;
}

ConditionManager::Way ConditionManager::wayTo(EArenaType arena) {
    constexpr int killsForHot = 200, killsForDark = 300;
    // The arena before is found by subtracting one, so the order of `EArenaType` is part of the
    // rule.
    const UserArenaOne& before = arenaRecords().at(static_cast<std::size_t>(arena - 1));
    if (arena == eHeigh)
        return {std::max(before.maxonlineScore, before.maxofflineScore), GameConfigs::shared().ArenaHeighScore};
    // Online and offline kills count together: 120 and 90 make 210, enough for `eHot` but not for
    // `eDark`.
    return {before.killonline + before.killoffline, arena == eHot ? killsForHot : killsForDark};
}

bool ConditionManager::checkUnlockTheArena(EArenaType arenaType) const {
    if (arenaType == eLow || Debugger::shared().ifUnlockSkinGoldArena) return true;
    // Keeps numbers without a rule away from `wayTo`, which would take them for an index.
    if (arenaType < eHeigh || arenaType > eDark) return false;
    const Way way = wayTo(arenaType);
    return way.reached >= way.needed;
}

// Each arena is judged by the records alone, so one that is still locked does not hold back the
// next.
void ConditionManager::openArenas() const {
    for (const EArenaType arena : {eHeigh, eHot, eDark})
        if (!profile().getArenaUnlock(arena) && checkUnlockTheArena(arena)) profile().setArenaUnlock(arena);
}

bool ConditionManager::checkUnlockTheSkin(const std::vector<std::string_view>& conditions) const {
    if (Debugger::shared().ifUnlockSkinGoldArena) return true;
    // No entry at all means locked, whereas a blank first entry means that the hero is free.
    if (conditions.empty()) return false;
    const std::string_view first = trimmed(conditions.front());
    if (first.empty()) return true;
    Debugger::Log("condition of a hero: " + std::string(first));

    const auto parts = split(first, ':');
    int id, arena, threshold;
    // The numbers are only set if all three parts parse, so they may be used only when this is
    // true. "15:0:5000" asks for 5000 coins; its arena is ignored but must still be a number.
    const bool isWhole =
        parts.size() == 3 && parse(parts[0], id) && parse(parts[1], arena) && parse(parts[2], threshold);
    const auto value = isWhole ? valueOf(id, arena) : std::nullopt;
    // A malformed text, an unknown id or an unknown arena is reported and counts as not met.
    if (!value) fault("'" + std::string(first) + "' is no condition of a hero");
    return value && *value >= threshold;
}

int ConditionManager::checkSkinIsUnlock() {
    int last = 0;
    for (const SkinItemConfig& skin : getSkinConfigItem()) {
        // Heroes with a nonzero `buy` are never given away here. Skipping unlocked ones keeps them
        // from being marked as new again.
        if (skin.buy != 0 || profile().getIsUnlockSkinId(skin.id)) continue;
        if (!checkUnlockTheSkin(split(skin.unlockConditions, ','))) continue;
        profile().setUnlockSkinId(skin.id, true);
        HeroSkinManager::Instance()->SetHeroSkinNew(skin.id);
        saved().setIsNewSkinUnlock(true);
        last = skin.id;
    }
    return last;
}

int ConditionManager::getAllArenaOneParMaxValue(int condition) const {
    const auto entry = std::ranges::find(table, condition, &Condition::id);
    return entry != std::end(table) && !entry->ofPlayer ? bestOfArenas(entry->ofArena) : 0;
}

const std::vector<SkinItemConfig>& ConditionManager::getSkinConfigItem() const {
    return LoadSkill::getSkinConfigList();
}

const std::vector<int>& ConditionManager::getSkinsIdsList() {
    if (skinIdsList_.empty())
        for (const SkinItemConfig& skin : getSkinConfigItem()) skinIdsList_.push_back(skin.id);
    return skinIdsList_;
}

const SkinItemConfig* ConditionManager::getSkinItemConfig(int skinID) const {
    const auto& skins = getSkinConfigItem();
    const auto skin = std::ranges::find(skins, skinID, &SkinItemConfig::id);
    // Points into the shared list of heroes, so it must not outlive that list's contents.
    return skin == skins.end() ? nullptr : &*skin;
}
