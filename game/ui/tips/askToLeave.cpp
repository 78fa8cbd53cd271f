/*
 * Asks one of two team questions in a dialog and runs `leave` only on a yes; if no dialog opens,
 * `leave` is dropped.
 */
#include "game/ui/tips/askToLeave.h"

#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"

void askToLeave(bool closes, std::function<void()> leave) {
    TeamTipsSelected* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(closes ? TeamTipsSelected::closeTeam : TeamTipsSelected::leaveTeam);
    dialog->setButtonCallback([leave = std::move(leave)](int, int button) {
        if (button == TeamTipsSelected::yes) leave();
    });
}
