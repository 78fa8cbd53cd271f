#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Passes short messages up to the toasts, which listen to it.
class Notices : public Shared<Notices> {
public:
    Signal<TextId> told;
};

/// Shows the player a message, given the id of its text: `tellPlayer("no_network_connection"_tid)`. The interface can
/// also force this one to appear, by `TipsManager::showTipOfTID`.
inline void tellPlayer(TextId tid) { Notices::shared().told(tid); }
