#pragma once
#include "engine/base/Colour.h"
#include "engine/draw/Going.h"
#include "engine/object/Component.h"

class Batch;
class Drawable;

/// Draws the drawables that belong to it: a panel of the interface, a figure, or the world itself.
class Surface {
public:
    virtual ~Surface() = default;
    virtual void join(Drawable& one) = 0;
    virtual void leave(Drawable& one) = 0;
    /// The drawable looks different from now on.
    virtual void changed(Drawable& one) = 0;
    /// The plane that a drawable is drawn on: the x–y plane of its object, unless it is turned to the camera.
    virtual Plane planeOf(const Drawable& one) const;
    /// Whatever goes farther in a step of the game has jumped.
    virtual float longestStep() const = 0;
};

/// Base of every component that can be seen: sprites, labels, particles. While it is shown it belongs to the nearest
/// `Surface` among its own object and its parents, or to the world.
/// Each has these fields in a template: `tint="ffe66b" layer="1" stands="yes"`.
class Drawable : public Component {
public:
    static Fields fields();

    /// Adds its quads, coloured by `shade`, on its `plane`.
    virtual void draw(Batch& out) = 0;

    /// Drawables on higher layers cover those on lower ones, wherever they are.
    int layer() const { return layer_; }
    void setLayer(int layer);

    Colour tint() const { return tint_; }
    void setTint(Colour tint);
    /// Its tint, faded with its object.
    Colour shade() const { return tint_.faded(transform().worldAlpha()); }

    /// In the world: stands upright and faces the camera, instead of lying in its object's x–y plane.
    bool stands() const { return stands_; }
    void setStands(bool stands);
    Plane plane() const { return surface_ ? surface_->planeOf(*this) : Plane(transform().toWorld()); }

    Surface* surface() const { return surface_; }
    /// Must be called after every visible change except a change of place.
    void changed() {
        if (surface_) surface_->changed(*this);
    }

    /// Whether it looks different without a call to `changed`, since something in it moves.
    virtual bool isStale() const { return going_.isOver(game().steps()); }
    /// Whether all its corners move along with its object. If not, it marks their movement itself.
    virtual bool goesWhole() const { return true; }
    /// For its surface: draws it, unless it is faded out, and marks its movement.
    void drawGoing(Batch& out, bool evenFaded = false);
    /// Whether it was moving when it was last drawn.
    bool isGoing() const { return going_.isGoing(); }

    void onEnable() override;
    void onDisable() override;
    void onReparent() override {  // it may belong to another surface now
        Drawable::onDisable();
        Drawable::onEnable();
    }

protected:
    /// For things that should stay visible for a moment after their object is destroyed. Called in `onDisable`, it adds
    /// a similar drawable on an object of its own, at the same place in the world. None if the object is not being
    /// destroyed, and in the interface, where panels vanish as a whole.
    template <class T>
    T* successor() const {
        Object* const place = placeOfSuccessor();
        if (!place) return nullptr;
        T& next = place->add<T>();
        next.setLayer(layer_);
        next.setTint(tint_);
        next.setStands(stands_);
        return &next;
    }

private:
    friend class Scenery;
    Object* placeOfSuccessor() const;

    Colour tint_;
    int layer_ = 0;
    bool stands_ = false;
    std::uint32_t place_ = 0;  // in the scenery
    Surface* surface_ = nullptr;
    Going going_;
};
