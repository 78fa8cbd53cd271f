/*
 * Ends an object by a plain timer or by a fade whose end destroys it.
 */
#include "game/core/AutoDestroy.h"

#include "engine/motion/Tween.h"

static const Registered<AutoDestroy> registered{"AutoDestroy"};

void AutoDestroy::onBegin() {
    if (!fadeOut) return after(destroyTime, &AutoDestroy::onFinish);
    constexpr float fading = 0.2f;
    AlphaTween& fade = fadeTo(object(), 0, fading);
    // A destroyTime of 1 fades from 0.8 to 1; one below 0.2 fades at once.
    fade.delay = std::max(destroyTime - fading, 0.0f);
    fade.finished.set(*this, &AutoDestroy::onFinish);
}
