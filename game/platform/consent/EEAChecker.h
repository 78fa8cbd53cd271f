#pragma once

/// Whether the player is in the European Economic Area, whose law asks for a consent to personal ads.
namespace EEAChecker {
/// Asks an ad service the first time, and waits for its answer. When nobody knows, the answer is yes.
bool IsGDPRApplicable();
}  // namespace EEAChecker
