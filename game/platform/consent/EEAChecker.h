#pragma once

/// Whether the player is in the European Economic Area, where the law requires consent to personalized ads. Kept for
/// others: the game itself does not ask.
namespace EEAChecker {
/// The first call asks an ad service and waits for its answer. If the answer is unknown, returns true.
bool IsGDPRApplicable();
}  // namespace EEAChecker
