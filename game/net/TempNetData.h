#pragma once
#include "game/core/Singleton.h"
#include "game/net/online/Identity.h"
#include "game/net/online/LobbyTerms.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Royale.h"
#include "game/net/online/Traffic.h"
#include "game/net/online/UpMove.h"
#include "game/net/online/WayBack.h"
#include "game/net/online/Whereabouts.h"

/// Combines what the client knows about itself on the server and about the current online match. Code that needs one
/// part asks for that part, as in `OneMatch::now().roomId`. Only the main thread may use it, except for the few atomic
/// values.
class TempNetData : public Singleton<TempNetData>,
                    public Identity,
                    public Whereabouts,
                    public OneMatch,
                    public UpMove,
                    public WayBack,
                    public Royale,
                    public Traffic,
                    public LobbyTerms {
public:
    /// Forgets the match. The player's identity, the game state and the lobby's values are kept.
    void clear();

    void onCreate() override { takeView(); }
    void onFrame() override;
};
