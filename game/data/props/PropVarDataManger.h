#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/props/PropDicDataManager.h"

/// A number of one prop: coins, diamonds, pieces of a hero…
struct PropVarDataItem {
    int propId = 0, propNum = 0;

    PropDicItem GetPropDicItem() const { return PropDicDataManager::Instance()->getPropDicItemOfKey(propId); }
};

/// What the player owns, in the order in which it was received. The server sends it with each sync, and the profile
/// writes its coins and diamonds into it; the rest is kept on the device for games that start without a network. The
/// server's lists read "401:100,402:5", a prop and its count.
class PropVarDataManger : public Singleton<PropVarDataManger> {
public:
    void onCreate() override;

    /// Sets the count of a prop.
    void PutPropItemData(PropVarDataItem item);
    bool HasHavePropItem(PropVarDataItem item) const { return props_.has(item); }
    /// Null if the player never had it. Do not keep the pointer: adding another prop may invalidate it.
    const PropVarDataItem* GetPropVarDataItemOfPropId(int propId) const { return props_.find(propId); }

    /// Adds a list of changes, which may be negative, to the counts. A list with an error changes nothing.
    void RefreshAllPropStr(std::string_view changeStr);
    /// Applies and returns a list of totals. An empty list clears the inventory, a missing one does nothing.
    std::vector<PropVarDataItem> InitDataFromHttp40(std::optional<std::string_view> propStr);
    /// Parses a list; empty if it has an error.
    static std::vector<PropVarDataItem> GetPropItemsFromPropStr(std::string_view propStr);

    // Kept for others: the game itself calls none of these
    const std::vector<PropVarDataItem>& GetAllPropDataItems() const { return props_.all(); }
    /// Updates only coins, diamonds and egg coins from a list of totals.
    void RefreshCoinAndDiamondAndEgg(std::string_view propStr);

private:
    void put(PropVarDataItem item);
    void keep() const;

    RowsById<PropVarDataItem, &PropVarDataItem::propId> props_;
};
