#include "engine/widget/SpringIn.h"

#include "engine/motion/Tween.h"

static const Registered<SpringIn> registered{"springIn"};

void SpringIn::onEnable() {
    ScaleTween& grow = scaleTo(object(), whole_, duration_);
    grow.from = whole_ * from_;
    grow.ease = Ease::back;
    grow.restart();
    AlphaTween& appear = fadeTo(object(), 1, duration_ * 0.5f);
    appear.from = 0;
    appear.ease = Ease::out;
    appear.restart();
}
