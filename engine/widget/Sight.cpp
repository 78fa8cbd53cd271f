/*
 * Lists what can be seen of the interface and works out where a finger must land to tap an object.
 * seenWidgets() walks the panels from back to front, narrowing the window at each nested panel,
 * and findText() and findWidget() search its list from the end, so the topmost match wins. aimAt()
 * chooses the touch area that should react, then asks Panels::at() whether a finger at the chosen
 * point really reaches it.
 */
#include "engine/widget/Sight.h"

#include "engine/object/Game.h"
#include "engine/widget/Label.h"
#include "engine/widget/Panels.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/controls/TextInput.h"
#include "engine/widget/layout/ScrollView.h"

// With a null top the loop runs past the root, and null equals null, so every object passes.
static bool liesBelow(const Object* object, const Object* top) {
    while (object && object != top) object = object->parent();
    return object == top;
}

static void see(Panel& panel, const std::optional<Rect>& around, const Object* top, std::vector<Seen>& out) {
    const auto window = panel.window(around);
    for (const Panel::Item& item : panel.items()) {
        if (item.inside) {
            see(*item.inside, window, top, out);
            continue;
        }
        // An item that is not a panel needs one of the two pointers: without a drawable, touched
        // is dereferenced unchecked.
        const Component& part = item.drawn ? static_cast<Component&>(*item.drawn) : *item.touched;
        const Object& object = part.object();
        if (object.transform().worldAlpha() <= 0 || !liesBelow(&object, top)) continue;
        const auto* widget = dynamic_cast<const Widget*>(&part);
        if (item.drawn && !widget) continue;
        const Rect whole = widget ? widget->areaOnScreen() : placed(object.transform(), item.touched->look());
        const Rect area = window ? whole.cut(*window) : whole;
        if (area.isEmpty()) continue;
        const auto* label = dynamic_cast<const Label*>(&part);
        const auto* input = dynamic_cast<const TextInput*>(&part);
        // If several components share an object, the one that can be touched decides what it is.
        if (out.empty() || out.back().object != &object) out.push_back({&object, part.type().name, {}, area});
        // Only the kind is replaced; the area stays that of the component listed first.
        if (item.touched) out.back().kind = part.type().name;
        if (label) out.back().text = label->text();
        if (input) out.back().text = input->value();
    }
}

std::vector<Seen> seenWidgets(const Object* top) {
    std::vector<Seen> all;
    for (Panel* panel : Game::current().part<Panels>().all()) see(*panel, {}, top, all);
    return all;
}

static const Object* topmost(const std::function<bool(const Seen&)>& fits) {
    const auto all = seenWidgets();
    const auto found = std::find_if(all.rbegin(), all.rend(), fits);
    return found == all.rend() ? nullptr : found->object;
}

const Object* findText(std::string_view text) {
    return topmost([text](const Seen& seen) { return seen.text == text; });
}

const Object* findWidget(std::string_view path) {
    // The leading slash on both sides makes the match begin at a whole name: "close" fits
    // "dialog/close" but not "dialog/disclose".
    const std::string end = "/" + std::string(path);
    return topmost([&end](const Seen& seen) { return ("/" + seen.object->path()).ends_with(end); });
}

/// What reacts to taps on an object: its own button, that of a parent whose caption or picture it is, or one below it.
static TouchArea* meantBy(const Object& target) {
    const auto of = [](const Object& object) -> TouchArea* {
        // Covers and scroll views are passed over, so the search goes on to another area.
        for (const auto& component : object.components())
            if (auto* area = dynamic_cast<TouchArea*>(component.get()))
                if (!dynamic_cast<Cover*>(area) && !dynamic_cast<ScrollView*>(area)) return area;
        return nullptr;
    };
    for (const Object* at = &target; at; at = at->parent())
        if (TouchArea* area = of(*at)) return area;
    for (TouchArea* area : target.allInChildren<TouchArea>())
        if (area->object().isShown() && of(area->object())) return area;
    return nullptr;
}

Aim aimAt(const Object& target) {
    if (!target.isShown()) return {.fault = "is hidden"};
    TouchArea* meant = meantBy(target);
    if (!meant) return {.fault = "takes no taps"};
    if (!meant->isEnabled()) return {.fault = "is disabled"};
    // The target's own visible parts come first, such as a caption; if it shows nothing, the place
    // of the area that reacts is used.
    auto seen = seenWidgets(&target);
    if (seen.empty()) seen = seenWidgets(&meant->object());
    if (seen.empty()) return {.fault = "cannot be seen"};
    const vec2 at = seen.front().area.centre();
    const TouchArea* hit = Game::current().part<Panels>().at(at);
    if (hit == meant) return {.at = at};
    return {.fault = hit ? "is covered by " + hit->object().path() : "takes no taps"};
}
