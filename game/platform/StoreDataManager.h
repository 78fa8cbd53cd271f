#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/core/Singleton.h"

/// Something that is sold for money.
struct DiamondItemData {
    std::string id;  ///< the product's name at the phone's store
    int type = 0;
    enum Place { card = 2, heroSale, onePrice };
    int isShow = 0;    ///< where it is offered: a `Place`; other numbers stand for none
    int cardType = 0;  ///< 2: weekly card
    int tag = 0;
    int count = 0;          ///< diamonds
    int weekCardcount = 0;  ///< diamonds at each claim of a weekly card
    std::string picId;      ///< "gem" and this is its picture; for a hero on sale, the hero
    std::string price;      ///< shown until the phone's store answers
    std::string zhekou, description;
};

/// Coins that are sold for diamonds.
struct GlodItemData {
    std::string id;
    int isShow = 0;  ///< 1: it is sold
    int tag = 0;
    int count = 0;           ///< coins
    std::string picId;       ///< "coin" and this is its picture
    int consumeDiamond = 0;  ///< its price
    std::string zhekou, description;
};

/// Reads what the store sells. Each call reads the table again, and the caller owns what it gets.
class StoreDataManager : public Singleton<StoreDataManager> {
public:
    std::vector<DiamondItemData> getDiamondDataList() const;
    std::vector<GlodItemData> getGlodDataList() const;
    /// The row of a product; none when it is not sold.
    std::optional<DiamondItemData> product(std::string_view id) const;
};
