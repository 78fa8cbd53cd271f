#include "game/match/end/PaidHeroes.h"

#include <fmt/core.h>

#include <algorithm>

#include "game/core/NativeDataManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/net/online/OneMatch.h"

PaidHeroes::PaidHeroes() {
    const std::string saved = NativeDataManager::Instance()->getPaidHeroes();
    heroes_ = record::decode<std::vector<Hero>>(saved).value_or(std::vector<Hero>());
    if (heroes_.empty()) heroes_.emplace_back();
}

void PaidHeroes::save() const { NativeDataManager::Instance()->setPaidHeroes(record::encode(heroes_)); }

/// After a server has started anew, the numbers of rooms and heroes may come again, but not the time.
static std::string ownName() {
    const OneMatch& room = OneMatch::now();
    return MatchPlan::now().isOnline ? fmt::format("{}/{}", room.roomCreateTime, room.entityId) : "";
}

void PaidHeroes::begin() {
    constexpr std::size_t enough = 10;  // no server keeps more of them alive
    Hero own{.name = ownName()};
    if (const auto known = std::ranges::find(heroes_, own.name, &Hero::name); known != heroes_.end()) {
        if (!own.name.empty()) own = *known;
        // At level 1 it may be a new one, as some servers use the numbers of fallen heroes again.
        if (ModeRules::now().paysLevels && OneMatch::now().playerLevel <= 1) own.coins = 0;
        heroes_.erase(known);
    }
    if (heroes_.size() == enough) heroes_.erase(heroes_.begin());
    heroes_.push_back(own);
    save();
}

void PaidHeroes::rename() {
    last().name = ownName();
    save();
}
