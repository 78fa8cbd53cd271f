#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"

/// What a purchase brings while purchases bring more.
struct RechargeDoubleItem {
    std::string recharge_item_name;                    ///< the product; empty for an unknown one
    int recharge_get_num = 0, recharge_extra_num = 0;  ///< diamonds, and those on top
};

/// Knows the products that bring more diamonds during that offer. No screen shows the numbers yet.
class RechargeDoubleSystem : public Singleton<RechargeDoubleSystem> {
public:
    const std::vector<RechargeDoubleItem>& GetAllRechargeDoubleItems();
    RechargeDoubleItem GetRechargeDoubleOfKey(std::string_view name);

private:
    std::vector<RechargeDoubleItem> allRechargeDoubleItems_;
};
