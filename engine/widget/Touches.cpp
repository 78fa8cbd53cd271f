#include "engine/widget/Touches.h"

#include <algorithm>
#include <utility>

#include "engine/device/Events.h"
#include "engine/object/Game.h"
#include "engine/widget/LookFirst.h"
#include "engine/widget/Panels.h"
#include "engine/widget/controls/TextInput.h"
#include "engine/widget/layout/ScrollView.h"

/// How far a finger may move during a tap, in pixels of the layout.
static constexpr float tremble = 12;

static bool isOver(const TouchArea& area, vec2 at) {
    return area.hitBox().contains(area.transform().toLocal(vec3(at, 0)));
}

bool Touches::holds(int finger) const {
    return std::ranges::any_of(held_, [finger](const Held& one) { return one.touch.finger == finger; });
}

Ref<TouchArea> Touches::areaOf(int finger) const {
    const auto held = std::ranges::find(held_, finger, [](const Held& one) { return one.touch.finger; });
    return held == held_.end() ? nullptr : held->area;
}

/// The nearest scroll view above a touched widget that would follow a finger moving that way.
static ScrollView* viewFor(const TouchArea& area, vec2 way) {
    for (const Object* at = &area.object(); at; at = at->parent())
        if (ScrollView* view = at->get<ScrollView>(); view && view->follows(way)) return view;
    return nullptr;
}

/// Stops whatever scrolls below a finger. A touch that stops a fast list does only that, and presses no button on it.
static TouchArea* stopScrolling(TouchArea* touched) {
    TouchArea* meant = touched;
    for (const Object* at = &touched->object(); at; at = at->parent())
        if (ScrollView* view = at->get<ScrollView>()) {
            if (view->isFast()) meant = view;
            view->halt();
        }
    return meant;
}

/// The second half of a double tap means what the first has hit, not what has appeared there since. A stick or a list
/// below does no harm: the finger may already go on there.
bool Touches::isLeftOver(const TouchArea& area, vec2 at) const {
    constexpr double pause = 0.3;
    constexpr float near = 24;
    Game& game = Game::current();
    return area.clicks() && tapped_.time >= 0 && game.time() < tapped_.time + pause && tapped_.area != &area &&
           glm::distance(at, tapped_.at) < near * game.part<Panels>().zoom();
}

bool Touches::isTapped() const { return tapped_.time == Game::current().time(); }

bool Touches::press(int finger, vec2 at) {
    isByMouse_ = finger == Event::mouse;
    if (holds(finger)) return true;
    touched();
    TouchArea* area = Game::current().part<Panels>().at(at, finger);
    if (focus() && area != focus()) setFocus(nullptr);
    if (!area) return false;
    TouchArea* const stopped = stopScrolling(area);
    if (finger != Event::mouse) area = stopped;  // a click may still press a button while the wheel moves the list
    const bool isHeld =
        !area->isSpare() && std::ranges::any_of(held_, [area](const Held& one) { return one.area == area; });
    const Touch touch{finger, at, at};
    const bool isMeant = !isLeftOver(*area, at) && !LookFirst::isDue(area->object());
    held_.push_back({touch, isMeant && !isHeld && area->listens() ? area : nullptr});
    if (held_.back().area) area->onPress(touch);
    return true;
}

void Touches::passToScrollView(Held& held) {
    const vec2 way = held.touch.at - held.touch.start;
    const float trembles = tremble * Game::current().part<Panels>().zoom();
    if (held.dragged || !held.area->letsScroll() || glm::length(way) < trembles) return;
    const Ref<ScrollView> view = viewFor(*held.area, way);
    if (!view) return;
    held.dragged = true;
    if (held.area == view.get()) return;
    Touch touch = held.touch;
    touch.over = false;
    const Ref<TouchArea> before = std::exchange(held.area, Ref<TouchArea>(view));
    before->onRelease(touch, false);
    if (view) view->onPress(touch);
}

/// Most mice have one wheel. It also moves lists that only go sideways.
void Touches::wheel(vec2 at, vec2 way) {
    const TouchArea* area = Game::current().part<Panels>().at(at, Event::mouse);
    if (!area) return;
    for (const vec2 turned : {way, vec2(-way.y, 0)})
        if (ScrollView* view = viewFor(*area, turned)) return view->push(turned);
}

void Touches::move(int finger, vec2 at) {
    const auto held = std::ranges::find(held_, finger, [](const Held& one) { return one.touch.finger; });
    if (held == held_.end()) return;
    held->touch.at = at;
    if (!held->area) return;
    held->touch.over = isOver(*held->area, at);
    const Touch touch = held->touch;
    passToScrollView(*held);
    // The scroll view's or the widget's listeners may have ended every touch.
    const Ref<TouchArea> area = areaOf(finger);
    if (area) area->onDrag(touch);
    if (!area || area->isSpare()) return;
    for (Held& one : held_)
        if (one.area == area && one.touch.finger != finger) one.area = nullptr;
}

void Touches::release(int finger, vec2 at) {
    move(finger, at);
    const auto held = std::ranges::find(held_, finger, [](const Held& one) { return one.touch.finger; });
    if (held == held_.end()) return;
    const Held last = *held;
    held_.erase(held);
    if (!last.area) return;
    const bool tapped = last.touch.over && !last.dragged && last.area->isRunning();
    const bool clicks = tapped && last.area->clicks();
    if (clicks) tapped_ = {last.area, at, Game::current().time()};
    last.area->onRelease(last.touch, tapped);
    if (clicks) pressed();
}

void Touches::cancel() {
    for (const Held& one : std::exchange(held_, {}))
        if (one.area) one.area->onRelease(one.touch, false);
}

void Touches::hover(vec2 at) {
    isByMouse_ = true;
    TouchArea* area = Game::current().part<Panels>().at(at, Event::mouse);
    if (hovered_ == area) return;
    if (hovered_) hovered_->onHover(false);
    hovered_ = area;
    if (area) area->onHover(true);
}

TextInput* Touches::focus() const { return static_cast<TextInput*>(focus_.get()); }

void Touches::setFocus(TextInput* input) {
    TextInput* before = focus();
    if (before == input) return;
    focus_ = input;
    if (before) before->onFocus(false);
    if (input) input->onFocus(true);
}
