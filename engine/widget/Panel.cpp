#include "engine/widget/Panel.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Workshop.h"
#include "engine/draw/isA.h"
#include "engine/object/Game.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Widget.h"
#include "engine/widget/controls/Button.h"

static const Registered<Panel> registered{"panel"};

static constexpr float longest = 200;  // pixels; anything that goes farther in a step has jumped

void Panel::setDepth(int depth) {
    depth_ = depth;
    if (isRunning()) takePlace();
}

void Panel::setClip(vec4 region) {
    clip_ = region;
    redraw();
}

void Panel::setClipOffset(vec2 offset) {
    clipOffset_ = offset;
    redraw();
}

Rect Panel::clipArea() const {
    const vec4 region = clip();
    return Rect::around(vec2(region) + clipOffset_, {region.z, region.w});
}

std::optional<Rect> Panel::window(const std::optional<Rect>& around) const {
    if (!clip_) return around;
    const Rect own = placed(transform(), clipArea());
    return around ? own.cut(*around) : own;
}

/// Lets the panel around it, or the list of all panels, sort it in again.
void Panel::takePlace() {
    const Object* parent = object().parent();
    above_ = parent ? parent->getInParents<Panel>() : nullptr;
    if (above_)
        above_->rearrange();
    else
        game().part<Panels>().join(*this);
}

void Panel::leavePlace() {
    if (above_)
        above_->rearrange();
    else
        game().part<Panels>().leave(*this);
}

void Panel::onEnable() { takePlace(); }
void Panel::onDisable() { leavePlace(); }

void Panel::onReparent() {
    leavePlace();
    takePlace();
}

std::span<const Panel::Item> Panel::items() {
    if (!arranged_) arrange();
    return items_;
}

void Panel::arrange() {
    items_.clear();
    collect(object(), 0, nullptr);
    if (!std::ranges::is_sorted(items_, {}, &Item::layer)) std::ranges::stable_sort(items_, {}, &Item::layer);
    arranged_ = changed_ = true;
}

void Panel::collect(Object& at, int layer, Button* button) {
    if (&at != &object())
        if (Panel* inside = at.get<Panel>()) {
            if (!inside->isRunning()) return;
            items_.push_back({.layer = layer + inside->depth_, .button = button, .inside = inside});
            return;
        }
    if (Button* own = at.get<Button>()) button = own;
    int lifted = layer;
    for (const auto& component : at.components()) {
        if (isA<Drawable>(*component)) {
            auto& drawn = static_cast<Drawable&>(*component);
            if (drawn.surface() != this) continue;
            lifted = layer + drawn.layer();
            items_.push_back({.layer = lifted, .button = button, .drawn = &drawn});
        } else if (isA<TouchArea>(*component)) {
            items_.push_back({.layer = lifted, .button = button, .touched = static_cast<TouchArea*>(component.get())});
        }
    }
    for (Object* child : at.children())
        if (child->isShown()) collect(*child, lifted, button);
}

bool Panel::hasMoved() const {
    return std::ranges::any_of(items_, [](const Item& item) {
        return item.drawn && (item.drawn->transform().changes() != item.changes || item.drawn->isStale());
    });
}

/// Between two steps, only fingers move things, which are where the finger is.
float Panel::longestStep() const { return game().steps() != steps_ ? longest : 0; }

void Panel::refresh(float zoom, const std::optional<Rect>& around) {
    if (!arranged_) arrange();
    const auto now = window(around);
    const bool isMade = !isComplete_ && !game().part<Workshop>().isBusy();  // what was missing is ready
    if (changed_ || isMade || zoom != batch_.scale().zoom || now != window_ || hasMoved()) {
        batch_.setScale({.pixel = 1, .rest = zoom, .zoom = zoom});
        window_ = now;
        fill();
    }
    for (const Inside& one : insides_) one.panel->refresh(zoom, window_);
    hasAppeared_ = hasAppeared_ || isWhole();
    steps_ = game().steps();
}

/// Whether everything in it is made and, since it has begun, in its place.
bool Panel::isWhole() const {
    return hasBegun() && isComplete_ &&
           std::ranges::all_of(insides_, [](const Inside& one) { return one.panel->isWhole(); });
}

bool Panel::isEmpty() const {
    bool isEmpty = true;
    visit([&isEmpty](const Panel& seen, int, int) { isEmpty = isEmpty && !seen.isRunning(); });
    return isEmpty;
}

void Panel::fill() {
    changed_ = false;
    const std::vector<Inside> earlier = std::exchange(insides_, {});
    batch_.clear();
    // What moves may still be coming into the window, or leaving it. The renderer shows only the window.
    const auto isGoing = [](const Item& item) { return item.drawn && item.drawn->isGoing(); };
    batch_.clip(window_ && std::ranges::any_of(items_, isGoing) ? window_->grown(longest) : window_);
    const Workshop& workshop = game().part<Workshop>();
    const int lacked = workshop.missing();
    const Button* around = object().getInParents<Button>();  // all of the panel is part of it
    for (Item& item : items_) {
        const Button* button = item.button ? item.button : around;
        if (item.inside) {
            if (button) item.inside->redraw();  // the button may look different now
            insides_.push_back({batch_.size(), item.inside});
            continue;
        }
        if (!item.drawn) continue;
        // Widgets that fade in after the panel has appeared are prepared together with all others.
        const int before = batch_.size();
        item.drawn->drawGoing(batch_, !hasAppeared_ && workshop.isHurried());
        item.changes = item.drawn->transform().changes();
        if (button) button->mark(batch_.since(before));
    }
    isComplete_ = workshop.missing() == lacked;
    keepReplaced(earlier);
}

/// When a page gives way to one that is still being made, the last picture stays.
void Panel::keepReplaced(std::span<const Inside> earlier) {
    const auto isGone = [](const Inside& one) { return one.panel && !one.panel->isRunning(); };
    const auto gone = std::ranges::find_if(earlier, isGone);
    const auto next = std::ranges::find(insides_, false, [](const Inside& one) { return one.panel->hasAppeared_; });
    if (gone == earlier.end() || next == insides_.end()) return;
    next->panel->replaced_ = gone->panel->hasAppeared_ ? gone->panel : gone->panel->replaced_;
}

void Panel::visit(const std::function<void(const Panel&, int, int)>& take) const {
    if (!hasAppeared_) {
        if (replaced_) replaced_->visit(take);
        return;
    }
    int first = 0;
    const auto own = [&](int end) {
        if (end > first) take(*this, first, end - first);
        first = end;
    };
    for (const Inside& one : insides_) {
        own(one.below);
        if (one.panel) one.panel->visit(take);
    }
    own(batch_.size());
}
