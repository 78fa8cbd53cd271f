#pragma once
#include <optional>

#include "game/core/Singleton.h"
#include "game/ui/WaitingSign.h"

class TeamTipsSelected;

/// Decides what happens to a match that has lost its server. While nothing arrives, it says so. Once the line is lost,
/// matches that go on without the player offer a way back; the others lead home.
class Eviction : public Singleton<Eviction> {
public:
    void onStart();
    /// Leads back to the lobby, and tells the player why.
    static void outPlayer(TextId why = "no_network_connection"_tid);

    void onFrame() override;

private:
    void onLost();
    void ask();

    std::optional<WaitingSign> silence_;
    Ref<TeamTipsSelected> question_;  // whether to try again
};
