/*
 * Registers the component by name during static initialisation.
 */
#include "game/ui/NetBadTips.h"

static const Registered<NetBadTips> registered{"NetBadTips"};
