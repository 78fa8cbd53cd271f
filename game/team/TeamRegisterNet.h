#pragma once
#include <functional>
#include <string>

#include "game/core/Singleton.h"

/// Makes the player known to the server, under the name that friends see, before a team is made or joined.
class TeamRegisterNet : public Singleton<TeamRegisterNet> {
public:
    using EventHandler = std::function<void()>;

    /// `handler` is called once the server knows the player. It is asked once at a time: who asks meanwhile takes the
    /// place of whoever asked before.
    void requestRegister(std::string_view nickName, EventHandler handler);
    /// The name to play under: the profile's, or one that is found for a player without any.
    static std::string ownName();

private:
    Routine request(std::string nickName);

    bool isCanSendMsg_ = true;
    EventHandler registerCallBack_;
};
