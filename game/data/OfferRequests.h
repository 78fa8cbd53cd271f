#pragma once
#include "game/data/PlayerOffers.h"

/// Asks the server for the cards, gifts and mail that the lobby shows, and opens at most one panel by itself: after a
/// profile sync, and when the player closes certain others. A part of the profile, which see.
class OfferRequests : public PlayerOffers {
public:
    /// Asks for the new-player card; the answer chooses what opens after a sync.
    void GetNewPlayerCardDataLogic();

    /// Forces an offer on the player, half of the times and not too often. `key` names the panel that was closed: it
    /// does that once a day. False when it forces nothing.
    bool StartForceLogic(std::string_view key, int openType);
    void ForcePanel(ForcedOffer panelType, int openType, std::string_view key);

    void GetSevenLoginActivityData();
    /// Asks for the scores of the live activities, and opens their panel.
    void GetDoubleEggActivityLogic();
    void GetChristmasActivityData(bool isAutoOpen);

    /// Asks whether there is new mail, unless it did so a moment ago.
    void TrySyncNewEamil();
    void SyncNewEamil();

private:
    Routine offerAfterSync();
    void takeCard(std::optional<NewPlayerCardData> card);
    void openDoubleRecharge();
    Routine NewCardOpenLogic(std::string key);
    Routine OpenFirstPanelLogic(std::string key);
    static void ForcePanelSucces(std::string_view type, std::string_view key);
    Routine ShowActivityPanelLogic();
    Routine christmas(bool isAutoOpen);
    Routine lookForMail();
};
