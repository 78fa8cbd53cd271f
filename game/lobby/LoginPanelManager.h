#pragma once
#include "engine/widget/Label.h"

/// The lobby.
class LoginPanelManager : public Component {
public:
    static auto fields() {
        return Fields{field("settingDot", &LoginPanelManager::settingDot), field("coins", &LoginPanelManager::coins_),
                      field("diamonds", &LoginPanelManager::diamonds_)};
    }

    static auto actions() { return Actions{action("playOffline", &LoginPanelManager::OnOfflineButton)}; }

    Ref<Object> settingDot;  ///< the red one

    void onBegin() override;
    /// A match against bots.
    void OnOfflineButton();
    /// The red dot of the settings says that they show a new card of another game.
    void refreshInnerPushUI();

    // After a profile sync: the arena's name, whether it is open, and a 5v5 match that may still run
    void updateChangeAreanLeftRightButton() {}
    void updateUILockState() {}
    void Check5V5() {}

private:
    void OnRefreshHomeGlodAndDiamond();

    Ref<Label> coins_, diamonds_;
};
