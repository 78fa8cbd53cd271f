/*
 * Fills the list "Goals" with one cell for each achievement of the dictionary and gives each a
 * status, so that a single picture shows the different looks of a cell.
 */
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/layout/Grid.h"
#include "game/liveops/achievements/AchieveItem.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/scenes/Scene.h"

/// One goal is still to be reached, one reward waits, the others were taken.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        putScene(game, "achievements.xml");
        LanguageManager::Instance()->OnStart();
        Object& list = game.world().find("Goals")->at("list");
        // Rises by one with each goal and stops at ACHIEVEMENT_IS_GOT, which all later goals
        // share.
        int status = ActivityConstant::ACHIEVEMENT_IS_NOT_ARRIVED;
        for (const AchievementDicItem& goal : AchievementDicDataManger::Instance()->GetAllAchievementDicItemData()) {
            Object& cell = *game.part<Templates>().copy("UIPanels/AchieveItem"_template, &list);
            cell.get<AchieveItem>()->RefreshItem({goal.achievementId, "7", status});
            status = std::min(status + 1, ActivityConstant::ACHIEVEMENT_IS_GOT);
        }
        // Once is enough, after the last cell is in.
        list.get<Grid>()->layOut();
    });
}
