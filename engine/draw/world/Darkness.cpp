/*
 * Registers both components by name and fades the darkness with its object.
 */
#include "engine/draw/world/Darkness.h"

static const Registered<Darkness> registeredDarkness{"darkness"};
static const Registered<Light> registeredLight{"light"};

Colour Darkness::colour() const { return colour_.faded(transform().worldAlpha()); }
