/*
 * Folds two rows of buttons with a click and keeps their buttons lined up. A click sets moves_,
 * which blocks further clicks until RemoveTweenLogic clears it. Apart from that, onFrame places
 * the buttons again about every half second.
 */
#include "game/ui/motion/ControlAllBtns.h"

#include "engine/motion/Tween.h"
#include "engine/widget/Sprite.h"

static const Registered<ControlAllBtns> registered{"ControlAllBtns"};

void ControlAllBtns::ClickOpenBtnLogic() {
    if (std::exchange(moves_, true)) return;
    isOpen = !isOpen;
    shirnkBtn->object().get<Sprite>()->setPicture(isOpen ? "red+"_picture : "red-"_picture);
    const auto scale = [this](Object& row, vec3 folded, float seconds) -> ScaleTween& {
        row.transform().setScale(isOpen ? vec3(1) : folded);
        return scaleTo(row, isOpen ? folded : vec3(1), seconds);
    };
    // Only the slower row reports its end. The other needs 0.1 of these 0.2 seconds, so both have
    // arrived when their tweens are destroyed.
    scale(*wbtns, {0, 1, 1}, 0.2f).finished.add(*this, &ControlAllBtns::RemoveTweenLogic);
    scale(*hbtns, {0, 0, 1}, 0.1f);
}

void ControlAllBtns::RemoveTweenLogic() {
    moves_ = false;
    for (const Ref<Object>& row : {wbtns, hbtns})
        if (ScaleTween* tween = row->get<ScaleTween>()) tween->destroy();
}

// Hidden buttons take no room: with a start at -80 and a step of -80, the first and third of three
// buttons stand at -80 and -160 if the second is hidden.
void ControlAllBtns::layOut(const Object& row, vec2 first, vec2 step) {
    for (Object* button : row.children()) {
        if (!button->isActive()) continue;
        button->transform().setPosition(vec3(first, 0));
        first += step;
    }
}

void ControlAllBtns::onFrame() {
    constexpr float pause = 0.5f;
    refreshBtnTimer_ += Game::stepTime;
    if (wbtns->children().size() < 2 || refreshBtnTimer_ <= pause) return;
    refreshBtnTimer_ = 0;
    layOut(*wbtns, {-80, -30}, {-80, 0});
    layOut(*hbtns, {0, -70}, {0, -80});
}
