#include "game/data/UserArenaData.h"

/// Reads whatever it can: another version may have saved fewer arenas or other values.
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
    data.arenaList[eLow].unlock = true;  // open to everybody
    return data;
}
