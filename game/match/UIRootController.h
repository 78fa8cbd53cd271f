#pragma once
#include "engine/object/Component.h"

/// What the screen shows during a match besides clocks and ranks: how good the connection is, and the way out.
class UIRootController : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("quitMatch", &UIRootController::OnQuitGameBtnClick),
                       action("showDelay", &UIRootController::onClickWifiBtn)};
    }

    void onBegin() override;

    /// The player gives up: the hero falls, and what follows a fall follows.
    void OnQuitGameBtnClick();

    /// Shows the delay of the connection, in milliseconds: one of four signs, the number on demand.
    void updateWifiNetState(std::int64_t time);
    /// The level and its bar; the lobby has none.
    void showLevel(bool shown);
    /// At home there is no connection to show.
    void hideWifi();

private:
    void onClickWifiBtn(Object& sign);

    Ref<Object> level_;
    Ref<Object> wifiGood_, wifiusual_, wifibed_, wifioff_;
};
