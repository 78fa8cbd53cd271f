/*
 * Fills a row of existing places from a list of players, in the order of both, hides the places
 * left over and has the grid arrange the row again at the end.
 */
#include "game/match/panels/showSide.h"

#include <algorithm>

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/layout/Grid.h"
#include "game/data/ConditionManager.h"

/// All players with as many kills as the best one are marked as the best.
void showSide(const Object& places, const std::vector<ScoreData>& side, std::int64_t own) {
    // For an empty side this is the end iterator. It is not dereferenced then, because every place
    // is skipped before its marks are set.
    const auto best = std::ranges::max_element(side, {}, &ScoreData::killed);
    std::size_t next = 0;
    for (Object* place : places.children()) {
        // With 3 players and 5 places, the last two places get null and are hidden. Players beyond
        // the number of places are not shown.
        const ScoreData* row = next < side.size() ? &side[next++] : nullptr;
        place->setActive(row);
        if (!row) continue;
        const SkinItemConfig* skin = ConditionManager::Instance()->getSkinItemConfig(row->icon);
        place->at<Sprite>("hero").setPicture(skin ? "portrait_{skin.skinId}"_pictures(skin->skinId)
                                                  : "portrait_1"_picture);
        place->at<Label>("Label_kill").setNumber(row->killed);
        place->at<Label>("Label_name").setText(row->name);
        // Without the test for more than 0, a side without a single kill would have everybody
        // marked as the best.
        place->at("mvp_bg").setActive(row->killed > 0 && row->killed == best->killed);
        place->at("me").setActive(row->eid == own);
    }
    places.get<Grid>()->layOut();
}
