#include "game/arena/FoodsManager.h"

#include "engine/object/Template.h"
#include "game/arena/MapRandomer.h"
#include "game/arena/TileMapManager.h"
#include "game/core/GameValues.h"

void FoodsManager::onStart() {
    randomMin = crevice - bgSize / 2;
    randomMax = bgSize / 2 - crevice;
}

void FoodsManager::initFoods() {
    for (const Ref<Object>& piece : pieces_)
        if (piece) piece->destroy();
    pieces_.clear();
    for (int i = 0; i < ExpNumber + HPNumber; ++i) {
        const auto place = TileMapManager::Instance()->randomXY();
        if (!place) break;
        const vec3 at{place->at.x, MapRandomer::ground, place->at.y};
        i < ExpNumber ? createExp(Exp, at, false) : createHP(Hp, at);
    }
}

void FoodsManager::reset() {
    const GameValues& scene = *GameValues::Instance();
    for (const Ref<Object>& parent : {scene.ExpObjects, scene.HPObjects, scene.SkillObjectParent, scene.ChestObjs})
        if (parent) parent->destroyChildren();
    pieces_.clear();
}

Object* FoodsManager::create(TemplateName path, const Ref<Object>& parent, float value, vec3 position) {
    Object* piece = game().part<Templates>().copy(path, parent.get());
    if (!piece) return nullptr;
    piece->transform().setPosition(position);
    if (FoodsController* food = piece->get<FoodsController>()) food->value = value;
    pieces_.emplace_back(*piece);
    return piece;
}

Object* FoodsManager::createExp(float value, vec3 position, bool isDeadExp) {
    const GameValues& scene = *GameValues::Instance();
    Object* piece = create(scene.ExpObj, scene.ExpObjects, value, position);
    if (piece) piece->get<FoodsController>()->isDeadExp = isDeadExp;
    return piece;
}

Object* FoodsManager::createHP(float value, vec3 position) {
    const GameValues& scene = *GameValues::Instance();
    return create(scene.HPObj, scene.HPObjects, value, position);
}

void FoodsManager::removeFood(FoodsController& piece, Object* eater) {
    if (piece.isDeadExp) return piece.object().destroy();
    TileMapManager& map = *TileMapManager::Instance();
    const vec3 at = piece.transform().worldPosition();
    map.removeXY(at.x, at.z);
    if (const auto place = map.randomXY()) piece.moveTo({place->at.x, at.y, place->at.y}, eater);
}
