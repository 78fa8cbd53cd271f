/*
 * Copies the player's coins and diamonds from the profile into the labels, at the start, on an
 * event and on each frame. The mark beside the diamonds is updated only at the start and by its
 * own event.
 */
#include "game/lobby/Purse.h"

#include "game/core/EventDispatcher.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DoubleRecharge.h"

static const Registered<Purse> registered{"Purse"};

void Purse::onBegin() {
    EventDispatcher& events = EventDispatcher::shared();
    events.AddEventListener(eEventRefreshHomeGlodAndDiamond, *this, &Purse::goldUpdate);
    events.AddEventListener(eEventShowDoubleRechargeRedDot, *this, &Purse::ShowDoubleRechargeDiamondRedDot);
    // The listeners hear only later changes, so the first state is drawn here.
    goldUpdate();
    ShowDoubleRechargeDiamondRedDot();
}

/// Called often: labels do nothing when their number is the same.
void Purse::goldUpdate() {
    goldLabel->setNumber(profile().CoinNum());
    diamondLabel->setNumber(profile().DiamondNum());
}

void Purse::ShowDoubleRechargeDiamondRedDot() {
    diamondCounts->setActive(DoubleRecharge::shared().IsDoubleRechargeOpen());
}
