#pragma once
#include <functional>
#include <string>

#include "game/core/Singleton.h"

/// Registers the player with the server, under the name that friends see, before a team is created or joined.
class TeamRegisterNet : public Singleton<TeamRegisterNet> {
public:
    using EventHandler = std::function<void()>;

    /// Calls `handler` once the server knows the player. There is only one request at a time: a new call meanwhile just
    /// replaces the handler.
    void requestRegister(std::string_view nickName, EventHandler handler);
    /// The name to register: the profile's or, if it is empty, a random one.
    static std::string ownName();

private:
    Routine request(std::string nickName);

    bool isCanSendMsg_ = true;
    EventHandler registerCallBack_;
};
