#include "game/liveops/ChristmasPanel.h"

#include "game/arena/GuideManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/UIManager.h"

bool ChristmasPanel::CheckIsHaveReward() {
    const auto& reply = UserDataManager::Instance()->ChristmasRecvData;
    if (!reply || !reply->data || !reply->data->saleActiveUser) return false;
    const auto& player = *reply->data->saleActiveUser;
    return std::ranges::any_of(reply->data->everyDayLoginLog,
                               [&](const auto& day) { return day.receive != 1 && day.diffDays == player.diffDays; }) ||
           std::ranges::any_of(reply->data->totalLoginLog, [&](const auto& total) {
               return total.receive == 0 && player.loginCount >= total.totalDays;
           });
}

void ChristmasPanel::CheckDataAndOpenUI() {
    const bool learns = UserDataManager::Instance()->getIsFirstGame() || GuideManager::Instance()->guideStep != None;
    if (learns || !CheckIsHaveReward()) return;
    if (UIManager::GetUI(UI_ChristmasPanel)) UIManager::PopUI(UI_ChristmasPanel);
    UIManager::CreateUI(UI_ChristmasPanel);
}
