#pragma once

/// Whether the player is in the European Economic Area, whose law asks for a consent to personal ads.
namespace EEAChecker {
/// Asks an ad service the first time, and waits for its answer. Whoever cannot be placed counts as being there.
bool IsGDPRApplicable();
}  // namespace EEAChecker
