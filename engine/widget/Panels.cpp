#include "engine/widget/Panels.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Renderer.h"
#include "engine/draw/Workshop.h"
#include "engine/draw/text/Font.h"
#include "engine/object/World.h"
#include "engine/widget/Widget.h"
#include "engine/widget/controls/TouchArea.h"

namespace {

/// Whether a panel, or one within it, has something to show. A new one keeps that back until it is complete.
bool hasDrawn(Panel* panel) {
    return panel->batch().size() > 0 || std::ranges::any_of(panel->items(), [](const Panel::Item& item) {
               return item.inside && hasDrawn(item.inside);
           });
}

/// The path from the top of the world down to an object, as positions among siblings.
std::vector<int> wayTo(const Object& object) {
    std::vector<int> way;
    for (const Object* at = &object; at; at = at->parent()) way.push_back(at->siblingIndex());
    std::ranges::reverse(way);
    return way;
}

/// Finds what a finger touches: the topmost hit box. Small buttons have hit boxes larger than their pictures, so a
/// finger between two buttons may lie in both: then the nearer button takes it.
class Search {
public:
    Search(vec2 point, int finger) : point_(point), finger_(finger) {}

    /// True when nothing further behind can take the touch.
    bool look(Panel& panel, const std::optional<Rect>& around) {
        const auto window = panel.window(around);
        if (window && !window->contains(point_)) return false;
        const auto items = panel.items();
        for (auto item = items.rbegin(); item != items.rend(); ++item) {
            if (item->inside ? look(*item->inside, window) : item->touched && ask(*item->touched)) return true;
        }
        return false;
    }
    TouchArea* found() const { return found_; }

private:
    bool ask(TouchArea& area) {
        if (!area.takes(finger_)) return false;
        const vec2 at = area.transform().toLocal(vec3(point_, 0));
        if (!area.hitBox().contains(at)) return false;
        const Rect core = area.core();
        const float missed = glm::distance(at, glm::clamp(at, core.min, core.max));
        if (missed == 0 && found_ && isGroundOf(*found_, area)) return true;
        if (!found_ || missed < missed_) {
            found_ = &area;
            missed_ = missed;
        }
        return missed == 0;
    }

    /// Whether something lies entirely on what is behind it, like a small button on a row of a list. Then its whole hit
    /// box counts.
    static bool isGroundOf(const TouchArea& area, const TouchArea& behind) {
        const Rect own = placed(area.transform(), area.core());
        return own.cut(placed(behind.transform(), behind.core())) == own;
    }

    vec2 point_;
    int finger_;
    TouchArea* found_ = nullptr;
    float missed_ = 0;
};

}  // namespace

void Panels::setScreen(vec2 size) {
    if (size == screen_) return;
    screen_ = size;
    began_ = game_.steps();
    rescaled();
    resized();
}

void Panels::join(Panel& panel) {
    if (std::ranges::find(panels_, &panel) == panels_.end()) panels_.push_back(&panel);
    sorted_ = false;
}

void Panels::leave(Panel& panel) { std::erase(panels_, &panel); }

std::span<Panel* const> Panels::all() {
    if (!std::exchange(sorted_, true)) {
        using Place = std::tuple<int, std::vector<int>, Panel*>;
        std::vector<Place> order;
        for (Panel* panel : panels_) order.emplace_back(panel->depth(), wayTo(panel->object()), panel);
        std::ranges::sort(order);
        std::ranges::transform(order, panels_.begin(), [](const Place& one) { return std::get<Panel*>(one); });
    }
    return panels_;
}

TouchArea* Panels::at(vec2 point, int finger) {
    Search search(point, finger);
    const auto panels = all();
    for (auto panel = panels.rbegin(); panel != panels.rend(); ++panel)
        if (search.look(**panel, {})) break;
    return search.found();
}

/// In a scene that has just begun, nothing moves yet that could stutter, and there is nothing else to see: pictures may
/// take their time. So may the first ones in another language or size, or all texts would be missing from them.
bool Panels::isNewScene() {
    constexpr int moment = 10;  // steps
    std::string scene(game_.part<Fonts>().language());
    scene += game_.world().sceneName();
    if (scene != scene_) {
        scene_ = std::move(scene);
        began_ = game_.steps();
    }
    return game_.steps() < began_ + moment;
}

void Panels::refresh() {
    Workshop& workshop = game_.part<Workshop>();
    workshop.begin(isHurried_ && !isNewScene());
    for (Panel* panel : all()) panel->refresh(zoom());
    workshop.end();
}

bool Panels::isComing() { return std::ranges::all_of(all(), &Panel::isEmpty) && std::ranges::any_of(all(), hasDrawn); }

void Panels::draw(Renderer& to, const View& view) {
    struct Part {
        const Panel* panel;
        int first, count;
    };
    std::vector<Part> seen;
    const Spot& plain = game_.part<Pages>().white().spot;
    // The sky of a full-screen panel hides everything behind it.
    const auto hidesAll = [&](const Vertex* quad) {
        const vec2 reach = glm::min(vec2(quad[1].at), -vec2(quad[3].at));
        return quad->page == plain.page && quad->u == plain.left && quad->v == plain.top &&
               std::min(quad[0].colour, quad[2].colour) >> 24 == 255 &&
               glm::all(glm::greaterThan(reach, screen_ * 0.5f - 0.5f));
    };
    for (const Panel* panel : all())
        panel->visit([&](const Panel& one, int first, int count) {
            if (!one.region() && hidesAll(&one.batch().vertices()[static_cast<std::size_t>(first) * 4])) seen.clear();
            seen.push_back({&one, first, count});
        });
    for (const auto& [panel, first, count] : seen)
        to.draw(panel->batch(), view, {.first = first, .count = count, .window = panel->region()});
}
