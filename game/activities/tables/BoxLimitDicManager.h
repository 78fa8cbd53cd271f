#pragma once
#include <string>

#include "game/activities/tables/RowsById.h"
#include "game/core/Singleton.h"

/// What a box of the egg machine is called, and what its eggs cost.
struct BoxLimitDicItem {
    int boxId = 0;
    std::string boxName;   ///< id of its text
    std::string boxTitle;  ///< a mark on its tab
    int diamondNum = 0;    ///< diamonds for an egg coin
    int adcLimitNum = 0;   ///< draws for videos each day; without any there are none for coins either
    int coinEggNum = 0;    ///< coins for an egg
    int costEggNums = 0;   ///< egg coins for an egg, as its label says

    bool hasMark() const { return boxTitle != "无"; }
};

/// Knows the terms of all boxes.
class BoxLimitDicManager final : public Singleton<BoxLimitDicManager> {
public:
    const std::vector<BoxLimitDicItem>& GetAllListBoxLimitDicItem();
    const BoxLimitDicItem* GetBoxLimitDicItemOfBoxId(int boxId) {
        GetAllListBoxLimitDicItem();
        return rows_.find(boxId);
    }
    void PutItemData(BoxLimitDicItem item) { rows_.put(std::move(item)); }
    bool HasHaveBoxLimitDicItem(const BoxLimitDicItem& item) const { return rows_.has(item); }

private:
    RowsById<BoxLimitDicItem, &BoxLimitDicItem::boxId> rows_;
};
