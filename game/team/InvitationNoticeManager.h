#pragma once
#include "game/core/Singleton.h"

/// Brings invitations to the player, wherever he is in the game, and tells his friends whether he has time for them.
class InvitationNoticeManager : public Singleton<InvitationNoticeManager> {
public:
    /// Once at the start.
    void onStart();

    bool isIn5V5() const;           ///< or in a ranked match: busy with a team
    bool isInBattleRoyale() const;  ///< or about to be

private:
    void sychInvitationNotice();
    void sychUserAlive();
    Routine askForMessages();
    Routine tellPresence();

    bool isResponseInvite_ = true, isResponseUserAlive_ = true;  // the last one was answered
};
