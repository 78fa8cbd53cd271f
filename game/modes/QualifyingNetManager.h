#pragma once
#include <string>
#include <vector>

#include "game/core/text/Figure.h"
#include "game/data/TeamMembers.h"
#include "game/net/Ask.h"

/// A member of a ranked team.
struct MembersData {
    int userId = 0;
    std::string nickName;
    record::Figure<int> skinId;
    WIRE(userId, nickName, skinId)
};

/// The player's ranked team (91).
struct CreateTeamData {
    std::string teamId;
    int state = 0;  ///< 0: not searching for a match; otherwise the next status request tells more
    std::vector<MembersData> members;
    int score = 0;
    WIRE(teamId, state, members, score)
};

/// The team's status (93). If there is a room, the reply also has the data for entering it.
struct QualifyingPollingStatusData {
    enum QualifyingServerStatus {
        NONE = -1,
        CREATE_TEAM,  ///< not searching for a match
        MATCH_MEMBER,
        MATCH_TEAM,  ///< the team is complete and is looking for opponents
        COUNTDOWN,
        DC,  ///< the server is between two of these states
        IN_GAMEING,
        ROOM_CLOSE,
        FULL_PEOPLE
    };
    struct QualifyingPollingStatus {
        std::vector<MembersData> teamMembers;
        WIRE(teamMembers)
    };

    int status = NONE - 1;                          ///< required
    int waitDiffTime = 0;                           ///< seconds until the match
    std::vector<QualifyingPollingStatus> dataList;  ///< the teams on the player's side
    WIRE(status, waitDiffTime, dataList)

    bool onRead() const { return status >= NONE; }
};

/// The request for that status. The last one is saved.
struct RankedQuestion {
    int userId = 0;
    std::string teamId;
    int roomType = 0, pairType = 0, skinId = 0;
    WIRE(userId, teamId, roomType, pairType, skinId)
};

/// What the player wants to do when the team is looking for a match (94).
enum QualifyingOperatorType { CANCEL = 1, EXIST };

/// The server refuses to create a team until the last season's reward has been claimed.
constexpr int NOT_RECEIVE_SEASON_REWARD = -205;

/// The requests of the ranked queue. Each counts as lost if it takes too long.
namespace QualifyingNetManager {
Later<Answer<CreateTeamData>> C2S_CreateTeam();
Later<Answer<Nothing>> C2S_StartMatchTeam();
Later<Answer<QualifyingPollingStatusData>> C2S_PollingStatus();
Later<Answer<Nothing>> C2S_CancelMatchTeam(QualifyingOperatorType type);

/// The members of the player's side for display, the player first.
std::vector<TeamMemModel> GetMemberList(const QualifyingPollingStatusData& match);
std::vector<TeamMemModel> placesOf(const std::vector<MembersData>& members);
}  // namespace QualifyingNetManager
