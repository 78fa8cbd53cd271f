#include "game/core/NativeDataManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/match/Match.h"
#include "game/match/online/Comeback.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/Asking.h"
#include "game/ui/UIManager.h"

namespace {

/// The player's match goes on without them. Offers the way back, and the way home.
class ReturnGamePanelManager final : public Component {
public:
    static auto fields() { return Fields{child("frame/back", &ReturnGamePanelManager::btnReturn)}; }
    static auto actions() {
        return Actions{action("return", &ReturnGamePanelManager::onReturnBtnClick),
                       action("close", &ReturnGamePanelManager::goHome)};
    }

    void onCreate() override {
        if (!ModeRules::of(Comeback::offered()).isRanked) saved().set5V5StartGameTime(0);
    }
    void onReturnBtnClick() { run(goBack()); }

private:
    Routine goBack() {
        const Asking asked(*btnReturn);
        co_await Comeback::lead();
    }
    /// The server remembers the match: a player who asks for one in the same mode later is led back into it.
    void goHome() {
        if (Whereabouts::now().isInRoom()) Match::Instance()->resetAndPause();
        UIManager::goHome();
    }

    Ref<Button> btnReturn;
};
const Registered<ReturnGamePanelManager> registered{"ReturnGamePanelManager"};

}  // namespace
