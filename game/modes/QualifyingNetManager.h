#pragma once
#include <string>
#include <vector>

#include "game/core/text/Figure.h"
#include "game/data/TeamMembers.h"
#include "game/net/Ask.h"

/// Somebody in a ranked team.
struct MembersData {
    int userId = 0;
    std::string nickName;
    record::Figure<int> skinId;
    WIRE(userId, nickName, skinId)
};

/// The player's ranked team (91).
struct CreateTeamData {
    std::string teamId;
    int state = 0;  ///< 0: it rests; else the next question tells more
    std::vector<MembersData> members;
    int score = 0;
    WIRE(teamId, state, members, score)
};

/// How it stands (93). When there is a room, the reply leads into it.
struct QualifyingPollingStatusData {
    enum QualifyingServerStatus {
        NONE = -1,
        CREATE_TEAM,  ///< it rests
        MATCH_MEMBER,
        MATCH_TEAM,  ///< the own side is complete: rivals are looked for
        COUNTDOWN,
        DC,  ///< the server is between two of these
        IN_GAMEING,
        ROOM_CLOSE,
        FULL_PEOPLE
    };
    struct QualifyingPollingStatus {
        std::vector<MembersData> teamMembers;
        WIRE(teamMembers)
    };

    int status = NONE;
    int waitDiffTime = 0;                           ///< seconds until the match
    std::vector<QualifyingPollingStatus> dataList;  ///< the teams of the own side
    WIRE(status, waitDiffTime, dataList)
};

/// What the server is asked for that; the last of these is stored.
struct RankedQuestion {
    int userId = 0;
    std::string teamId;
    int roomType = 0, pairType = 0, skinId = 0;
    WIRE(userId, teamId, roomType, pairType, skinId)
};

/// What the player wants of a team that looks for a match (94).
enum QualifyingOperatorType { CANCEL = 1, EXIST };

/// Why the server does not make a team: the last season's reward comes first.
constexpr int NOT_RECEIVE_SEASON_REWARD = -205;

/// The questions of the ranked queue. Each counts as lost when it takes too long.
namespace QualifyingNetManager {
Later<Answer<CreateTeamData>> C2S_CreateTeam();
Later<Answer<Nothing>> C2S_StartMatchTeam();
Later<Answer<QualifyingPollingStatusData>> C2S_PollingStatus();
Later<Answer<Nothing>> C2S_CancelMatchTeam(QualifyingOperatorType type);

/// Who is on the own side, as places show it: the player first.
std::vector<TeamMemModel> GetMemberList(const QualifyingPollingStatusData& match);
std::vector<TeamMemModel> placesOf(const std::vector<MembersData>& members);
}  // namespace QualifyingNetManager
