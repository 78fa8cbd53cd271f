#pragma once
#include <vector>

#include "engine/draw/Drawable.h"

/// A figure cut out of several pictures, such as a hero with hands and a weapon. Whatever can be seen below its object
/// is drawn as one thing, in the order of the tree. In the world it stands upright on its spot and faces the camera,
/// wherever its object looks; in the interface it lies like everything else.
class Figure final : public Drawable, public Surface {
public:
    static Fields fields() { return Fields{Drawable::fields(), field("flash", &Figure::setFlash)}; }
    Figure() { setStands(true); }

    /// 1: all of it in the colour of its tint, as who is hit flashes.
    void setFlash(float flash);
    /// Lights up for a moment, yet can be told from others.
    void flash(float seconds = 0.08f) {
        setFlash(0.75f);
        cancel(&Figure::endFlash);
        after(seconds, &Figure::endFlash);
    }

    void draw(Batch& out) override;
    bool isStale() const override;

    void join(Drawable&) override { rearrange(); }
    void leave(Drawable&) override { rearrange(); }
    void changed(Drawable&) override { Drawable::changed(); }
    Plane planeOf(const Drawable& one) const override;

private:
    struct Part {
        Drawable* one;
        int layer;
        std::uint32_t changes;
    };
    void endFlash() { setFlash(0); }
    void rearrange();
    void collect(const Object& at, int layer);

    std::vector<Part> parts_;
    bool arranged_ = false;
    float flash_ = 0;
};
