#include "game/data/UserDataManager.h"
#include "game/match/online/BattleStartNet.h"
#include "game/ui/UIManager.h"

namespace {

/// Offers two online matches: one with a time limit and one without.
class TimeActivityPanel final : public Component {
public:
    static auto actions() {
        return Actions{action("timed", &TimeActivityPanel::timeGameControllButtonCallBack),
                       action("endless", &TimeActivityPanel::traditionGameControllButtonCallBack)};
    }

private:
    void timeGameControllButtonCallBack() { loginPanelStartOnlineGame({.mode = eOneLimited, .arena = eHeigh}); }
    void traditionGameControllButtonCallBack() { loginPanelStartOnlineGame({.arena = profile().getArenaType()}); }
    /// Does nothing if the lobby is not open behind the panel.
    static void loginPanelStartOnlineGame(const MatchPlan& plan) {
        if (UIManager::GetUI(UI_Start)) BattleStartNet::Instance()->startOnlineGame(plan);
    }
};
const Registered<TimeActivityPanel> registered{"TimeActivityPanel"};

}  // namespace
