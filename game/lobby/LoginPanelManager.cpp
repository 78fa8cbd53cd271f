#include "game/lobby/LoginPanelManager.h"

#include "game/arena/AgeManager.h"
#include "game/core/EventDispatcher.h"
#include "game/data/UserDataManager.h"
#include "game/match/Match.h"
#include "game/platform/DeviceHelper.h"

static const Registered<LoginPanelManager> registered{"LoginPanelManager"};

void LoginPanelManager::onBegin() {
    for (const auto event : {eEventRefreshHomeGlodAndDiamond, eEventUpdateIdUI})
        EventDispatcher::shared().AddEventListener(event, *this, &LoginPanelManager::OnRefreshHomeGlodAndDiamond);
    OnRefreshHomeGlodAndDiamond();
}

void LoginPanelManager::OnOfflineButton() {
    Match::Instance()->playOffline(AgeManager::Instance()->arenaType, UserDataManager::Instance()->NickName());
}

void LoginPanelManager::OnRefreshHomeGlodAndDiamond() {
    if (coins_) coins_->setNumber(UserDataManager::Instance()->CoinNum());
    if (diamonds_) diamonds_->setNumber(UserDataManager::Instance()->DiamondNum());
}

void LoginPanelManager::refreshInnerPushUI() {
    if (!settingButton || !DeviceHelper::canShowSettingInnerCard()) return;
    if (Object* dot = settingButton->child("redot")) dot->setActive(DeviceHelper::canShowSettingInnerCardRedDot());
}
