#pragma once
#include <string>

#include "game/core/Singleton.h"
#include "game/core/text/RowsById.h"

/// The name of a box of the egg machine, and the prices of its eggs.
struct BoxLimitDicItem {
    int boxId = 0;
    std::string boxName;   ///< the id of its text
    std::string boxTitle;  ///< a mark on its tab
    int diamondNum = 0;    ///< price of an egg coin in diamonds
    int adcLimitNum = 0;   ///< draws for videos each day; 0 also means none for coins
    int coinEggNum = 0;    ///< price of an egg in coins
    int costEggNums = 0;   ///< price of an egg in egg coins, for its label

    bool hasMark() const { return boxTitle != "无"; }
};

/// The terms of all boxes.
class BoxLimitDicManager final : public Singleton<BoxLimitDicManager> {
public:
    const std::vector<BoxLimitDicItem>& GetAllListBoxLimitDicItem();
    const BoxLimitDicItem* GetBoxLimitDicItemOfBoxId(int boxId) {
        GetAllListBoxLimitDicItem();
        return rows_.find(boxId);
    }
    void PutItemData(BoxLimitDicItem item) { rows_.put(std::move(item)); }

    // Kept for others: the game itself calls none of these
    bool HasHaveBoxLimitDicItem(const BoxLimitDicItem& item) const { return rows_.has(item); }

private:
    RowsById<BoxLimitDicItem, &BoxLimitDicItem::boxId> rows_;
};
