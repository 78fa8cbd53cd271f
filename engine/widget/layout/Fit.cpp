/*
 * Sets the object's scale to the zoom of the panels, on creation and whenever they are rescaled,
 * or to 1 below another Fit.
 */
#include "engine/widget/layout/Fit.h"

#include "engine/widget/Panels.h"

static const Registered<Fit> registered{"fit"};

void Fit::onCreate() {
    game().part<Panels>().rescaled.add(*this, &Fit::fit);
    fit();
}

void Fit::fit() {
    const Object* parent = object().parent();
    const bool isFitted = parent && parent->getInParents<Fit>();
    transform().setScale(isFitted ? 1 : game().part<Panels>().zoom());
}
