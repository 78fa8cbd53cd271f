#pragma once
#include "game/core/Singleton.h"

/// Shows invitations wherever the player is in the game, and tells friends whether the player is free to join.
class InvitationNoticeManager : public Singleton<InvitationNoticeManager> {
public:
    /// Called once at the start.
    void onStart();

    bool isIn5V5() const;           ///< in a 5v5 team or a ranked match
    bool isInBattleRoyale() const;  ///< or about to enter one

private:
    void sychInvitationNotice();
    void sychUserAlive();
    Routine askForMessages();
    Routine tellPresence();

    bool isResponseInvite_ = true, isResponseUserAlive_ = true;  // the last request was answered
};
