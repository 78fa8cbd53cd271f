#include "game/data/UserArenaData.h"

/// Another version may have had fewer arenas, or other numbers: what can be read of it counts.
UserArenaData UserArenaData::parse(std::string_view json) {
    struct Stored {
        std::vector<std::optional<record::InParts<UserArenaOne>>> arenaList;
        int heighFirstUnlock = 0;
        WIRE(arenaList, heighFirstUnlock)
    } stored;
    UserArenaData data;
    if (const auto text = record::parse(json)) record::readWhatFits(*text, stored);
    data.heighFirstUnlock = stored.heighFirstUnlock;
    for (std::size_t i = 0; i < std::min(stored.arenaList.size(), MAXARENANUMBER); ++i)
        if (stored.arenaList[i]) data.arenaList[i] = stored.arenaList[i]->value;
    data.arenaList[eLow].unlock = true;  // it is everyone's
    return data;
}
