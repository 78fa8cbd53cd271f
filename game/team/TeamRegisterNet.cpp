/*
 * Registers the player's name and keeps the id that the server returns: `requestRegister` stores
 * the handler and starts `request` unless one is running, and `request` writes the id to the
 * profile before it calls the handler.
 */
#include "game/team/TeamRegisterNet.h"

#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/registerPlayer.h"
#include "game/net/online/Identity.h"
#include "game/ui/NoAnswer.h"

template class Singleton<TeamRegisterNet>;

std::string TeamRegisterNet::ownName() {
    if (profile().NickName().empty()) profile().setNickName(GameValues::Instance()->getRandomName());
    return profile().NickName();
}

void TeamRegisterNet::requestRegister(std::string_view nickName, EventHandler handler) {
    registerCallBack_ = std::move(handler);
    // During a running request the new name is ignored, and only the handler counts.
    if (std::exchange(isCanSendMsg_, false)) run(request(std::string(nickName)));
}

Routine TeamRegisterNet::request(std::string nickName) {
    constexpr float patience = 10;
    auto answer = registerPlayer(nickName);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    isCanSendMsg_ = true;
    // Taken out before the check, so a failed request also drops its handler.
    const EventHandler next = std::exchange(registerCallBack_, nullptr);
    if (!reply || *reply.data <= 0) co_return tellNoAnswer();
    Identity::now().nickName = nickName;
    profile().setUserId(*reply.data);
    if (next) next();
    EventDispatcher::shared().InvokeEvent(eEventNameChanged);
}
