#pragma once
#include <vector>

#include "engine/draw/Drawable.h"

/// A figure put together from several pictures, such as a hero with hands and a weapon. Everything visible below its
/// object is drawn as one thing, in the order of the tree. In the world it stands upright and faces the camera,
/// whichever way its object is turned; in the interface it lies flat like everything else.
class Figure final : public Drawable, public Surface {
public:
    static Fields fields() { return Fields{Drawable::fields(), field("flash", &Figure::setFlash)}; }
    Figure() { setStands(true); }

    /// At 1, all of it shows in the colour of its tint, as when it is hit.
    void setFlash(float flash);
    /// Flashes for a moment, but not fully, so that it can still be told from others.
    void flash(float seconds = 0.08f) {
        setFlash(0.5f);
        cancel(&Figure::endFlash);
        after(seconds, &Figure::endFlash);
    }

    void draw(Batch& out) override;
    bool isStale() const override;
    bool goesWhole() const override { return false; }

    float longestStep() const override { return surface()->longestStep(); }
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
