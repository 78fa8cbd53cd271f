/*
 * Lines up the active child widgets in a centred row, gap_ apart, and shrinks the whole row when
 * it is wider than room_.
 */
#include "engine/widget/SideBySide.h"

#include "engine/widget/Widget.h"

static const Registered<SideBySide> registered{"sideBySide"};

static const Widget* shown(const Object& child) { return child.isActive() ? child.get<Widget>() : nullptr; }

void SideBySide::layOut() {
    // Starting at -gap_ cancels the gap after the last widget: widths 100 and 50 with gap 10 give
    // 160.
    float width = -gap_;
    for (Object* child : object().children())
        if (const Widget* widget = shown(*child)) width += widget->size().x + gap_;

    float left = -width / 2;
    for (Object* child : object().children()) {
        const Widget* widget = shown(*child);
        if (!widget) continue;
        Transform& place = child->transform();
        vec3 at = place.position();
        at.x = left - widget->area().min.x;
        if (at != place.position()) place.setPosition(at);
        left += widget->size().x + gap_;
    }
    const float scale = room_ > 0 ? std::min(1.0f, room_ / width) : 1;
    if (scale != transform().scale().x) transform().setScale(scale);
}
