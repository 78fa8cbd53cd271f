#pragma once
#include "tests/server/GameServer.h"

/// Nobody is hurt any more in the rooms that there are, so that as many heroes stay in sight as were measured at first.
inline void spareAll(const GameServer& server) {
    constexpr std::int64_t farFuture = 4'102'444'800'000;  // until then each has only just come
    for (const auto& room : server.rooms())
        for (const auto& hero : room["heroes"])
            server.setRoom({{"room", room["number"]}, {"hero", hero["entity"]}, {"set", {{"entered", farFuture}}}});
}
