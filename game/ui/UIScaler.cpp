/*
 * Sets its object's scale to the zoom of `Panels`, at creation and again on each resize.
 */
#include "game/ui/UIScaler.h"

#include "engine/widget/Panels.h"

static const Registered<UIScaler> registered{"UIScaler"};

void UIScaler::onCreate() {
    game().part<Panels>().resized.add(*this, &UIScaler::fit);
    fit();
}

void UIScaler::fit() { transform().setScale(game().part<Panels>().zoom()); }
