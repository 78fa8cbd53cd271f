#pragma once
#include "engine/base/Colour.h"
#include "engine/draw/Batch.h"
#include "engine/object/Component.h"

class Drawable;

/// Something that pictures belong to and that has them drawn: a panel of the interface, a figure, or the world itself.
class Surface {
public:
    virtual ~Surface() = default;
    virtual void join(Drawable& one) = 0;
    virtual void leave(Drawable& one) = 0;
    /// It wants to look different from now on.
    virtual void changed(Drawable& one) = 0;
    /// The ground of a drawable: the x–y plane of its object, unless it is turned to the camera.
    virtual Plane planeOf(const Drawable& one) const;
};

/// Base of every component that can be seen: sprites, labels, particles. While it is shown it belongs to the nearest
/// `Surface` among its own object and its parents, or to the world.
/// Each has these fields in a template: `tint="ffe66b" layer="1" stands="yes"`.
class Drawable : public Component {
public:
    static Fields fields();

    /// Adds its quads, coloured by `shade`, on its `plane`.
    virtual void draw(Batch& out) = 0;

    /// Higher ones lie above lower ones, whatever their place.
    int layer() const { return layer_; }
    void setLayer(int layer);

    Colour tint() const { return tint_; }
    void setTint(Colour tint);
    /// Its tint, faded as its object is.
    Colour shade() const { return tint_.faded(transform().worldAlpha()); }

    /// In the world: faces the camera, upright, instead of lying in its object's x–y plane.
    bool stands() const { return stands_; }
    void setStands(bool stands);
    Plane plane() const { return surface_ ? surface_->planeOf(*this) : Plane(transform().toWorld()); }

    Surface* surface() const { return surface_; }
    /// To be called after every change that can be seen, but for one of its place.
    void changed() {
        if (surface_) surface_->changed(*this);
    }

    /// Whether it looks different though nobody said so, since something moves within it.
    virtual bool isStale() const { return false; }
    /// Whether all of it goes where its object goes. What does not says itself which way its corners went.
    virtual bool goesWhole() const { return true; }

    void onEnable() override;
    void onDisable() override;
    void onReparent() override {  // it may belong to another surface now
        Drawable::onDisable();
        Drawable::onEnable();
    }

protected:
    /// For what should still be seen for a moment when its object is destroyed, asked in `onDisable`: a new one that
    /// looks alike, on an object of its own in the same place of the world. None at other times, and in the interface,
    /// whose panels vanish whole.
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
};
