#pragma once
#include "engine/base/Rect.h"
#include "engine/draw/Drawable.h"

/// Something flat with a size: sprites and labels. Sizes are pixels in the interface and units in the world.
class Widget : public Drawable {
public:
    static Fields fields();

    /// Its size in its object's own space.
    virtual vec2 size() const = 0;
    virtual void setSize(vec2 size) = 0;
    void setWidth(float width) { setSize({width, size().y}); }
    void setHeight(float height) { setSize({size().x, height}); }

    /// The point of the widget that lies at its object's position, from (0, 0), the lower left, to (1, 1).
    vec2 pivot() const { return pivot_; }
    void setPivot(vec2 pivot);

    /// The area that it covers, in its object's own space.
    Rect area() const;
    /// The area that it covers on the screen, if it lies in the interface.
    Rect areaOnScreen() const;

private:
    vec2 pivot_{0.5f};
};

/// The upright rectangle around an area that an object's place has moved, turned and scaled.
Rect placed(const Transform& place, const Rect& area);
