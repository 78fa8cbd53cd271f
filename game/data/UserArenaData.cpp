#include "game/data/UserArenaData.h"

UserArenaData UserArenaData::parse(std::string_view json) {
    const auto stored = record::decode<UserArenaData>(json);
    return stored && stored->arenaList.size() >= MAXARENANUMBER ? *stored : UserArenaData();
}
