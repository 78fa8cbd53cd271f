#pragma once
#include <algorithm>
#include <deque>
#include <string>

#include "game/core/Singleton.h"

/// An egg box that runs, and the draws that the player has left in it.
struct BoxEggActivityVarItem {
    int isActive = 0, boxId = 0;
    std::string startDate, endDate;
    int coinNum = 0, advNum = 0;  ///< draws for coins and for videos
    int cost = 0;
};

/// The egg boxes that the server switched on.
class BoxEggActivityVarSystem : public Singleton<BoxEggActivityVarSystem> {
public:
    int boxIsActive = 0;  ///< 1: there is an egg machine at all

    /// Keeps a box that runs, unless it is there already.
    void PutItemData(BoxEggActivityVarItem varItem) {
        if (varItem.isActive == 1 && !HasHaveBoxEggActivityVarItem(varItem))
            allBoxVarItems.push_back(std::move(varItem));
    }
    bool HasHaveBoxEggActivityVarItem(const BoxEggActivityVarItem& varItem) const {
        return std::ranges::find(allBoxVarItems, varItem.boxId, &BoxEggActivityVarItem::boxId) != allBoxVarItems.end();
    }
    /// Whether the box runs that is there for a limited time only.
    bool IsDoubleEggOpen() const {
        constexpr int limited = 2;
        return std::ranges::find(allBoxVarItems, limited, &BoxEggActivityVarItem::boxId) != allBoxVarItems.end();
    }
    int Size() const { return static_cast<int>(allBoxVarItems.size()); }

private:
    std::deque<BoxEggActivityVarItem> allBoxVarItems;
};
