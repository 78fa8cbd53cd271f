/*
 * Shows the chosen hero and its name. `skinIconUpdate` reads the profile afresh at the start and
 * on each event that `onBegin` listens to, so a new language also renews the name.
 */
#include "game/lobby/HeroEntry.h"

#include "game/core/EventDispatcher.h"
#include "game/data/UserDataManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<HeroEntry> registered{"HeroEntry"};

void HeroEntry::onBegin() {
    for (const EventNameList event : {eEventUpdateIdUI, eEventRefreshSkinShopRedDot, eEventRefreshLanguage})
        EventDispatcher::shared().AddEventListener(event, *this, &HeroEntry::skinIconUpdate);
    skinIconUpdate();
}

void HeroEntry::skinIconUpdate() {
    const int chosen = profile().getSkinId();
    hero_->show(chosen);
    name_->setText(text("skin_name_{skin.id}"_tids(chosen)));
}
