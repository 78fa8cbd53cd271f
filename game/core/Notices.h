#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Carries short messages up to the toasts, which listen.
class Notices : public Shared<Notices> {
public:
    Signal<TextId> told;
};

/// Tells the player something, by the id of its text: `tellPlayer("no_network_connection"_tid)`. For the rooms below the
/// interface; above them, `TipsManager::showTipOfTID` does the same and more.
inline void tellPlayer(TextId tid) { Notices::shared().told(tid); }
