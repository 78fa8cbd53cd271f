#pragma once
#include "game/core/Singleton.h"
#include "game/modes/QualifyingNetManager.h"

/// Guides the player through the ranked queue. The client asks the server for the team's status once a second, and
/// opens the screen for that status until a room has been assigned.
class QualifyingPollingStatusProxy : public Singleton<QualifyingPollingStatusProxy> {
public:
    /// Called after a sync: resumes a team or match from before the game was closed. Only once per run.
    void OnStartCheckStatus();

    // The player's actions. Each ends when the server has answered or the request has timed out.
    Routine enter();          ///< creates a team from the lobby
    Routine startMatching();  ///< looks for a match
    Routine cancelMatching();
    Routine leave();     ///< leaves the queue, unless the match is about to begin
    Routine comeBack();  ///< returns to a match that is still running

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
    int turns_ = 0;       // how often polling was stopped
    double heardAt_ = 0;  // game time of the server's last answer
};
