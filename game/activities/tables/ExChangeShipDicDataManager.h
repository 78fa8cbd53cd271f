#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/RowsById.h"

/// An exchange in a festival's shop.
struct ExChangeShipDicItem {
    int itemId = 0;
    int exchangePropId = 0, exchangePropNum = 0;  ///< the price
    int propId = 0, propNum = 0;                  ///< what the player gets
    int limitType = 0, limitNum = 0;              ///< how often, each day or in total
    int activityType = 0;
    std::string eventContent;  ///< its name in reports
};

/// The exchanges of all festivals.
class ExChangeShipDicDataManager : public Singleton<ExChangeShipDicDataManager> {
public:
    static constexpr int EX_TOTAL_AMOUNT = 0, EX_EVERY_DAY = 1;  ///< kinds of limits

    const std::vector<ExChangeShipDicItem>& GetAllExchanges();
    const ExChangeShipDicItem* GetExChangeDicItemOfId(int id);
    std::string getExchangeEventContent(int id);

private:
    RowsById<ExChangeShipDicItem, &ExChangeShipDicItem::itemId> all_;
};
