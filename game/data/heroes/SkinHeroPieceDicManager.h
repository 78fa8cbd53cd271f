#pragma once
#include "game/core/Singleton.h"
#include "game/core/text/RowsById.h"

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
    void PutDataItem(SkinHeroPieceDicItem item) { pieces_.put(item); }
    bool HasHaveDicItem(SkinHeroPieceDicItem item) const { return pieces_.has(item); }
    const SkinHeroPieceDicItem* GetSkinHeroPieceDicItemOfPieceId(int pieceId) {
        GetAllSkinHeroPieceDicItems();
        return pieces_.find(pieceId);
    }
    const SkinHeroPieceDicItem* GetSkinHeroPieceDicItem(int skinId);
    int Size() const { return static_cast<int>(pieces_.all().size()); }

private:
    RowsById<SkinHeroPieceDicItem, &SkinHeroPieceDicItem::pieceId> pieces_;
};

/// The player's progress with a hero that is assembled from pieces.
struct Pieces {
    int held = 0, needed = 0;
};
Pieces ownPieces(int hero);
