/*
 * Connects a drawable with the surface that draws it. Enabling finds the nearest surface, or falls
 * back on the scenery, and joins it; disabling leaves it, and setters report changes to it in
 * between. When the surface draws, drawGoing records the movement and marks the new quads with it.
 */
#include "engine/draw/Drawable.h"

#include "engine/draw/isA.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

Plane Surface::planeOf(const Drawable& one) const { return Plane(one.transform().toWorld()); }

Fields Drawable::fields() {
    return Fields{field("layer", &Drawable::setLayer), field("tint", &Drawable::setTint),
                  field("stands", &Drawable::setStands)};
}

void Drawable::setLayer(int layer) {
    if (layer == layer_) return;
    layer_ = layer;
    if (!surface_) return;
    // Joining again sorts it into its new layer.
    surface_->leave(*this);
    surface_->join(*this);
}

void Drawable::setTint(Colour tint) {
    if (tint == tint_) return;
    tint_ = tint;
    changed();
}

void Drawable::setStands(bool stands) {
    if (stands == stands_) return;
    stands_ = stands;
    changed();
}

void Drawable::drawGoing(Batch& out, bool evenFaded) {
    // Needs a surface, so it must run only between `onEnable` and `onDisable`. It comes before the
    // test for alpha, so that movement is followed even while faded out.
    if (goesWhole()) going_.see(plane(), game().steps(), surface_->longestStep());
    if (transform().worldAlpha() <= 0 && !evenFaded) return;
    const int before = out.size();
    draw(out);
    if (going_.isGoing()) going_.mark(out.since(before));
}

/// The nearest surface around a drawable other than itself: a figure is a drawable and a surface at once.
static Surface* around(const Drawable& drawable) {
    for (const Object* at = &drawable.object(); at; at = at->parent())
        for (const auto& component : at->components())
            if (component.get() != &drawable && isA<Surface>(*component))
                return dynamic_cast<Surface*>(component.get());
    return nullptr;
}

Object* Drawable::placeOfSuccessor() const {
    World& world = object().world();
    const float alpha = transform().worldAlpha();
    // `surface_` must still be set, so a successor has to be made before `Drawable::onDisable`
    // clears it.
    if (isAlive() || world.isClosing() || alpha <= 0 || surface_ != &game().part<Scenery>()) return nullptr;
    Object& place = world.addObject(object().name());
    place.transform().setPosition(transform().worldPosition());
    place.transform().setRotation(transform().worldRotation());
    place.transform().setScale(transform().worldScale());
    place.transform().setAlpha(alpha);
    return &place;
}

void Drawable::onEnable() {
    Surface* const nearest = around(*this);
    surface_ = nearest ? nearest : &game().part<Scenery>();
    surface_->join(*this);
    // Forgets earlier movement, so that a new start or a new parent doesn't count as a move.
    going_ = {};
}

void Drawable::onDisable() {
    if (surface_) surface_->leave(*this);
    surface_ = nullptr;
}
