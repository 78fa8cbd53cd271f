#include "game/team/RecentMates.h"

bool RecentMateListData::onRead() {
    if (r_teams.empty()) return true;
    auto mates = record::decode<std::vector<RecentMateModel>>(r_teams);
    if (!mates) return false;
    m_mapMembers.insert(m_mapMembers.end(), mates->begin(), mates->end());
    return true;
}
