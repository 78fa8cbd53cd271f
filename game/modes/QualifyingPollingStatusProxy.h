#pragma once
#include "game/core/Singleton.h"
#include "game/modes/QualifyingNetManager.h"

/// The player's way through the ranked queue. The server leads it: asked once a second, it says how the player's team
/// stands, and that decides which screen is open, until there is a room.
class QualifyingPollingStatusProxy : public Singleton<QualifyingPollingStatusProxy> {
public:
    /// After a sync: goes on with a team or a match that was there when the game was left. Once a run.
    void OnStartCheckStatus();

    // What the player wants. Each is over when the server has answered, or takes too long.
    Routine enter();          ///< from the lobby: a team
    Routine startMatching();  ///< a match for it
    Routine cancelMatching();
    Routine leave();     ///< leads out, unless the match is about to begin
    Routine comeBack();  ///< to a match that goes on without the player

    void onFrame() override { noteLeaving(); }

private:
    void StartPolling();
    void StopPolling();
    void Polling();
    Routine ask();
    Routine decide();
    Routine goOn();
    void S2C_PollingStatus(const Answer<QualifyingPollingStatusData>& reply);
    void follow(const QualifyingPollingStatusData& match);
    void findMatch(std::string_view reply);
    void enterMatch(std::string_view reply);
    void noteLeaving();
    void showTeam(const std::vector<TeamMemModel>& members, bool isMatching);
    void showHeroes(const QualifyingPollingStatusData& match);
    void end(bool isWanted);

    bool isChecked_ = false;
    bool isQueued_ = false;  // a screen of the queue is open
    bool isAsking_ = false;
    int turns_ = 0;       // how often the questions were stopped
    double heardAt_ = 0;  // from the server, in game time
};
