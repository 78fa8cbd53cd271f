#pragma once
#include <string>
#include <vector>

#include "game/core/Singleton.h"

/// Something that is sold for money.
struct DiamondItemData {
    std::string id;  ///< the product's name at the phone's store
    int type = 0;
    int isShow = 0;    ///< where it is offered: 2 among the cards, 3 hero sale, 4 one-price offer; else in no list
    int cardType = 0;  ///< 2: weekly card
    int tag = 0;
    int count = 0;          ///< diamonds
    int weekCardcount = 0;  ///< diamonds at each claim of a weekly card
    std::string picId;      ///< "gem" and this is its picture; for a hero on sale, the hero
    std::string price;      ///< shown until the phone's store answers
    std::string zhekou, description;
};

/// Reads what the store sells. Each call reads the table again, and the caller owns what it gets.
class StoreDataManager : public Singleton<StoreDataManager> {
public:
    std::vector<DiamondItemData> getDiamondDataList() const;
};
