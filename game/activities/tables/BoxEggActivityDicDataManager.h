#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/RowsById.h"

/// A prize that an egg may hold.
struct BoxEggActivityDicItem {
    int id = 0;
    int propId = 0, propNum = 0;
};

/// All prizes of a box.
struct BoxEggActivityDicSystem {
    int boxType = 0;  ///< the box
    RowsById<BoxEggActivityDicItem, &BoxEggActivityDicItem::id> allBoxLst;

    void PueItemData(BoxEggActivityDicItem item) { allBoxLst.put(item); }

    // Kept for others: the game itself calls none of these
    const BoxEggActivityDicItem* GetBoxEggActivityDicItemOfId(int id) const { return allBoxLst.find(id); }
    bool HasHaveBoxEggActivityItem(BoxEggActivityDicItem item) const { return allBoxLst.has(item); }
};

/// The possible prizes of each box of the egg machine. The server draws them; `HeroPrize` finds heroes here.
class BoxEggActivityDicDataManager : public Singleton<BoxEggActivityDicDataManager> {
public:
    /// Reads the table if that has not been done yet. The other functions do not read it.
    const std::vector<BoxEggActivityDicSystem>& GetAllActivityEggSystems();
    void PutItemData(BoxEggActivityDicSystem sys) { boxes_.put(std::move(sys)); }

    // Kept for others: the game itself calls none of these
    const BoxEggActivityDicSystem* GetBoxEggActivityDicSystemOfBoxType(int box) const { return boxes_.find(box); }
    int GetBoxTypeNums() const { return static_cast<int>(boxes_.all().size()); }
    bool HasHaveCurActivityEggTypeSystem(const BoxEggActivityDicSystem& sys) const { return boxes_.has(sys); }

private:
    RowsById<BoxEggActivityDicSystem, &BoxEggActivityDicSystem::boxType> boxes_;
};
