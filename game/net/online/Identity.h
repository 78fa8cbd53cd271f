#pragma once
#include <string>

/// Who the player is on the server.
struct Identity {
    static Identity& now();

    /// The profile's id until a match entry brings one.
    int userId();
    void setUserId(int id) { uid = id; }
    int uid = -1;
    std::string nickName;     ///< played under online
    std::string loginLogStr;  ///< marks of the account sync; goes up once with a match result
};
