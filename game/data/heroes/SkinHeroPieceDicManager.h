#pragma once
#include <vector>

#include "game/core/Singleton.h"

/// How many pieces of which prop make up a hero.
struct SkinHeroPieceDicItem {
    int skinId = 0;   ///< the hero
    int pieceId = 0;  ///< the prop that counts its pieces
    int pieceNum = 0;
};

/// Knows which heroes are assembled from pieces.
class SkinHeroPieceDicManager : public Singleton<SkinHeroPieceDicManager> {
public:
    const std::vector<SkinHeroPieceDicItem>& GetAllSkinHeroPieceDicItems();
    /// Adds the item unless the piece is already known.
    void PutDataItem(SkinHeroPieceDicItem item);
    bool HasHaveDicItem(SkinHeroPieceDicItem item) const;
    const SkinHeroPieceDicItem* GetSkinHeroPieceDicItemOfPieceId(int pieceId) {
        return find(&SkinHeroPieceDicItem::pieceId, pieceId);
    }
    const SkinHeroPieceDicItem* GetSkinHeroPieceDicItem(int skinId) {
        return find(&SkinHeroPieceDicItem::skinId, skinId);
    }
    int Size() const { return static_cast<int>(allSkinHeroPieceDicItem_.size()); }

private:
    const SkinHeroPieceDicItem* find(int SkinHeroPieceDicItem::*field, int value);

    std::vector<SkinHeroPieceDicItem> allSkinHeroPieceDicItem_;
};

/// The player's progress with a hero that is assembled from pieces.
struct Pieces {
    int held = 0, needed = 0;
};
Pieces ownPieces(int hero);
