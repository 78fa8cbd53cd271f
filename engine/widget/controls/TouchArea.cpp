/*
 * Gives a touchable object its areas and ties it to its panel. The visible area comes from the
 * widget, or without one from the given hit box about the origin; the core and the whole hit box
 * are built on it. Being enabled, disabled, destroyed or moved to another parent makes the panel
 * rearrange itself.
 */
#include "engine/widget/controls/TouchArea.h"

#include "engine/widget/Panel.h"
#include "engine/widget/Widget.h"
#include "engine/widget/controls/act.h"

static const Registered<Cover> registered{"cover"};

Fields TouchArea::fields() {
    return Fields{field("hitBox", &TouchArea::setHitBox), field("touchable", &TouchArea::setTouchable),
                  field("action", &TouchArea::setAction)};
}

Rect TouchArea::look() const {
    const Widget* widget = object().get<Widget>();
    return widget ? widget->area() : Rect::around(vec2(0), hitBox_);
}

Rect TouchArea::core() const {
    const Rect shown = look();
    return hitBox_ == vec2(0) ? shown : Rect::around(shown.centre(), hitBox_);
}

Rect TouchArea::hitBox() const {
    const Rect sure = core();
    // A picture of 40 × 120 gets a hit box of 90 × 120 about the same centre.
    return hitBox_ == vec2(0) ? Rect::around(sure.centre(), glm::max(sure.size(), vec2(leastSide))) : sure;
}

bool TouchArea::takes(int) const { return touchable_ && transform().worldAlpha() > 0; }

void TouchArea::act() {
    if (!action_.empty()) ::act(object(), action_);
}

void TouchArea::changed() {
    if (panel_) panel_->redraw();
}

void TouchArea::onEnable() {
    panel_ = object().getInParents<Panel>();
    if (panel_) panel_->rearrange();
}

// The panel keeps disabled ones in its list, since they still block touches to what lies behind them.
void TouchArea::onDisable() {
    if (panel_) panel_->rearrange();
}

void TouchArea::onReparent() {
    // The old panel has to be told first, since `onEnable` overwrites `panel_` with the new one.
    TouchArea::onDisable();
    TouchArea::onEnable();
}

void TouchArea::onDestroy() { TouchArea::onDisable(); }

Rect Cover::core() const {
    constexpr float endless = 1e6f;
    const Rect given = look();
    return given.isEmpty() ? Rect::around(vec2(0), vec2(endless)) : given;
}
