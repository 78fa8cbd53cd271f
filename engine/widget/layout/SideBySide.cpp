/*
 * Adds up the widths of the visible widgets, then sets them from left to right around the object,
 * and fits the ground and the scale to the sum. This runs in every frame, so values are only set
 * where they differ.
 */
#include "engine/widget/layout/SideBySide.h"

static const Registered<SideBySide> registered{"sideBySide"};

/// The widget of a child, if it has a place in the row.
const Widget* SideBySide::shown(const Object& child) const {
    const Widget* widget = child.isActive() ? child.get<Widget>() : nullptr;
    return widget == ground_.get() ? nullptr : widget;
}

void SideBySide::layOut() {
    // Makes up for the gap added after the last widget: widths of 100 and 50 with a gap of 8 give
    // 158, starting at -79.
    float width = -gap_;
    for (Object* child : object().children())
        if (const Widget* widget = shown(*child)) width += widget->size().x + gap_;

    float left = -width / 2;
    for (Object* child : object().children()) {
        const Widget* widget = shown(*child);
        if (!widget) continue;
        Transform& place = child->transform();
        vec3 at = place.position();
        // Aligns the widget's left edge, wherever its own origin lies.
        at.x = left - widget->area().min.x;
        if (at != place.position()) place.setPosition(at);
        left += widget->size().x + gap_;
    }
    const float ground = width + 2 * margin_;
    if (ground_ && ground_->size().x != ground) ground_->setWidth(ground);
    const float scale = room_ > 0 && width > room_ ? room_ / width : 1;
    if (room_ > 0 && scale != transform().scale().x) transform().setScale(scale);
}
