/*
 * Groups the flat lines of the prize table by box, once.
 */
#include "game/activities/tables/BoxEggActivityDicDataManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<BoxEggActivityDicDataManager>;

namespace {
// Adds the box number, which is cut off when the line is stored as a plain prize.
struct Line : BoxEggActivityDicItem {
    int boxType = 0;
};
constexpr std::tuple columns{key(0, &Line::id), column(1, &Line::propId), column(2, &Line::propNum),
                             column(4, &Line::boxType)};
}  // namespace

const std::vector<BoxEggActivityDicSystem>& BoxEggActivityDicDataManager::GetAllActivityEggSystems() {
    if (!boxes_.all().empty()) return boxes_.all();
    for (const Line& line : Table("CSV/box_config", 1, Table::LastLine::counts).records<Line>(columns)) {
        // Does nothing if the box is already there, and so guarantees that the `find` below is not
        // null.
        PutItemData({line.boxType, {}});
        boxes_.find(line.boxType)->PueItemData(line);
    }
    return boxes_.all();
}
