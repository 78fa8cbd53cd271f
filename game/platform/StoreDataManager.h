#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/core/Singleton.h"

/// A product sold for real money.
struct DiamondItemData {
    std::string id;  ///< the product's id in the phone's shop
    int type = 0;
    enum Place { card = 2, heroSale, onePrice };
    int isShow = 0;    ///< where it is offered: a `Place`; nowhere for other numbers
    int cardType = 0;  ///< 2: weekly card
    int tag = 0;
    int count = 0;          ///< diamonds
    int weekCardcount = 0;  ///< diamonds for each claim of a weekly card
    std::string picId;      ///< the picture is "gem" followed by this; for a hero on sale, the hero's id
    std::string price;      ///< shown until the phone's shop has sent its price
    std::string zhekou, description;
};

/// Coins sold for diamonds.
struct GlodItemData {
    std::string id;
    int isShow = 0;  ///< 1: it is for sale
    int tag = 0;
    int count = 0;           ///< coins
    std::string picId;       ///< the picture is "coin" followed by this
    int consumeDiamond = 0;  ///< price in diamonds
    std::string zhekou, description;
};

/// Reads what the store sells. Each call reads the table again and returns a new copy.
class StoreDataManager : public Singleton<StoreDataManager> {
public:
    std::vector<DiamondItemData> getDiamondDataList() const;
    std::vector<GlodItemData> getGlodDataList() const;
    /// The row of a product; empty if it is not sold.
    std::optional<DiamondItemData> product(std::string_view id) const;
};
