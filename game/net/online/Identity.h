#pragma once
#include <string>

/// Who the player is on the server.
struct Identity {
    static Identity& now();

    /// The profile's id. A running match still needs it when the server has forgotten the player.
    int userId();
    void setUserId(int id) { uid = id; }
    int uid = -1;
    std::string nickName;     ///< the name used in online matches
    std::string loginLogStr;  ///< log of the account sync; sent once with a match result
};
