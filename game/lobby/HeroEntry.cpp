#include "game/lobby/HeroEntry.h"

#include "game/core/AudioManager.h"
#include "game/core/EventDispatcher.h"
#include "game/data/HeroSkinManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/LanguageManager.h"
#include "game/ui/UIManager.h"

static const Registered<HeroEntry> registered{"HeroEntry"};

void HeroEntry::onBegin() {
    for (const EventNameList event : {eEventUpdateIdUI, eEventRefreshSkinShopRedDot, eEventRefreshLanguage})
        EventDispatcher::shared().AddEventListener(event, *this, &HeroEntry::refresh);
    refresh();
}

void HeroEntry::refresh() {
    skinIconUpdate();
    skinButtonRedot->setActive(std::ranges::any_of(HeroSkinManager::Instance()->skinSystemList(), &HeroSkinSystem::_new));
}

void HeroEntry::skinIconUpdate() {
    const int chosen = UserDataManager::Instance()->getSkinId();
    hero_->show(chosen);
    name_->setText(LanguageManager::Instance()->getLanguageByTID("skin_name_{skin.id}"_tids(chosen)));
}

void HeroEntry::ChooseSkinButtonCallBack() {
    AudioManager::Instance()->playButton();
    UIManager::CreateUI(UI_ChooseHeroPanel);
}
