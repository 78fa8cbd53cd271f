#include "game/store/UIFreeAdPanel.h"

#include "engine/object/Object.h"
#include "game/platform/AdsManager.h"
#include "game/platform/Advertisements.h"

static const Registered<UIFreeAdPanel> registered{"UIFreeAdPanel"};

void UIFreeAdPanel::onBegin() { Advertisements::Instance()->videoReady.add(*this, &UIFreeAdPanel::refreshUI); }

void UIFreeAdPanel::refreshUI() {
    const AdsManager& ads = *AdsManager::Instance();
    const bool canPlay = ads.loginVideoIsCanShow() && ads.curVideoNum() > 0;
    if (playBtn) playBtn->object().setActive(canPlay);
    if (disableSp) disableSp->setActive(!canPlay);
}
