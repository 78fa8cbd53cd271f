#pragma once
#include "engine/draw/Drawable.h"

/// A band around a circle, which lies in its object's x–y plane: the edge of a region, or all that lies outside of it.
/// It begins and ends so far from the circle, below 0 within it, in the colours of its tint and of `end`. With a `piece`
/// it is dashed: so long is each, with as long a gap.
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
