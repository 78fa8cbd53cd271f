/*
 * Asks the server about one room and ends the match here when the answer is no refusal.
 * `RoomManager` puts a `RoomNet` on its own object at the start and hands out a reference to it,
 * so `RoomNet()` must not be called before `onBegin`.
 */
#include "game/match/online/RoomManager.h"

#include "game/core/text/Fill.h"
#include "game/match/GameLogic.h"
#include "game/match/end/MatchEnd.h"
#include "game/net/Ask.h"
#include "game/net/online/Identity.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Whereabouts.h"

static const Registered<RoomManager> registered{"RoomManager"};

void RoomManager::onBegin() {
    GameLogic::shared().SetRoomManager(this);
    roomNet_ = &object().add<class RoomNet>();
}

/// With any of these answers the room has not ended the match: it does not know the player, or has gone.
static bool isRefusal(int code) {
    // The values count up from -34: `noHero` is -33, `noRoom` -32 and `noRoomId` -31.
    enum { noUser = -34, noHero, noRoom, noRoomId, failed = -1 };
    return code == noUser || code == noHero || code == noRoom || code == noRoomId || code == failed;
}

Routine RoomNet::request() {
    const OneMatch& match = OneMatch::now();
    // Copied, since `match` is a reference and may name another room by the time the answer comes.
    const int room = match.roomId;
    const std::string url = NetConfig::shared().HttpUrl +
                            filled("/vantra/operation?content=%7BroomId:{0},uid:{1},eid:{2}%7D", room,
                                   Identity::now().userId(), match.entityId) +
                            filled("&key={0}&protocolVer={1}&checkout={2}", NetConfig::RoomKey,
                                   NetConfig::httpProtocolVer, NetConfig::checkout);
    const auto answer = co_await askUrl(url);
    const bool isThere = Whereabouts::now().isInRoom() && match.roomId == room;
    if (answer.isAnswered() && !isRefusal(answer.code) && isThere) MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
}
