#pragma once
#include "tests/server/GameServer.h"

/// Makes all heroes in the present rooms invulnerable, so that as many stay in sight as when measuring began.
inline void spareAll(const GameServer& server) {
    constexpr std::int64_t farFuture = 4'102'444'800'000;  // heroes who have just entered can't be hurt
    for (const auto& room : server.rooms())
        for (const auto& hero : room["heroes"])
            server.setRoom({{"room", room["number"]}, {"hero", hero["entity"]}, {"set", {{"entered", farFuture}}}});
}
