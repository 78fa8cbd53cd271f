#pragma once
#include "game/core/Singleton.h"

/// Tells the server of an online match where the player's hero is and what it did: at a steady pace, or at once when
/// something has happened. Until it is sent, `Untold` keeps what the hero did.
class BattleNet : public Singleton<BattleNet> {
public:
    /// Called every frame of the match with the hero's place. Sends when it is time.
    void requestUpMove(vec3 place);

private:
    static bool checkMustSend();
    std::string getUpDdata(vec3 place) const;

    std::int64_t lastSendTime_ = 0;
};
