#pragma once

/// Test requests for checking how the server handles an unknown member: each registers the player under a test name and
/// includes one.
namespace NewPlayerCardTestProtocol {
void GetHasActivity();  ///< if the answer has data, also sends the next request
void GetNewPlayerActivity();
void BuyNewPlayerActivity();
/// The same under a random name, which the lobby then shows too.
void testLoginLogic();
}  // namespace NewPlayerCardTestProtocol
