/*
 * Finds where a hero can be won by going through gifts, festival shops and egg boxes in that
 * order. Shops and boxes match the hero itself or its pieces, while `giftOf` matches only whole
 * heroes. The tables say where a prize is, and the activity systems say whether it can be had now.
 */
#include "game/activities/HeroPrize.h"

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/ChristmasLogin.h"
#include "game/activities/SevenLogin.h"
#include "game/activities/tables/BoxEggActivityDicDataManager.h"
#include "game/activities/tables/ExChangeShipDicDataManager.h"
#include "game/data/heroes/SkinHeroPieceDicManager.h"

static bool isOffered(const ExChangeShipDicItem& goods) {
    AllActivityVarItem& festival = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(goods.activityType);
    if (!festival.IsExchangeIsOpen()) return festival.IsActivityOpen();  // its shop opens later
    const AllActivityExchangeItem* entry = festival.GetExchangeItemOfKey(goods.itemId);
    // Once the shop is open its own entry decides, and goods without an entry are not offered.
    return entry && entry->isCanExchange();
}

static bool isOpen(int box) {
    BoxEggActivityVarSystem& machine = *BoxEggActivityVarSystem::Instance();
    return machine.isOpen() && machine.GetBoxEggActivityVarItemOfBoxId(box);
}

/// The gifts of the newcomer's week and of Christmas that are heroes.
static HeroPrize giftOf(int hero) {
    const SevenLogin& week = *SevenLogin::Instance();
    // `value_or` turns a config that is not set into an empty list, so the loop has no rounds.
    for (const auto& gift : week.sevenloginAwardConfig.value_or(std::vector<GetSevenActivityRewardReturn>()))
        if (gift.skinId == std::to_string(hero)) return {HeroPrize::week, 0, !week.SevenDaysOver()};
    const ChristmasLogin& christmas = *ChristmasLogin::Instance();
    for (const ChristmasTotleAwardConfig& gift : christmas.mTotalLoginAwardConfig)
        if (gift.heroId == hero) return {HeroPrize::christmas, 0, christmas.player() != nullptr};
    return {};
}

/// A shop comes before eggs, which may hold something else.
HeroPrize HeroPrize::of(int hero) {
    const auto* row = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItem(hero);
    // Without a row in the table of pieces, only the hero's own id counts.
    const auto isIt = [&](int prop) { return prop == hero || (row && prop == row->pieceId); };
    HeroPrize found = giftOf(hero);
    const auto note = [&found](const HeroPrize& one) {
        // The first place found stays unless it is off and a later one is on. With a shop that is
        // off and a box that is on, the box wins; with both on, the shop stays.
        if (found.place == nowhere || (one.isOn && !found.isOn)) found = one;
    };
    for (const ExChangeShipDicItem& goods : ExChangeShipDicDataManager::Instance()->GetAllExchanges())
        if (isIt(goods.propId)) note({shop, goods.activityType, isOffered(goods)});
    for (const BoxEggActivityDicSystem& box : BoxEggActivityDicDataManager::Instance()->GetAllActivityEggSystems())
        if (std::ranges::any_of(box.allBoxLst.all(), isIt, &BoxEggActivityDicItem::propId))
            note({eggs, box.boxType, isOpen(box.boxType)});
    return found;
}
