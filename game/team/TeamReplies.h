#pragma once
#include "game/data/TeamMembers.h"

/// A 5v5 team that gathers, as the server tells it.
struct Team5v5Data {
    std::int64_t createTime = 0;
    std::string teamId;
    int leaderUserId = 0, number = 0, state = 0, roomType = 0;
    TeamMembers members;
    WIRE(createTime, teamId, leaderUserId, number, state, roomType, members)

    bool onRead() {
        members.markCaptain(leaderUserId);
        return true;
    }
};

/// One of the teams that were put together into a side.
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

/// How the team stands on its way into a match. When there is one, the reply leads into its room.
struct Pair5v5TeamData {
    std::vector<Pair5v5TeamItemData> dataList;
    int playerCount = 0;
    std::int64_t tid = 0, ttid = 0;
    int state = 0;
    std::int64_t countDownTime = 0;
    int wariDiffTime = 0;
    WIRE(dataList, playerCount, tid, ttid, state, countDownTime, wariDiffTime)

    /// Of all these teams, in their order.
    TeamMembers members() const {
        TeamMembers side;
        for (const Pair5v5TeamItemData& team : dataList)
            for (const TeamMemModel& member : team.teamMembers.all) side.add(member);
        return side;
    }
    /// The one that the player is in; none when there is no such team.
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
};
