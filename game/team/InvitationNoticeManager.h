#pragma once
#include "game/core/Singleton.h"

/// Brings invitations to the player's teams, wherever the player is in the game.
class InvitationNoticeManager : public Singleton<InvitationNoticeManager> {
public:
    void onStart() {}
};
