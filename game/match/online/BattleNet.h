#pragma once
#include "game/core/Singleton.h"

/// Tells the server of an online match where the own hero is and what it did: at its pace, or at once when something
/// has happened. What it did waits in `Untold` until then.
class BattleNet : public Singleton<BattleNet> {
public:
    /// A frame of the match, with the hero there. Sends when it is time.
    void requestUpMove(vec3 place);

private:
    static bool checkMustSend();
    std::string getUpDdata(vec3 place) const;

    std::int64_t lastSendTime_ = 0;
};
