/*
 * Sends the requests of the ranked queue and turns the members in a reply into places for display.
 * The requests read the profile and the shared TeamId when they are called, so TeamId must be set
 * before those that carry it. Each pending answer goes through inTime, which limits the wait.
 */
#include "game/modes/QualifyingNetManager.h"

#include <algorithm>

#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/platform/KqTimeManage.h"

static constexpr float patience = 5;  // how many seconds to wait for an answer
static constexpr const char* stopwatch = "HttpTaskType_Qualifying_PollingStatus";

// The caller gets back the answer that the limit was set on, so it needs no timer of its own.
template <class Data>
static Later<Answer<Data>> inTime(Later<Answer<Data>> answer) {
    waitAtMost(patience, *QualifyingDataManager::Instance(), answer);
    return answer;
}

static std::string team() { return QualifyingDataManager::Instance()->TeamId; }

Later<Answer<CreateTeamData>> QualifyingNetManager::C2S_CreateTeam() {
    struct Create {
        int userId = profile().UserId(), skinId = profile().getSkinId();
        WIRE(userId, skinId)
    };
    return inTime(ask<CreateTeamData>(NetConfig::HttpTaskType_Qualifying_CreateTeam, Create()));
}

Later<Answer<Nothing>> QualifyingNetManager::C2S_StartMatchTeam() {
    struct Start {
        int userId = profile().UserId();
        std::string teamId = team();
        WIRE(userId, teamId)
    };
    const Start start;
    return inTime(ask(NetConfig::HttpTaskType_Qualifying_StartMatchTeam, start));
}

Later<Answer<QualifyingPollingStatusData>> QualifyingNetManager::C2S_PollingStatus() {
    const RankedQuestion question{profile().UserId(), team(), eQualifying, eQualifying, profile().getSkinId()};
    // Saved before sending, so that OnStartCheckStatus can later take the user and team from it
    // and resume the queue.
    QualifyingDataManager::Instance()->SaveData(record::encode(question));
    KqTimeManage::Instance()->addStartTime(stopwatch);
    // Must use the same key as addStartTime above, or the measured time would not belong to this
    // request.
    const auto heard = [](const auto&) { KqTimeManage::Instance()->LogDiffTimeStr("", stopwatch, true); };
    return inTime(ask<QualifyingPollingStatusData>(
        HttpTask(NetConfig::HttpTaskType_Qualifying_PollingStatus).repeatedly(), question, heard));
}

Later<Answer<Nothing>> QualifyingNetManager::C2S_CancelMatchTeam(QualifyingOperatorType type) {
    struct Cancel {
        // operatorType comes first because Cancel{type} fills the members in order; the others
        // keep their defaults.
        int operatorType, userId = profile().UserId();
        std::string teamId = team();
        WIRE(userId, teamId, operatorType)
    };
    const Cancel request{type};
    return inTime(ask(NetConfig::HttpTaskType_Qualifying_CancelMatchTeam, request));
}

std::vector<TeamMemModel> QualifyingNetManager::placesOf(const std::vector<MembersData>& members) {
    std::vector<TeamMemModel> places;
    for (const MembersData& member : members) {
        TeamMemModel& place = places.emplace_back();
        place.nick = member.nickName;
        place.skinId = member.skinId;
        place.userId = member.userId;
        place.index = static_cast<int>(places.size()) - 1;
    }
    const auto own = std::ranges::find(places, profile().UserId(), &TeamMemModel::userId);
    // Whole entries change places, index included: with the player third, the indexes read 2, 1,
    // 0. So index tells the position in the reply, not on the screen.
    if (own != places.end()) std::swap(*own, places.front());
    return places;
}

std::vector<TeamMemModel> QualifyingNetManager::GetMemberList(const QualifyingPollingStatusData& match) {
    std::vector<MembersData> all;
    // The teams are joined in order before numbering, so two teams of 2 and 3 get the indexes 0 to
    // 4.
    for (const auto& one : match.dataList) std::ranges::copy(one.teamMembers, std::back_inserter(all));
    return placesOf(all);
}
