#pragma once
#include "engine/object/Routine.h"

class Label;

/// What the screen shows during a match besides clocks and ranks: how good the connection is, and the way out.
class UIRootController : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("quitMatch", &UIRootController::OnQuitGameBtnClick),
                       action("showDelay", &UIRootController::onClickWifiBtn)};
    }

    void onBegin() override;

    /// The player gives up: at home the hero falls, and what follows a fall follows; in a room the server is told.
    void OnQuitGameBtnClick();

    /// An online match begins: shows how good the link is, and in an open room how many play.
    void startCommonBattleOnline();
    void endCommonBattleOnline();

    /// Shows the delay of the connection, in milliseconds: one of four signs, the number on demand.
    void updateWifiNetState(std::int64_t time);
    /// The level and its bar; the lobby has none.
    void showLevel(bool shown);
    /// At home there is no connection to show.
    void hideWifi();

private:
    void checkNetState();
    void checkWifiNodePos();
    void showBattlePeople();
    Routine quitRoom();
    void onClickWifiBtn(Object& sign);

    Ref<Object> level_;
    Ref<Object> wifiGood_, wifiusual_, wifibed_, wifioff_;
    Ref<Object> linkPlace_, linkAside_;  // where these stand
    Ref<Label> peopleNum_;
};
