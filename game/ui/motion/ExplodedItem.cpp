/*
 * Holds a tree of widgets that fly from a starting point to their places. An ExplodedGroup builds
 * its items from the children of its object and passes most calls on to them. A flight goes from
 * where the widget stands to origin, so SetEffectPosition has to move it away first. When a group
 * arrives, Over starts its children, and so the movement goes down level by level until it reaches
 * items without children.
 */
#include "game/ui/motion/ExplodedItem.h"

#include <fmt/format.h>

#include "game/ui/motion/ExplodedSystem.h"

static std::string written(vec3 at) { return fmt::format("({:.1f}, {:.1f}, {:.1f})", at.x, at.y, at.z); }

// Place and visibility are read here once. An item built while its widget is in flight or hidden
// would take that for its normal state.
ExplodedItem::ExplodedItem(Object& element, int depth)
    : origin(element.transform().position()), layerIndex(depth), go(element), defaultShow(element.isActive()) {}

std::string ExplodedItem::getItemMessage() const {
    return getSpead() + "物体" + (go ? go->name() : "") + "所在层级为" + std::to_string(layerIndex) + "从" +
           written(effectOrigin) + "位置 移到" + written(origin);
}

void ExplodedItem::checkPostionOfItem() {
    const MainAnchor* anchors = MainAnchor::instance();
    // Without anchors the flight starts at zero.
    if (go) effectOrigin = anchors ? anchors->getPositionOfElement(*go) : vec3(0);
}

void ExplodedItem::SetEffectPositionItem() {
    // A widget that was hidden when the item was made stays where it is.
    if (go && defaultShow) go->transform().setPosition(effectOrigin);
}

void ExplodedItem::hideAllLogic() {
    if (go) go->hide();
}

MoveTween& ExplodedItem::getTweenPosition() {
    MoveTween* tween = go->get<MoveTween>();
    return tween ? *tween : go->add<MoveTween>();
}

// Plays the flight after a delay. The item must be owned by a shared_ptr, because the callback
// holds one. It is added on the first flight only, so that later flights do not call Over several
// times. The ExplodedSystem must have begun, as the duration comes from it.
void ExplodedItem::fly(float delay) {
    if (!go) return;
    MoveTween& tween = getTweenPosition();
    tween.from = go->transform().position();
    tween.to = origin;
    tween.duration = ExplodedSystem::instance()->effectTime;
    tween.delay = delay;
    // The callback keeps the item alive, so its flight can end even if the view is built again meanwhile.
    if (!std::exchange(isHeard_, true)) tween.finished.add(tween, [self = shared_from_this()] { self->Over(); });
    tween.restart();
    if (defaultShow) go->show();
    if (go->isShown()) return;
    tween.complete();  // it is hidden, so nobody would see the flight
    Over();
}

void ExplodedItem::runEffect() {
    checkPostionOfItem();
    SetEffectPosition();
    fly(0);
}

// The delay grows with the depth: with a delayTime of 0.2, the top starts at once and depth 3
// waits 0.6 seconds.
void ExplodedItem::runEffectOfAll() { fly(ExplodedSystem::instance()->delayTime * static_cast<float>(layerIndex)); }

void ExplodedGroup::checkLogic() {
    const std::vector<Object*> children(go->children().begin(), go->children().end());
    for (Object* child : children) AddSubObject(*child);
}

// A widget without children becomes a plain item, and any other a group that goes on with its own
// children. Each level adds 1 to the depth, so children of the top have 1 and their children 2.
void ExplodedGroup::AddSubObject(Object& element) {
    if (element.children().empty()) {
        all.push_back(std::make_shared<ExplodedItem>(element, getNextLayerIndex()));
        return;
    }
    const auto group = std::make_shared<ExplodedGroup>(element, getNextLayerIndex());
    all.push_back(group);
    group->checkLogic();
}

std::string ExplodedGroup::getMessage() const {
    std::string text = getItemMessage() + "\r\n" + getSpead() + "共有子节点" + std::to_string(all.size()) + "\r\n";
    for (std::size_t i = 0; i < all.size(); ++i)
        text += getSpead() + "第" + std::to_string(i) + "个子节点信息是" + all[i]->getMessage() + "\r\n";
    return text;
}

// Works out the starting points of the whole branch but moves nothing; SetEffectPosition does
// that.
void ExplodedGroup::checkPosition() {
    checkPostionOfItem();
    for (const auto& one : all) one->checkPosition();
}

void ExplodedGroup::SetEffectPosition() {
    SetEffectPositionItem();
    for (const auto& one : all) one->SetEffectPosition();
}

void ExplodedGroup::runEffectOfAll() {
    ExplodedItem::runEffectOfAll();
    for (const auto& one : all) one->runEffectOfAll();
}

void ExplodedGroup::hideAllLogic() {
    ExplodedItem::hideAllLogic();
    for (const auto& one : all) one->hideAllLogic();
}

void ExplodedGroup::Over() {
    for (const auto& one : all) one->runEffect();
}
