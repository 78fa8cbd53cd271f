#include "game/platform/RateManager.h"

#include "engine/device/Browser.h"
#include "game/core/Settings.h"

std::string RateManager::getUrl() { return Settings::shared().text("store page"); }
void RateManager::OpenUrl() { Game::current().part<Browser>().open(getUrl()); }
