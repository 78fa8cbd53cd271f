/*
 * Reads the table of heroes that are built from pieces and finds a hero's row in it. `ownPieces`
 * joins that row with the player's props: the row names the prop and the number needed, the prop's
 * entry tells how many are held.
 */
#include "game/data/heroes/SkinHeroPieceDicManager.h"

#include "game/core/SingletonMade.h"
#include "game/core/text/Table.h"
#include "game/data/props/PropVarDataManger.h"

template class Singleton<SkinHeroPieceDicManager>;

static constexpr std::tuple columns{key(0, &SkinHeroPieceDicItem::skinId), column(1, &SkinHeroPieceDicItem::pieceId),
                                    column(2, &SkinHeroPieceDicItem::pieceNum)};

const std::vector<SkinHeroPieceDicItem>& SkinHeroPieceDicManager::GetAllSkinHeroPieceDicItems() {
    return pieces_.from<Table>("CSV/skin_piece_config", columns);
}

const SkinHeroPieceDicItem* SkinHeroPieceDicManager::GetSkinHeroPieceDicItem(int skinId) {
    const auto& pieces = GetAllSkinHeroPieceDicItems();
    // The rows are keyed by piece, so finding one by hero takes a search through the list.
    const auto piece = std::ranges::find(pieces, skinId, &SkinHeroPieceDicItem::skinId);
    return piece == pieces.end() ? nullptr : &*piece;
}

Pieces ownPieces(int hero) {
    const SkinHeroPieceDicItem* built = SkinHeroPieceDicManager::Instance()->GetSkinHeroPieceDicItem(hero);
    // A hero without a row gives 0 of 0, so check `needed` before dividing by it or taking `held
    // >= needed` as complete.
    if (!built) return {};
    const PropVarDataItem* own = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(built->pieceId);
    return {own ? own->propNum : 0, built->pieceNum};
}
