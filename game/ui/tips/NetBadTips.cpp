/*
 * Makes the component known under the name `NetBadTips`.
 */
#include "game/ui/tips/NetBadTips.h"

static const Registered<NetBadTips> registered{"NetBadTips"};
