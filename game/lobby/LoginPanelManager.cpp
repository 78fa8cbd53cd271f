#include "game/lobby/LoginPanelManager.h"

#include "game/arena/AgeManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameValues.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"
#include "game/match/Match.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"

static const Registered<LoginPanelManager> registered{"LoginPanelManager"};

void LoginPanelManager::onBegin() {
    for (const auto event : {eEventRefreshHomeGlodAndDiamond, eEventUpdateIdUI})
        EventDispatcher::shared().AddEventListener(event, *this, &LoginPanelManager::OnRefreshHomeGlodAndDiamond);
    OnRefreshHomeGlodAndDiamond();
}

void LoginPanelManager::OnOfflineButton() {
    const std::string& name = UserDataManager::Instance()->NickName();
    Match::Instance()->playOffline(AgeManager::Instance()->arenaType,
                                   name.empty() ? GameValues::Instance()->getRandomName() : name);
}

void LoginPanelManager::OnRefreshHomeGlodAndDiamond() {
    if (coins_) coins_->setNumber(UserDataManager::Instance()->CoinNum());
    if (diamonds_) diamonds_->setNumber(UserDataManager::Instance()->DiamondNum());
}

void LoginPanelManager::refreshInnerPushUI() {
    if (!settingDot || !DeviceHelper::canShowSettingInnerCard()) return;
    settingDot->setActive(DeviceHelper::canShowSettingInnerCardRedDot());
}

/// What a profile sync brought shows at once, before whoever asked for it goes on.
static void redraw() {
    const Object* panel = UIManager::GetUI(UI_Start);
    LoginPanelManager* lobby = panel ? panel->get<LoginPanelManager>() : nullptr;
    if (!lobby) return;
    lobby->updateChangeAreanLeftRightButton();
    lobby->updateUILockState();
    lobby->Check5V5();
}
static const AtSync profile{SyncStep::profile, redraw};
