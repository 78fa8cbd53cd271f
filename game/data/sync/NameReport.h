#pragma once

/// Tells the server the player's current name. Nobody waits for the answer: if it is lost, the next report includes the
/// name. There is one report at a time, so letters that are typed quickly share the next one.
void reportName();
