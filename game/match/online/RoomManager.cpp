#include "game/match/online/RoomManager.h"

#include "game/core/Fill.h"
#include "game/match/GameLogic.h"
#include "game/match/end/MatchEnd.h"
#include "game/net/Ask.h"
#include "game/net/ReportServer.h"
#include "game/net/TempNetData.h"

static const Registered<RoomManager> registered{"RoomManager"};

void RoomManager::onBegin() {
    GameLogic::shared().SetRoomManager(this);
    roomNet_ = &object().add<class RoomNet>();
}

/// Whatever else it answers, the match is over.
static bool isRefusal(int code) {
    enum { noUser = -34, noHero, noRoom, noRoomId, failed = -1 };
    return code == noUser || code == noHero || code == noRoom || code == noRoomId || code == failed;
}

Routine RoomNet::request() {
    TempNetData& match = *TempNetData::Instance();
    const int room = match.roomId;
    const std::string url =
        NetConfig::shared().HttpUrl +
        filled("/vantra/operation?content=%7BroomId:{0},uid:{1},eid:{2}%7D", room, match.userId(), match.entityId) +
        filled("&key={0}&protocolVer={1}&checkout={2}", NetConfig::RoomKey, NetConfig::httpProtocolVer,
               NetConfig::checkout);
    const auto answer = co_await askUrl(url);
    const bool isThere = match.isInRoom() && match.roomId == room;
    if (answer.isAnswered() && !isRefusal(answer.code) && isThere)
        MatchEnd::Instance()->timeOver(MatchEnd::Type::GameOver);
}
