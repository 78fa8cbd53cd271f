#pragma once
#include "game/data/TeamMembers.h"
#include "game/team/Team5v5Manager.h"

/// The server's description of the player's 5v5 team.
struct Team5v5Data {
    std::int64_t createTime = 0;
    std::string teamId;
    int leaderUserId = 0, number = 0, state = 0, roomType = 0;
    TeamMembers members;
    WIRE(createTime, teamId, leaderUserId, number, state, roomType, members)

    bool onRead() {
        using Team = Team5v5Manager;
        if (state == Team::TEAM_STATE_TO_GC) state = Team::TEAM_STATE_CountDown;  // who asks has not seen it yet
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
    /// The player's own team, without the strangers who have joined it. When there is none, it has no id.
    Team5v5Data getTeam(int userId) const {
        for (const Pair5v5TeamItemData& team : dataList)
            for (const TeamMemModel& member : team.teamMembers.all)
                if (member.userId == userId)
                    return {.teamId = team.teamId,
                            .leaderUserId = team.leaderUserId,
                            .state = state,
                            .members = team.teamMembers};
        return {.state = state};
    }
    std::string getTeamId(int userId) const { return getTeam(userId).teamId; }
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
