/*
 * Gives access to the exploded view and its anchors, and offers the view's steps as named tools.
 * Both components enter themselves in the current game in onBegin, and their instance functions
 * read them from there, so neither can be found before it has begun. MainAnchor picks the anchor
 * nearest to a widget by its index, and can turn such an index into a point at one of four
 * corners.
 */
#include "game/ui/motion/ExplodedSystem.h"

#include <algorithm>

namespace {

/// Marks objects that belong to an exploded view.
class ExplodedConst final : public Component {};

const Registered<ExplodedSystem> registeredSystem{"ExplodedSystem"};
const Registered<MainAnchor> registeredAnchors{"MainAnchor"};
const Registered<ExplodedConst> registeredMark{"ExplodedConst"};

}  // namespace

ExplodedSystem* ExplodedSystem::instance() { return Game::current().part<Ref<ExplodedSystem>>().get(); }
MainAnchor* MainAnchor::instance() { return Game::current().part<Ref<MainAnchor>>().get(); }

Fields ExplodedSystem::fields() {
    return Fields{ToolBox::fields(), field("targetObject", &ExplodedSystem::targetObject),
                  field("effectTime", &ExplodedSystem::effectTime), field("delayTime", &ExplodedSystem::delayTime),
                  field("defaultPosition", &ExplodedSystem::defaultPosition)};
}

void ExplodedSystem::onBegin() {
    game().part<Ref<ExplodedSystem>>() = this;
    initThis();
}

// Makes the top group alone, at depth 0 and still without children. targetObject must be set by
// now.
void ExplodedSystem::initThis() { group = std::make_shared<ExplodedGroup>(*targetObject); }

std::span<const ExplodedSystem::Tool> ExplodedSystem::tools() {
    // Static, because the returned span only points at the table and must stay valid after the
    // call.
    static constexpr Tool all[]{{"check", [](auto& view) { view.checkLogic(); }},
                                {"printFlag", [](auto& view) { view.printFlagLogic(); }},
                                {"checkPosition", [](auto& view) { view.checkEffectPosition(); }},
                                {"runEffectOfInit", [](auto& view) { view.runEffectOfInitLogic(); }},
                                {"hideAll", [](auto& view) { view.hideAllLogic(); }},
                                {"runEffectOfPlay", [](auto& view) { view.runEffectOfPlayLogic(); }},
                                {"runEffectOfPlayAll", [](auto& view) { view.runEffectOfPlayAllLogic(); }},
                                {"clearFlag", [](auto& view) { view.clearFlagLogic(); }},
                                {"onkeyPlay", [](auto& view) { view.onkeyPlayLogic(); }}};
    return all;
}

// The order matters: an item notes when it is made whether its widget is visible, and a flight
// shows only those that were. Hiding first would leave them all hidden.
void ExplodedSystem::onkeyPlayLogic() {
    checkLogic();
    hideAllLogic();
    runEffectOfPlayLogic();
}

void MainAnchor::onBegin() { game().part<Ref<MainAnchor>>() = this; }

// Compares distances in the plane and ignores depth. For a widget at (90, 80), an anchor at (100,
// 100) is about 22 away and one at (-100, 100) about 191, so the first wins. Of equal distances
// the earlier child is taken, and without children the result is -1.
int MainAnchor::getNeedType(const Object& element) const {
    const auto distance = [&element](const Object* anchor) {
        return glm::distance(vec2(anchor->transform().worldPosition()), vec2(element.transform().worldPosition()));
    };
    const auto list = object().children();
    const auto nearest = std::ranges::min_element(list, {}, distance);
    return nearest == list.end() ? -1 : static_cast<int>(nearest - list.begin());
}

vec3 MainAnchor::getPositonOfPositionType(int positionType) {
    constexpr vec2 corners[]{{-1, 1}, {-1, -1}, {1, 1}, {1, -1}};
    // Also catches the -1 that getNeedType gives when there are no anchors.
    if (positionType < 0 || positionType >= static_cast<int>(std::size(corners))) return vec3(0);
    // With a defaultPosition of 1000, type 1 gives (-1000, -1000, 0) and type 2 gives (1000, 1000,
    // 0).
    return vec3(corners[positionType] * static_cast<float>(ExplodedSystem::instance()->defaultPosition), 0);
}
