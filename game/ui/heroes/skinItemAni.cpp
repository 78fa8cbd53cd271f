/*
 * Turns a card over in two halves with the one ScaleTween on its object. A click shrinks the width
 * from 1 to 0, TurnAniCallBack then swaps the sides, and the same tween widens the card again.
 */
#include "game/ui/heroes/skinItemAni.h"

#include "engine/motion/Tween.h"

static const Registered<skinItemAni> registered{"skinItemAni"};

void skinItemAni::onBegin() {
    if (Button* card = object().get<Button>()) card->clicked.add(*this, &skinItemAni::TurnItemButtonCallBack);
    if (info) info->clicked.add(*this, &skinItemAni::TurnItemButtonCallBack);
    if (info_christmas) info_christmas->clicked.add(*this, &skinItemAni::TurnItemButtonCallBack1);
}

void skinItemAni::turn(const Object& clicked, const Ref<Button>& by) {
    const vec3 scale = transform().scale();
    // A width below 1 means that a turn is under way, and clicks are ignored until it ends. While
    // the front shows, only the button passed as `by` can start a turn; from the back, every click
    // that arrives here does.
    const bool turns = scale.x < 1 && scale.y > 0;
    if (turns || (front->isActive() && !(by && &by->object() == &clicked))) return;
    ScaleTween& half = *object().get<ScaleTween>();
    half.from = vec3(1);
    half.to = {0, 1, 1};
    half.finished.set(*this, &skinItemAni::TurnAniCallBack);
    half.restart();
}

/// The card is seen edge-on, so it now shows its other side.
void skinItemAni::TurnAniCallBack() {
    if (transform().scale().x >= 1) return;
    const bool showsBack = front->isActive();
    front->setActive(!showsBack);
    back->setActive(showsBack);
    if (name) {
        const vec3 at = name->transform().position();
        name->transform().setPosition({showsBack ? 0 : -25, at.y, at.z});
    }
    ScaleTween& half = *object().get<ScaleTween>();
    half.from = {0, 1, 1};
    half.to = vec3(1);
    // The second half must not call back, or the sides would be swapped again.
    half.finished.clear();
    half.restart();
}
