/*
 * Builds the small map for modes that have one and keeps its markers in step with the arena.
 * ShowMap copies the template, moves the corner widgets out of the way and draws the landmarks
 * once; onFrame then moves the hero and the chests. The gas circles and the mark of the leader
 * change when other code calls for it. Everything drawn goes through the same scale, which needs
 * the map and the side of the arena to be set.
 */
#include "game/match/boards/MiniMapManager.h"

#include "engine/draw/world/Ring.h"
#include "engine/object/Template.h"
#include "engine/widget/Sprite.h"
#include "game/arena/FoodsManager.h"
#include "game/arena/map/MapRandomer.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/hero/skills/SkillController.h"

template class Singleton<MiniMapManager>;

void MiniMapManager::ShowMap() {
    // Removes the last map and puts the corner back even if the new mode has no map.
    HideMap();
    if (!ModeRules::now().hasMap) return;
    const bool hasGas = ModeRules::now().hasOneLife;
    map_ =
        game().part<Templates>().copy(hasGas ? "prefab/UI/minimap_royale"_template : "prefab/UI/minimap_new"_template,
                                      GameValues::Instance()->UIRoot.get());
    makeRoom(map_->at("barsStand").transform().position(), map_->at("wayOutStands").transform().position());
    // Must be set before the landmarks are placed, because scale() divides by it.
    mapLength_ = MapRandomer::Instance()->mapSize;
    showLandmarks();
}

/// Draws each landmark the way it stands in the arena, so that players recognise it.
void MiniMapManager::showLandmarks() {
    const Object* landmarks = MapRandomer::Instance()->part("landmarks");
    if (!landmarks) return;
    constexpr float size = 22;
    for (const Object* one : landmarks->children())
        place(addSprite(map_->at("map/scale/landmarks"), one->at<Sprite>("picture").picture(), vec2(size)).object(),
              one->transform().position());
}

void MiniMapManager::HideMap() {
    if (map_) map_->destroy();
    makeRoom(vec3(0), vec3(0));
}

/// Moves the bars and the way out beside and below the map, which takes the corner.
void MiniMapManager::makeRoom(vec3 bars, vec3 wayOut) {
    const Ref<Object>& root = GameValues::Instance()->UIRoot;
    Object* corner = root ? root->child("corner") : nullptr;
    if (!corner) return;
    corner->at("bars").transform().setPosition(bars);
    corner->at("wayOut").transform().setPosition(wayOut);
}

void MiniMapManager::onFrame() {
    if (!map_) return;
    const PlayerEvent* own = PlayerEvent::own();
    Object& me = map_->at("map/scale/me");
    me.setActive(own != nullptr);
    if (own) place(me, own->transform().position());

    const bool senses = own && own->skills().knows(MinMap_BoxSkillShow);
    // Without the skill the list is empty, which hides every marker below.
    const auto chests = senses ? FoodsManager::Instance()->chests() : std::vector<vec3>();
    const auto& markers = map_->at("map/scale/chests").children();
    // The markers are a fixed set from the template. Spare ones are hidden, and chests beyond
    // their number are not shown.
    for (std::size_t i = 0; i < markers.size(); ++i) {
        markers[i]->setActive(i < chests.size());
        if (i < chests.size()) place(*markers[i], chests[i]);
    }
}

// onFrame does not move this mark, so it stays where the hero was at the last call.
void MiniMapManager::UpdateFirstPositon(const PlayerEvent* first) {
    if (!map_) return;
    Object& mark = map_->at("map/scale/first");
    mark.setActive(first != nullptr);
    if (first) place(mark, first->transform().position());
}

float MiniMapManager::scale() const { return map_->at<Sprite>("map").size().x / mapLength_; }

// The arena lies in x and z, the map in x and y; height is dropped. With a map of 200 pixels for
// an arena of 100 units the scale is 2, and (10, 3, -5) lands at (20, -10).
void MiniMapManager::place(Object& marker, vec3 at) const {
    marker.transform().setPosition(vec3(at.x, at.z, 0) * scale());
}

void MiniMapManager::shrink(std::string_view circle, float radius) const {
    Object* found = map_ ? map_->at("map").child(circle) : nullptr;
    if (!found) return;
    const float size = radius * scale();
    // A visible circle takes the smaller of its old and new radius: at 60 pixels it ignores 70 and
    // accepts 50. A hidden one takes the new radius as it is, so the circle may be shown only
    // after this loop.
    for (Ring* ring : found->allInChildren<Ring>())
        ring->setRadius(found->isActive() ? std::min(ring->radius(), size) : size);
    found->show();
}

void MiniMapManager::hideFlag() {
    Object* gas = map_ ? map_->at("map").child("gas") : nullptr;
    if (!gas) return;
    for (Object* circle : gas->children()) circle->hide();
}
