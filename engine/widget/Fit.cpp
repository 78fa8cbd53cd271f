/*
 * Scales its object by the zoom of the panels, at creation and after each resize.
 */
#include "engine/widget/Fit.h"

#include "engine/widget/Panels.h"

static const Registered<Fit> registered{"fit"};

void Fit::onCreate() {
    game().part<Panels>().resized.add(*this, &Fit::fit);
    fit();
}

void Fit::fit() { transform().setScale(game().part<Panels>().zoom()); }
