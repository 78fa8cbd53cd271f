/*
 * Reads the purchase offers from a table on first use, keeps them in memory, and looks up single
 * products in that list.
 */
#include "game/platform/RechargeDoubleSystem.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"

template class Singleton<RechargeDoubleSystem>;

static constexpr std::tuple columns{key(0, &RechargeDoubleItem::recharge_item_name),
                                    column(1, &RechargeDoubleItem::recharge_get_num),
                                    column(2, &RechargeDoubleItem::recharge_extra_num)};

const std::vector<RechargeDoubleItem>& RechargeDoubleSystem::GetAllRechargeDoubleItems() {
    // An empty list means "not read yet", so a table without rows would be read again on each
    // call.
    if (allRechargeDoubleItems_.empty())
        allRechargeDoubleItems_ =
            Table("CSV/tb_z_rechange_extra_num", 1, Table::LastLine::counts).records<RechargeDoubleItem>(columns);
    return allRechargeDoubleItems_;
}

RechargeDoubleItem RechargeDoubleSystem::GetRechargeDoubleOfKey(std::string_view name) {
    const auto& all = GetAllRechargeDoubleItems();
    const auto item = std::ranges::find(all, name, &RechargeDoubleItem::recharge_item_name);
    // Returns a copy. An unknown product gives a default item, recognisable by its empty name and
    // with both numbers 0.
    return item == all.end() ? RechargeDoubleItem() : *item;
}
