#pragma once
#include <string>

#include "game/activities/tables/BoxLimitDicManager.h"
#include "game/data/ActivityConstant.h"

/// An egg box that runs, and the draws that the player has left in it.
struct BoxEggActivityVarItem {
    int isActive = 0, boxId = 0;
    std::string startDate, endDate;
    int coinNum = 0, advNum = 0;  ///< draws for coins and for videos
    int cost = 0;

    const BoxLimitDicItem* GetBoxLimitDicItem() const {
        return BoxLimitDicManager::Instance()->GetBoxLimitDicItemOfBoxId(boxId);
    }
};

/// The egg boxes that the server switched on.
class BoxEggActivityVarSystem : public Singleton<BoxEggActivityVarSystem> {
public:
    int boxIsActive = 0;  ///< 1: there is an egg machine at all

    /// Keeps a box that runs, unless it is there already.
    void PutItemData(BoxEggActivityVarItem varItem) {
        if (varItem.isActive == 1) boxes_.put(std::move(varItem));
    }
    bool HasHaveBoxEggActivityVarItem(const BoxEggActivityVarItem& varItem) const { return boxes_.has(varItem); }
    BoxEggActivityVarItem* GetBoxEggActivityVarItemOfBoxId(int boxId) { return boxes_.find(boxId); }
    /// The weekend's box first. Those that the game has no terms for are left out.
    std::vector<BoxEggActivityVarItem> GetAllBoxVarItems() const;
    /// The weekend's box has an egg for a video, or one that the player's coins can pay.
    bool HasAdvAndCoinNums();
    /// Whether the box runs that is there for a limited time only.
    bool IsDoubleEggOpen() const { return boxes_.find(ActivityConstant::TIME_EGG_BOX_ID); }
    int Size() const { return static_cast<int>(boxes_.all().size()); }

private:
    RowsById<BoxEggActivityVarItem, &BoxEggActivityVarItem::boxId> boxes_;
};
