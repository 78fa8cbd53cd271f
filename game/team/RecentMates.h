#pragma once
#include "game/core/Record.h"

/// Players of the last matches (29). They come as a JSON text inside the reply.
struct RecentMateModel {
    int uid = -1;
    std::string uname;
    int state = -1, icon = 0;
    WIRE(uid, uname, state, icon)
};
struct RecentMateListData {
    std::string r_teams;
    std::vector<RecentMateModel> m_mapMembers;
    WIRE(r_teams)

    bool onRead();
};
