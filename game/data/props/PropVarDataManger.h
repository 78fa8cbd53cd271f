#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/props/PropDicDataManager.h"

/// So many of a prop: coins, diamonds, pieces of a hero…
struct PropVarDataItem {
    int propId = 0, propNum = 0;

    PropDicItem GetPropDicItem() const { return PropDicDataManager::Instance()->getPropDicItemOfKey(propId); }
};

/// What the player holds, in the order in which it came. Lives in memory only: the server sends it at each sync, and
/// the profile writes its coins and diamonds into it. The server's lists read "401:100,402:5", a prop and its count.
class PropVarDataManger : public Singleton<PropVarDataManger> {
public:
    const std::vector<PropVarDataItem>& GetAllPropDataItems() const { return allPropLst_; }
    /// Sets how many there are.
    void PutPropItemData(PropVarDataItem item);
    bool HasHavePropItem(PropVarDataItem item) { return GetPropVarDataItemOfPropId(item.propId); }
    /// None when the player never had it. For use at once: the next prop that comes may move it.
    PropVarDataItem* GetPropVarDataItemOfPropId(int propId);

    /// Adds a list of changes, which may be negative, to what is there. A list with a fault changes nothing.
    void RefreshAllPropStr(std::string_view changeStr);
    /// Takes over a list of totals and answers it. An empty list empties the inventory, an absent one does nothing.
    std::vector<PropVarDataItem> InitDataFromHttp40(std::optional<std::string_view> propStr);
    /// Only reads a list; empty when it has a fault.
    static std::vector<PropVarDataItem> GetPropItemsFromPropStr(std::string_view propStr);
    /// Takes over the totals of coins, diamonds and egg coins from a list.
    void RefreshCoinAndDiamondAndEgg(std::string_view propStr);

private:
    std::vector<PropVarDataItem> allPropLst_;
};
