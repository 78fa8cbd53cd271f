/*
 * Gives four buttons their own rules for being shown, wearing a badge and being tapped. Two build
 * on `LeadsTo` and change only the badge; the other two implement `ILayerOutItem` directly and
 * hand the tap to `RateManager`. Each is registered under the name by which templates create it.
 */
#include <algorithm>

#include "game/data/heroes/HeroSkinManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/RateManager.h"
#include "game/ui/LeadsTo.h"

namespace {

class HeroesEntry final : public LeadsTo {
    bool hasNews() const override {
        // One entry with `_new` set is enough for the badge.
        return std::ranges::any_of(HeroSkinManager::Instance()->skinSystemList(), &HeroSkinSystem::_new);
    }
};
const Registered<HeroesEntry> heroes{"HeroesEntry"};

/// Its badge shows while the settings have a card for another game.
class SettingsEntry final : public LeadsTo {
    bool hasNews() const override {
        return DeviceHelper::canShowSettingInnerCard() && DeviceHelper::canShowSettingInnerCardRedDot();
    }
};
const Registered<SettingsEntry> settings{"SettingsEntry"};

class RateEntry final : public ILayerOutItem {
    // An empty address hides the button.
    bool IsActive() const override { return !RateManager::getUrl().empty(); }
    void open() override { RateManager::OpenUrl(); }
};
const Registered<RateEntry> rate{"RateEntry"};

class ShareEntry final : public ILayerOutItem {
    bool IsActive() const override { return RateManager::canShare(); }
    void open() override { RateManager::share(); }
};
const Registered<ShareEntry> share{"ShareEntry"};

}  // namespace
