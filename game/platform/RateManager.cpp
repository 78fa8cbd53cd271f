/*
 * Opens the game's store page in the browser or passes it to the phone's sharing, with getUrl as
 * the one source of the address.
 */
#include "game/platform/RateManager.h"

#include "engine/device/Browser.h"
#include "engine/device/Sharing.h"
#include "game/core/Settings.h"

std::string RateManager::getUrl() { return Settings::shared().text("store page"); }
void RateManager::OpenUrl() { Game::current().part<Browser>().open(getUrl()); }

static Sharing& apps() { return Game::current().part<Sharing>(); }
// An empty address rules out sharing before the phone is asked. Call this before share, which
// checks neither condition.
bool RateManager::canShare() { return !getUrl().empty() && apps().isInstalled(Sharing::App::system); }
void RateManager::share() { apps().share(Sharing::App::system, {.text = "Vantra", .link = getUrl()}); }
