#pragma once
#include "engine/base/Rect.h"
#include "engine/draw/Drawable.h"

/// Something flat with an extent: sprites and labels. Sizes are pixels in the interface and units in the world.
class Widget : public Drawable {
public:
    static Fields fields();

    /// Its extent, in its object's own space.
    virtual vec2 size() const = 0;
    virtual void setSize(vec2 size) = 0;
    void setWidth(float width) { setSize({width, size().y}); }
    void setHeight(float height) { setSize({size().x, height}); }

    /// The point of it that lies where its object is, from (0, 0), the lower left, to (1, 1).
    vec2 pivot() const { return pivot_; }
    void setPivot(vec2 pivot);

    /// What it covers, in its object's own space.
    Rect area() const;
    /// What it covers on the screen, for one that lies in the interface.
    Rect areaOnScreen() const;

private:
    vec2 pivot_{0.5f};
};

/// The upright rectangle around another one that an object's place has moved and scaled.
Rect placed(const Transform& place, const Rect& area);
