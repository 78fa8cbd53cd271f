#pragma once
#include "engine/object/Routine.h"

/// Tells the server the player's current name. Nobody waits for the answer: if it is lost, the next report includes the
/// name.
Routine reportName();
