/*
 * Decides from the data in UserDataManager whether a Christmas reward can be claimed, and opens
 * the panel if so. It stays closed during the first game and while a guide step is active.
 */
#include "game/liveops/ChristmasPanel.h"

#include "game/arena/GuideManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/UIManager.h"

bool ChristmasPanel::CheckIsHaveReward() {
    const auto& activity = UserDataManager::Instance()->ChristmasRecvData;
    if (!activity || !activity->saleActiveUser) return false;
    const auto& player = *activity->saleActiveUser;
    // A day's reward must match the player's current day, while a total of 3 days still counts at
    // a loginCount of 5.
    return std::ranges::any_of(activity->everyDayLoginLog,
                               [&](const auto& day) { return day.receive != 1 && day.diffDays == player.diffDays; }) ||
           std::ranges::any_of(activity->totalLoginLog, [&](const auto& total) {
               return total.receive == 0 && player.loginCount >= total.totalDays;
           });
}

void ChristmasPanel::CheckDataAndOpenUI() {
    const bool learns = UserDataManager::Instance()->getIsFirstGame() || GuideManager::Instance()->guideStep != None;
    if (learns || !CheckIsHaveReward()) return;
    if (UIManager::GetUI(UI_ChristmasPanel)) UIManager::PopUI(UI_ChristmasPanel);
    UIManager::CreateUI(UI_ChristmasPanel);
}
