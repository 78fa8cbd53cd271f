/*
 * Scrolls by moving the object and shifting the panel's clip the opposite way. A drag moves the
 * content directly and collects the distance in `moved_`, from which `onFrame` derives a speed
 * while the finger is down. After the release, `onFrame` lets the content glide on, and pulls it
 * back if it lies beyond an end. The limits are measured afresh from the panel's items each time,
 * so content may grow or shrink in between. All movement passes through `moveBy`, which also
 * updates the bar.
 */
#include "engine/widget/layout/ScrollView.h"

#include "engine/object/Game.h"
#include "engine/widget/Panel.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Widget.h"

static const Registered<ScrollView> registered{"scrollView"};

Fields ScrollView::fields() {
    return Fields{TouchArea::fields(),
                  field("way", &ScrollView::way_),
                  field("margin", &ScrollView::margin_),
                  field("bar", &ScrollView::bar_),
                  field("across", &ScrollView::isAcross_),
                  field("centred", &ScrollView::isCentred_)};
}

bool parse(std::string_view text, ScrollView::Way& out) {
    return parseWord(text, out, {"vertical", "horizontal", "both"});
}

Rect ScrollView::window() const {
    const Panel* panel = object().get<Panel>();
    return panel ? panel->clipArea() : Rect{};
}

Rect ScrollView::content() const {
    Panel* panel = object().get<Panel>();
    if (!panel) return {};
    constexpr float endless = 1e9f;
    // Starts inside out, so that the first area replaces both corners; if it is still so after the
    // loop, nothing was counted and the result is empty.
    Rect all{vec2(endless), vec2(-endless)};
    for (const Panel::Item& item : panel->items()) {
        const auto* widget = item.drawn ? dynamic_cast<const Widget*>(item.drawn) : nullptr;
        if (!widget && !item.inside) continue;
        const Rect area = widget ? widget->areaOnScreen() : placed(item.inside->transform(), item.inside->clipArea());
        all = {glm::min(all.min, area.min), glm::max(all.max, area.max)};
    }
    if (all.max.x < all.min.x) return {};
    const mat4 inverse = transform().toLocal();
    const Rect own{vec2(inverse * vec4(all.min, 0, 1)), vec2(inverse * vec4(all.max, 0, 1))};
    return own.grown(margin_);
}

void ScrollView::onBegin() {
    game().part<Panels>().resized.add(*this, &ScrollView::fit);
    fit();
    resetPosition();
}

/// If more of the content can be seen than before, it glides back to its end.
void ScrollView::fit() {
    glides_ = true;
    Panel* panel = object().get<Panel>();
    if (!isAcross_ || !panel) return;
    // The middle of the screen in the object's own space, less the offset that scrolling has given
    // the clip.
    const float middle = (transform().toLocal() * vec4(0, 0, 0, 1)).x - panel->clipOffset().x;
    const vec4 seen = panel->clip();
    panel->setClip({middle, seen.y, game().part<Panels>().screen().x / transform().worldScale().x, seen.w});
}

vec2 ScrollView::allowed(vec2 way) const {
    return {way_ == Way::vertical ? 0 : way.x, way_ == Way::horizontal ? 0 : way.y};
}

bool ScrollView::follows(vec2 way) const {
    if (!isRunning()) return false;
    // A direction in which it does not scroll counts as having nothing hidden, so a sideways drag
    // on a vertical list is refused.
    const vec2 hidden = allowed(content().size() - window().size());
    const bool isUpright = std::abs(way.y) >= std::abs(way.x);
    return (isUpright ? hidden.y : hidden.x) > 0.5f;
}

vec2 ScrollView::scrolled() const {
    const Rect all = content(), seen = window();
    // The lower limit avoids a division by zero when everything fits.
    const vec2 hidden = glm::max(all.size() - seen.size(), vec2(1e-3f));
    return glm::clamp(vec2(seen.min.x - all.min.x, all.max.y - seen.max.y) / hidden, 0.0f, 1.0f);
}

/// The area of the content, including free room around it where it is smaller than the window.
Rect ScrollView::resting() const {
    const Rect all = content();
    const vec2 free = glm::max(window().size() - all.size(), vec2(0));
    // The share of the free room that goes to the left and below. Content of 300 in a window 400
    // high gets all 100 below it, or 50 on either side when centred.
    const vec2 before = free * (isCentred_ ? vec2(0.5f) : vec2(0, 1));
    return {all.min - before, all.max + free - before};
}

void ScrollView::setScrolled(vec2 part) {
    halt();
    glides_ = false;
    const Rect all = resting(), seen = window();
    const vec2 hidden = glm::max(all.size() - seen.size(), vec2(0)) * part;
    // Content 1000 high in a window of 400 hides 600, so a part of 0.5 puts its top 300 above that
    // of the window.
    moveBy(allowed({seen.min.x - all.min.x - hidden.x, seen.max.y - all.max.y + hidden.y}));
}

void ScrollView::moveBy(vec2 way) {
    if (way == vec2(0)) return showBar();
    // The position is in the parent's space, hence the scale and rotation; the clip offset is in
    // the object's own. Both have to change together, or the window would wander across the
    // screen.
    transform().setPosition(transform().position() + transform().rotation() * (transform().scale() * vec3(way, 0)));
    if (Panel* panel = object().get<Panel>()) panel->setClipOffset(panel->clipOffset() - way);
    showBar();
}

void ScrollView::push(vec2 way) {
    constexpr float glide = 0.05f;  // the share of the speed that is lost in a step
    // Since each step of a glide keeps 95% of the speed, a push by 100 from rest moves 4.75, then
    // about 4.5, and adds up to roughly 95.
    speed_ += allowed(way) * glide / Game::stepTime;
    glides_ = true;
}

void ScrollView::halt() {
    speed_ = moved_ = vec2(0);
    since_ = 0;
}

/// How far the content has to move back until it fills the window again.
vec2 ScrollView::overshoot() const {
    const Rect all = resting(), seen = window();
    // The resting area is at least as large as the window, so at most one of the two terms counts
    // in each direction. Content that begins 50 right of the window's left edge gives -50.
    return allowed(glm::max(seen.max - all.max, vec2(0)) + glm::min(seen.min - all.min, vec2(0)));
}

void ScrollView::onPress(const Touch& touch) {
    halt();
    held_ = true;
    last_ = touch.at;
}

void ScrollView::onDrag(const Touch& touch) {
    const vec2 way = allowed((touch.at - std::exchange(last_, touch.at)) / vec2(transform().worldScale()));
    // Beyond its ends, the content follows the finger only partly.
    const vec2 beyond = overshoot();
    // Opposite signs mean that the finger pulls further out; on the way back, the content follows
    // it fully.
    const vec2 follows{beyond.x * way.x < 0 ? 0.4f : 1.0f, beyond.y * way.y < 0 ? 0.4f : 1.0f};
    moveBy(way * follows);
    moved_ += way * follows;
}

void ScrollView::onRelease(const Touch&, bool) {
    held_ = false;
    glides_ = true;
}

void ScrollView::onFrame() {
    if (held_) {
        // With few pictures a second, a finger moves only in every third step or so.
        constexpr float resting = 0.07f;
        since_ += Game::stepTime;
        // `since_` has just grown by a step, so it is not zero here. Taking the mean with the old
        // speed smooths uneven movement, and a finger that rests before it lifts leaves no speed.
        if (moved_ != vec2(0))
            speed_ = glm::mix(speed_, std::exchange(moved_, vec2(0)) / std::exchange(since_, 0.0f), 0.5f);
        else if (since_ > resting)
            speed_ = vec2(0);
        return;
    }
    if (!glides_) return;
    const vec2 back = overshoot();
    const bool isHome = glm::length(back) < 0.5f;
    speed_ *= isHome ? 0.95f : 0.7f;
    // Beyond an end, the speed fades faster and a fifth of the way back is made up in each step:
    // from 100 with no speed, 20 and then 16.
    moveBy(speed_ * Game::stepTime + back * 0.2f);
    constexpr float still = 5;
    glides_ = !isHome || glm::length(speed_) >= still;
}

void ScrollView::showBar() const {
    const Widget* track = bar_ ? bar_->object().parent()->get<Widget>() : nullptr;
    if (!track) return;
    const Rect room = track->area();
    const vec2 part = glm::min(window().size() / glm::max(content().size(), vec2(1)), vec2(1));
    const bool isFlat = way_ == Way::horizontal;
    bar_->object().parent()->setActive((isFlat ? part.x : part.y) < 1);  // otherwise there is nothing to scroll
    const float thick = isFlat ? bar_->size().y : bar_->size().x, shortest = 3 * thick;  // however long the list is
    const vec2 size = isFlat ? vec2(std::max(room.size().x * part.x, shortest), thick)
                             : vec2(thick, std::max(room.size().y * part.y, shortest));
    const vec2 free = room.size() - size, at = scrolled();
    // With a quarter of the content in view, the bar in a track 300 high is 75 long, if it is not
    // too thick for that. That leaves 225 to slide in, so at the beginning its centre lies 112.5
    // above the middle.
    const vec2 centre = room.centre() + (isFlat ? vec2((at.x - 0.5f) * free.x, 0) : vec2(0, (0.5f - at.y) * free.y));
    bar_->setSize(size);
    bar_->transform().setPosition(vec3(centre, 0));
}
