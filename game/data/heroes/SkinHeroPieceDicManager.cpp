#include "game/data/heroes/SkinHeroPieceDicManager.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"
#include "game/data/props/PropVarDataManger.h"

template class Singleton<SkinHeroPieceDicManager>;

static constexpr std::tuple columns{key(0, &SkinHeroPieceDicItem::skinId), column(1, &SkinHeroPieceDicItem::pieceId),
                                    column(2, &SkinHeroPieceDicItem::pieceNum)};

const std::vector<SkinHeroPieceDicItem>& SkinHeroPieceDicManager::GetAllSkinHeroPieceDicItems() {
    if (allSkinHeroPieceDicItem_.empty()) {
        const Table table("CSV/skin_piece_config", 1, Table::LastLine::counts);
        for (const auto& item : table.records<SkinHeroPieceDicItem>(columns)) PutDataItem(item);
    }
    return allSkinHeroPieceDicItem_;
}

bool SkinHeroPieceDicManager::HasHaveDicItem(SkinHeroPieceDicItem item) const {
    return std::ranges::find(allSkinHeroPieceDicItem_, item.pieceId, &SkinHeroPieceDicItem::pieceId) !=
           allSkinHeroPieceDicItem_.end();
}

void SkinHeroPieceDicManager::PutDataItem(SkinHeroPieceDicItem item) {
    if (!HasHaveDicItem(item)) allSkinHeroPieceDicItem_.push_back(item);
}

const SkinHeroPieceDicItem* SkinHeroPieceDicManager::find(int SkinHeroPieceDicItem::*field, int value) {
    const auto& pieces = GetAllSkinHeroPieceDicItems();
    const auto piece = std::ranges::find(pieces, value, field);
    return piece == pieces.end() ? nullptr : &*piece;
}

Pieces ownPieces(int hero) {
    const SkinHeroPieceDicItem* built = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItem(hero);
    if (!built) return {};
    const PropVarDataItem* own = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(built->pieceId);
    return {own ? own->propNum : 0, built->pieceNum};
}
