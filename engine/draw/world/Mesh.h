#pragma once
#include <string>
#include <vector>

#include "engine/draw/Drawable.h"

/// Ground and walls: a floor of repeated pictures, or a block with a top and sides, which hides what stands behind it.
/// The world keeps all of them together on the graphics card, so that a whole map is drawn at once. They lie below
/// everything else, unless they are given another layer.
///
///     <mesh picture="ground" size="60 0 60" tile="6"/>
///     <mesh picture="wall_top" front="wall_front" shadow="shadow_block" size="3 0.8 1"/>
class Mesh final : public Drawable {
public:
    static Fields fields();
    Mesh() { setLayer(-100); }

    /// Width, height and depth; without a height it is a floor. The object's position is the middle of its base.
    void setSize(vec3 size) { set(&Piece::size, size); }
    vec3 size() const { return pieces_.empty() ? vec3(0) : pieces_.front().size; }
    void setPicture(PictureName name) { set(&Piece::picture, name); }
    /// The picture around the sides.
    void setFront(PictureName name) { set(&Piece::front, name); }
    /// The picture of a block's shadow on the ground.
    void setShadow(PictureName name) { set(&Piece::shadow, name); }
    /// How many units the picture of a floor covers before it repeats; 0: it covers the whole floor.
    void setTile(float units) { set(&Piece::tile, units); }

    /// Nothing shines through a floor that is solid, which makes it cheaper: for the ground below everything.
    void setSolid(bool solid) { set(&Piece::solid, solid); }

    /// Removes everything that it shows.
    void clear();
    /// Also shows everything that another mesh shows, in the same place.
    void take(const Mesh& other);

    void draw(Batch& out) override;
    // A map is drawn in this order: the floors of all its meshes, then all shadows, then all blocks.
    void drawFloors(Batch& out, bool solid) const;
    void drawShadows(Batch& out) const;
    void drawBlocks(Batch& out) const;

private:
    /// One floor or block, in the object's own space.
    struct Piece {
        mat4 place{1};
        vec3 size{1, 0, 1};
        PictureName picture, front, shadow;
        float tile = 0;
        bool solid = false;
    };
    template <class Value>
    void set(Value Piece::*what, const Value& value) {
        if (pieces_.empty()) pieces_.emplace_back();
        pieces_.front().*what = value;
        changed();
    }
    void drawFloor(Batch& out, const Piece& piece, const mat4& place) const;

    std::vector<Piece> pieces_;
};
