#include "engine/widget/Label.h"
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
    void timeGameControllButtonCallBack() { loginPanelStartOnlineGame(eOneLimited, eHeigh); }
    void traditionGameControllButtonCallBack() { loginPanelStartOnlineGame(eOneUnlimited, profile().getArenaType()); }
    /// Does nothing if the lobby is not open behind the panel.
    static void loginPanelStartOnlineGame(EModeType mode, EArenaType arena) {
        if (UIManager::GetUI(UI_Start)) BattleStartNet::Instance()->startOnlineGame(mode, arena);
    }
};
const Registered<TimeActivityPanel> registered{"TimeActivityPanel"};

}  // namespace
