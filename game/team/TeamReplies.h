#pragma once
#include "game/data/TeamMembers.h"

/// The server's description of a 5v5 team that gathers.
struct Team5v5Data {
    std::int64_t createTime = 0;
    std::string teamId;
    int leaderUserId = 0, number = 0, state = 0, roomType = 0;
    TeamMembers members;
    WIRE(createTime, teamId, leaderUserId, number, state, roomType, members)

    bool onRead() {
        members.markCaptain(leaderUserId);
        return !teamId.empty() || state != 0;  // otherwise it says nothing about a team
    }
};

/// One of the teams that were joined to make five players.
struct Pair5v5TeamItemData {
    std::int64_t createTime = 0;
    int leaderUserId = 0, number = 0, state = 0;
    std::string teamId;
    TeamMembers teamMembers;
    WIRE(createTime, leaderUserId, number, state, teamId, teamMembers)

    bool onRead() {
        teamMembers.markCaptain(leaderUserId);
        return true;
    }
};

/// The state of a team that looks for a match. Once the match exists, the reply also leads into its room.
struct Pair5v5TeamData {
    std::vector<Pair5v5TeamItemData> dataList;
    int playerCount = 0;
    std::int64_t tid = 0, ttid = 0;
    int state = 0;
    std::int64_t countDownTime = 0;
    int wariDiffTime = 0;
    WIRE(dataList, playerCount, tid, ttid, state, countDownTime, wariDiffTime)

    bool onRead() const { return !dataList.empty() || state != 0; }
    /// The members of all these teams, in order.
    TeamMembers members() const {
        TeamMembers side;
        for (const Pair5v5TeamItemData& team : dataList)
            for (const TeamMemModel& member : team.teamMembers.all) side.add(member);
        return side;
    }
    /// The id of the player's own team, or an empty text when there is none.
    std::string getTeamId(int userId) const {
        for (const Pair5v5TeamItemData& team : dataList)
            for (const TeamMemModel& member : team.teamMembers.all)
                if (member.userId == userId) return team.teamId;
        return "";
    }
};

/// A party.
struct TeamBaseData {
    std::int64_t createTime = 0;
    std::string groupId;
    int leaderUserId = 0, number = 0, state = 0, roomType = 0;
    TeamMembers members;
    WIRE(createTime, groupId, leaderUserId, number, state, roomType, members)

    bool onRead() const { return !groupId.empty() || state != 0; }
};
