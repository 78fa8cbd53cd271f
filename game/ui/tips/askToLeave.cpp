#include "game/ui/tips/askToLeave.h"

#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"

void askToLeave(bool closes, std::function<void()> leave) {
    constexpr int closeTeam = 1, leaveTeam = 2, yes = 1;
    TeamTipsSelected* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(closes ? closeTeam : leaveTeam);
    dialog->setButtonCallback([leave = std::move(leave)](int, int button) {
        if (button == yes) leave();
    });
}
