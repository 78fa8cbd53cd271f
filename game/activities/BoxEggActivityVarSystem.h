#pragma once
#include <string>

#include "game/activities/tables/BoxLimitDicManager.h"
#include "game/data/ActivityConstant.h"

/// An egg box that is open, and how many draws the player has left in it.
struct BoxEggActivityVarItem {
    int isActive = 0, boxId = 0;
    std::string startDate, endDate;
    int coinNum = 0, advNum = 0;  ///< draws left for coins and for videos
    int cost = 0;

    const BoxLimitDicItem* GetBoxLimitDicItem() const {
        return BoxLimitDicManager::Instance()->GetBoxLimitDicItemOfBoxId(boxId);
    }
};

/// The egg boxes that the server has switched on, as the last sync told them.
class BoxEggActivityVarSystem : public Singleton<BoxEggActivityVarSystem> {
public:
    int boxIsActive = 0;  ///< 1: the egg machine is open

    /// Takes all boxes of a profile sync.
    void takeSynced(const std::vector<BoxEggActivityVarItem>& told);
    /// Adds a box if it is open and not in the list yet.
    void PutItemData(BoxEggActivityVarItem varItem) {
        if (varItem.isActive == 1) allBoxVarItems.put(std::move(varItem));
    }
    BoxEggActivityVarItem* GetBoxEggActivityVarItemOfBoxId(int boxId) { return allBoxVarItems.find(boxId); }
    /// The open boxes. Those of every week come first, and boxes without a row in the table are left out.
    std::vector<BoxEggActivityVarItem> GetAllBoxVarItems() const;
    /// True when the egg machine has something to draw from.
    bool isOpen() const { return boxIsActive == 1 && !GetAllBoxVarItems().empty(); }
    /// True when the weekend's box has an egg for a video, or one that the player has enough coins for.
    bool HasAdvAndCoinNums();
    int Size() const { return static_cast<int>(allBoxVarItems.all().size()); }

    // Kept for others: the game itself calls none of these
    bool HasHaveBoxEggActivityVarItem(const BoxEggActivityVarItem& varItem) const {
        return allBoxVarItems.has(varItem);
    }
    /// True while the limited-time box is open.
    bool IsDoubleEggOpen() const { return allBoxVarItems.find(ActivityConstant::TIME_EGG_BOX_ID); }

private:
    RowsById<BoxEggActivityVarItem, &BoxEggActivityVarItem::boxId> allBoxVarItems;
};
