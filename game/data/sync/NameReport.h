#pragma once
#include "engine/object/Routine.h"

/// Tells the server what the player is called now. Nobody waits for the answer: a name that did not arrive goes up with
/// the next one.
Routine reportName();
