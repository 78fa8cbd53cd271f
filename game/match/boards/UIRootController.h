#pragma once
#include <cstdint>

#include "engine/object/Component.h"
#include "engine/object/Routine.h"

class Label;

/// Shows how good the connection is during a match, and the way out. Clocks and ranks have components of their own.
class UIRootController : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("showDelay", &UIRootController::onClickWifiBtn)}; }

    void onBegin() override;

    /// The player gives up. At home the hero falls, with the usual consequences; in a room the server is told.
    void OnQuitGameBtnClick();

    /// An online match begins: shows the quality of the connection and, in an open room, the number of players.
    void startCommonBattleOnline();
    void endCommonBattleOnline();

    /// Shows the delay of the connection in milliseconds: as one of four signs, or as a number if that is switched on.
    void updateWifiNetState(std::int64_t time);
    /// Shows the level and its bar, which the lobby does not have.
    void showLevel(bool shown);
    /// Offline there is no connection to show.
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
