/*
 * Turns words such as `top right` into a direction, and that into a position in the space of the
 * object's parent. The object is placed again on enabling, on a new offset, and on each resize of
 * the screen while it is enabled.
 */
#include "engine/widget/layout/Anchor.h"

#include <algorithm>

#include "engine/object/Game.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Widget.h"

static const Registered<Anchor> registered{"anchor"};

bool parse(std::string_view text, Anchor::Side& out) {
    struct Word {
        std::string_view name;
        vec2 way;
    };
    constexpr Word words[] = {
        {"left", {-1, 0}}, {"right", {1, 0}}, {"top", {0, 1}}, {"bottom", {0, -1}}, {"centre", {0, 0}}};
    Anchor::Side side;
    for (std::string_view word : split(trimmed(text), ' ')) {
        const auto known = std::ranges::find(words, word, &Word::name);
        if (known == std::end(words)) return false;
        side.way += known->way;
    }
    // Written only once every word is known, so text that fails leaves `out` as it was.
    out = side;
    return true;
}

void Anchor::setOffset(vec2 offset) {
    offset_ = offset;
    place();
}

void Anchor::place() {
    const vec2 screen = game().part<Panels>().screen();
    // The origin is the middle of the screen: at 1280 × 720, `top right` gives (640, 360), and a
    // part of 0.25 across adds 320.
    const vec3 edge(screen * (to_.way * 0.5f + part_), 0);
    const Object* parent = object().parent();
    const vec3 at = (parent ? parent->transform().toLocal(edge) : edge) + vec3(offset_, 0);
    transform().setPosition({at.x, at.y, transform().position().z});
    Widget* widget = fills_ ? object().get<Widget>() : nullptr;
    if (widget) widget->setSize(screen / vec2(transform().worldScale()));
}

void Anchor::onEnable() {
    game().part<Panels>().resized.add(*this, &Anchor::place);
    place();
}

void Anchor::onDisable() { game().part<Panels>().resized.remove(*this, &Anchor::place); }
