#include "engine/widget/Busy.h"
#include "game/core/NativeDataManager.h"
#include "game/match/Match.h"
#include "game/net/online/Whereabouts.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/UIManager.h"

namespace {

/// The player's 5v5 match goes on without him: the way back, and the way home.
class ReturnGamePanelManager final : public Component {
public:
    static auto fields() { return Fields{child("frame/back", &ReturnGamePanelManager::btnReturn)}; }
    static auto actions() {
        return Actions{action("return", &ReturnGamePanelManager::onReturnBtnClick),
                       action("close", &ReturnGamePanelManager::goHome)};
    }

    void onCreate() override { NativeDataManager::Instance()->set5V5StartGameTime(0); }
    void onReturnBtnClick() { run(goBack()); }

private:
    Routine goBack() {
        const Busy asked(*btnReturn);
        Team5v5Manager& team = *Team5v5Manager::Instance();
        if (Whereabouts::now().isInRoom())
            co_await team.reconnectionRequest();
        else
            co_await team.returnGameRequest();
    }
    /// The match is kept in mind: whoever asks for a team is led back there.
    void goHome() {
        if (Whereabouts::now().isInRoom()) Match::Instance()->resetAndPause();
        UIManager::goHome();
    }

    Ref<Button> btnReturn;
};
const Registered<ReturnGamePanelManager> registered{"ReturnGamePanelManager"};

}  // namespace
