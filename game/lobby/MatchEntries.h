#pragma once
#include "game/lobby/ArenaPicker.h"

/// The part of the lobby that leads into matches: against bots by itself, online through each mode's `Entrance`. While
/// a match is being entered it says so, and no other panel opens by itself.
class MatchEntries : public Component {
public:
    static auto fields() {
        return Fields{child(".", &MatchEntries::arenas_), child("unlockobj", &MatchEntries::ways_),
                      child("unlockobj/connecting", &MatchEntries::connecting_)};
    }
    static auto actions() {
        return Actions{action("OnOfflineButton", &MatchEntries::OnOfflineButton), action("stay", &MatchEntries::stay)};
    }

    void OnOfflineButton();     ///< against bots, in the arena that is shown
    void OnStartButtonClick();  ///< online, in the arena that is shown

    void onCreate() override;
    void onBegin() override;
    void onFrame() override;

private:
    void stay();
    void startAgain();

    Ref<ArenaPicker> arenas_;
    Ref<Object> ways_;        // hidden while the player looks through the arenas
    Ref<Object> connecting_;  // says that the game is connecting
};
