#pragma once
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Panel.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/tables/ExChangeShipDicDataManager.h"
#include "game/liveops/achievements/AchieveItem.h"

/// Opens every festival with all its goods, and every box of the egg machine, as a profile sync does.
inline void openFair() {
    constexpr int festivals = 3, most = 20;  // goods are numbered 101, 102, … 201, …
    std::vector<AllActivityVarItem> all;
    BoxEggActivityVarSystem::Instance()->boxIsActive = 1;
    for (int id = 1; id <= festivals; ++id) {
        AllActivityData festival;
        festival.activityId = id;
        festival.activityIsActive = festival.exchangeIsActive = 1;
        festival.activityGame = ActivityConstant::MATCH_TIME_ID;
        festival.score = 1240;
        festival.startDate = festival.endDate = festival.exchangeEndDate = "2025-12-24";
        for (int goods = 100 * id; goods < 100 * id + most; ++goods)
            if (ExChangeShipDicDataManager::Instance()->GetExChangeDicItemOfId(goods))
                festival.exchangeContent.push_back({{{.exchangeId = goods, .exchangeStatus = goods % 3 > 0}}});
        all.push_back(AllActivityVarSystem::itemOf(festival, id));
        BoxEggActivityVarSystem::Instance()->PutItemData({1, id, "2025-12-24", "2026-01-06", 3, 3, 100});
    }
    AllActivityVarSystem::Instance()->takeSynced(std::move(all));
}

/// Shows a goal that the player has reached, in front of everything else, as no panel of the game lists goals.
inline Object& hangGoal(Game& game, int goal) {
    constexpr int inFront = 9000;
    Panel& wall = game.world().add<Panel>("goal");
    wall.setDepth(inFront);
    Object& cell = *game.part<Templates>().copy("UIPanels/AchieveItem"_template, &wall.object());
    cell.get<AchieveItem>()->RefreshItem({goal, "", ActivityConstant::ACHIEVEMENT_IS_ARRIVED_NO_GET});
    game.step();
    return cell;
}
