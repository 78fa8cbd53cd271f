#pragma once
#include "engine/draw/Drawable.h"

/// A band around a circle, in its object's x–y plane: the edge of a region, or everything outside it. `from` and `to`
/// are distances from the circle, negative ones inside it; the colour changes from the tint to `end`. With a `piece`
/// the band is dashed, with pieces and gaps of that length.
///
///     <ring radius="20" from="-0.4" to="0" tint="ffffff00" end="ffffff"/>
class Ring final : public Drawable {
public:
    static Fields fields();

    float radius() const { return radius_; }
    void setRadius(float radius);

    void draw(Batch& out) override;

private:
    float radius_ = 1, from_ = 0, to_ = 1, piece_ = 0;
    Colour end_;
};
