#pragma once

/// Requests that try out how the server takes them: each registers the player under a test name, with a member that the
/// server does not know.
namespace NewPlayerCardTestProtocol {
void GetHasActivity();  ///< and, if the answer has data, the next one
void GetNewPlayerActivity();
void BuyNewPlayerActivity();
/// The same under a name by chance, which the lobby then shows too.
void testLoginLogic();
}  // namespace NewPlayerCardTestProtocol
