#include "game/hero/PlayerEvent.h"

static const Registered<PlayerEvent> registered{"PlayerEvent"};
