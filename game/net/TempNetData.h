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

/// The roof over what the client knows of itself on the server and of the online match in progress. Whoever needs one
/// of its parts asks for that, as in `OneMatch::now().roomId`, and writes there what it owns. All of it is the main
/// thread's, but for the few atomic values.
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
    /// Forgets the match. Who the player is, the phase and the lobby's values stay.
    void clear();

    void onCreate() override { takeView(); }
    void onFrame() override;

private:
    void takeView();
};
