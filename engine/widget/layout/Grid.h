#pragma once
#include "engine/object/Component.h"

/// Places the children of its object in rows and columns. Hidden ones take no room, unless it keeps their places for
/// when they are shown: `<grid cell="254 0" keepsHidden="yes"/>`.
class Grid final : public Component {
public:
    static auto fields() {
        return Fields{field("cell", &Grid::cell_), field("columns", &Grid::columns_), field("pivot", &Grid::pivot_),
                      field("keepsHidden", &Grid::keepsHidden_)};
    }

    /// Lays them out now. To be called after children were added or removed.
    void layOut();
    vec2 cell() const { return cell_; }
    void setCell(vec2 cell) { cell_ = cell; }

    /// The children that have a place, in the order in which they are laid out.
    std::vector<Object*> cells() const;

    void onCreate() override { layOut(); }

private:
    vec2 cell_{100};
    int columns_ = 0;   // 0: all in one row
    vec2 pivot_{0, 1};  // the point of the grid that lies at the object: (0, 1) the first cell, 0.5 the middle
    bool keepsHidden_ = false;
};
