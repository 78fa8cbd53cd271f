#pragma once
#include <vector>

#include "game/core/Singleton.h"

/// So many pieces build a hero.
struct SkinHeroPieceDicItem {
    int skinId = 0;   ///< the hero
    int pieceId = 0;  ///< the prop that a piece is
    int pieceNum = 0;
};

/// Knows which heroes are built from pieces.
class SkinHeroPieceDicManager : public Singleton<SkinHeroPieceDicManager> {
public:
    const std::vector<SkinHeroPieceDicItem>& GetAllSkinHeroPieceDicItems();
    /// Keeps it, unless the piece is known.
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

/// How far the player is with a hero that is built from pieces.
struct Pieces {
    int held = 0, needed = 0;
};
Pieces ownPieces(int hero);
