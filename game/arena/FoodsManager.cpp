/*
 * Keeps the food of a match in two separate ways. Offline, `initFoods` spreads pieces over places
 * from the map and `removeFood` moves an eaten piece elsewhere. In online rooms, `onUpdateObjs`
 * compares each list from the server with `listed_`, creates what is new and removes what is gone.
 * `takeFood` lets the player's own meal vanish without waiting for the server, and notes it in
 * `taken_` so that late lists do not bring it back. `reset` clears the state of both ways.
 */
#include "game/arena/FoodsManager.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "engine/widget/Label.h"
#include "game/arena/MonsterSkillController.h"
#include "game/arena/map/MapRandomer.h"
#include "game/arena/map/TileMapManager.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/data/skills/SkillTables.h"

template class Singleton<FoodsManager>;

void FoodsManager::onStart() {
    // The range is centred on zero and stays `crevice` away from both edges: a size of 100 and a
    // crevice of 5 give -45 to 45.
    randomMin = crevice - bgSize / 2;
    randomMax = bgSize / 2 - crevice;
}

vec3 FoodsManager::getRandomAI() const {
    Random& chance = game().random();
    const float x = chance.real(randomMin, randomMax);
    return {x, 1, chance.real(randomMin, randomMax)};
}

void FoodsManager::initFoods() {
    for (const Ref<Object>& piece : pieces_)
        if (piece) piece->destroy();
    pieces_.clear();
    // The first `ExpNumber` rounds make experience, the rest health. If the map offers no more
    // places, fewer pieces are made.
    for (int i = 0; i < ExpNumber + HPNumber; ++i) {
        const auto place = TileMapManager::Instance()->randomXY();
        if (!place) break;
        const vec3 at{place->at.x, MapRandomer::ground, place->at.y};
        i < ExpNumber ? createExp(Exp, at, false) : createHP(Hp, at);
    }
}

void FoodsManager::reset() {
    const GameValues& scene = *GameValues::Instance();
    // Clears whole parents, because pieces made by `createObject` are not recorded in `pieces_`.
    for (const Ref<Object>& parent : {scene.ExpObjects, scene.HPObjects, scene.SkillObjectParent, scene.ChestObjs})
        if (parent) parent->destroyChildren();
    pieces_.clear();
    listed_.clear();
    taken_.clear();
}

Object* FoodsManager::create(TemplateName path, const Ref<Object>& parent, float value, vec3 position) {
    Object* piece = game().part<Templates>().copy(path, parent.get(), position);
    if (!piece) return nullptr;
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
    if (MatchPlan::now().isOnline) return nullptr;  // there the server gives health
    return create(scene.HPObj, scene.HPObjects, value, position);
}

void FoodsManager::createDeadExp(float allExp, vec3 position) {
    constexpr int pieces = 10;
    constexpr float reach = 2, rolling = 0.3f;
    for (int i = 0; i < pieces; ++i) {
        // The total is shared out evenly: 50 experience become ten pieces of 5.
        Object* piece = createExp(allExp / pieces, position, true);
        if (!piece) return;
        const Ref<SphereCollider> touch = piece->get<SphereCollider>();
        Random& chance = game().random();
        const vec3 way{chance.real(-reach, reach), 0, chance.real(-reach, reach)};
        // Off while the piece rolls, so that it is not eaten on the way. The piece may be gone by
        // the end of the move, hence the second check of `touch`.
        if (touch) touch->setEnabled(false);
        moveTo(*piece, position + way, rolling).finished.add(*this, [touch] {
            if (touch) touch->setEnabled(true);
        });
    }
}

void FoodsManager::removeFood(FoodsController& piece, Object* eater) {
    // These pieces never got their place from the map, so there is none to give back.
    if (piece.isDeadExp) return piece.object().destroy();
    TileMapManager& map = *TileMapManager::Instance();
    const vec3 at = piece.transform().worldPosition();
    map.removeXY(at.x, at.z);
    // The same object is used again, so eating does not change the number of pieces.
    if (const auto place = map.randomXY()) piece.moveTo({place->at.x, at.y, place->at.y}, eater);
}

// In online rooms

/// Finds the other hero who has just eaten the food at this place. The server does not say, so it is the nearest one
/// within reach. Null if there is none, or if the player's hero is nearer, whose meals are handled by `takeFood`.
static Object* eaterAt(vec3 place) {
    constexpr float reach = 2.5f;
    const GameValues& scene = *GameValues::Instance();
    const auto away = [place](const Object* hero) {
        // An inactive hero counts as 5 away, twice the reach, so it cannot be chosen, and an
        // inactive player's hero does not narrow the limit.
        return hero->isActive() ? glm::distance(hero->transform().worldPosition(), place) : 2 * reach;
    };
    const auto& others = scene.AIObjects->children();
    const auto nearest = std::ranges::min_element(others, {}, away);
    // With the player's hero 1 away, another hero at 1.5 is not taken for the eater.
    const float farthest = scene.player ? std::min(reach, away(scene.player.get())) : reach;
    return nearest != others.end() && away(*nearest) < farthest ? *nearest : nullptr;
}

void FoodsManager::onUpdateObjs(const std::vector<Obj>& listed) {
    if (!GameValues::Instance()->isUpdateNetFood) return;
    constexpr std::size_t most = 1000;  // far more than in any real room
    std::map<Key, Ref<FoodsController>> before;
    // Pieces that are still listed move from `before` back into `listed_`. Whatever is left in
    // `before` after the loop has gone from the server's list.
    before.swap(listed_);
    for (const Obj& one : listed) {
        const bool isChest = one.type == static_cast<int>(EEatType::CHEST);
        if (isChest) countDown(one);
        // Skipped before its piece is taken out of `before`, so a chest that was still shown is
        // removed below.
        if (isChest && one.count != 0) continue;  // it has not appeared yet
        auto piece = before.extract({one.type, one.id});
        // The second test catches a piece whose object has been destroyed since the last list.
        if (!piece || !piece.mapped()) {
            // `take` stands last, so it is called only for food that passes the other tests. Food
            // refused now gets another chance with the next list that contains it.
            if (!isTaken(one) && listed_.size() < most && arrivals_.take()) createObject(one);
            continue;
        }
        const vec3 at{one.x, MapRandomer::ground, one.y};
        if (Transform& place = piece.mapped()->transform(); place.position() != at) place.setPosition(at);
        if (auto* box = piece.mapped()->object().get<MonsterSkillController>()) box->setSkillID(one.skillId);
        listed_.insert(std::move(piece));
    }
    for (const auto& [key, piece] : before) {
        if (!piece) continue;
        Object* eater = eaterAt(piece->transform().worldPosition());
        // With no hero near enough to have eaten it, the piece goes without a flight.
        if (!eater) {
            piece->object().destroy();
            continue;
        }
        piece->vanish(*eater);
        eaten(*piece, *eater);
    }
}

void FoodsManager::createObject(const Obj& listed) {
    const GameValues& scene = *GameValues::Instance();
    // The index is the server's type number, in the order of `EEatType`; the empty first entry
    // stands for `none`.
    const std::pair<TemplateName, Ref<Object>> kinds[]{
        {},
        {scene.ExpObj, scene.ExpObjects},
        {scene.HPObj, scene.HPObjects},
        {scene.Exp2Obj, scene.ExpObjects},
        {scene.HP2Obj, scene.HPObjects},
        {scene.SkillObj, scene.SkillObjectParent},
        {scene.ChestObj, scene.ChestObjs},
    };
    const bool isBox = listed.type == static_cast<int>(EEatType::SKILL);
    // Must come before the number is used as an index: 0, negative numbers and 7 or more are
    // ignored.
    if (listed.type < 1 || listed.type >= std::ssize(kinds)) return;
    // A box whose skill is not in the tables is not shown at all.
    if (isBox && !SkillTables::shared().find(listed.skillId)) return;
    const auto& [path, parent] = kinds[listed.type];
    Object* made = game().part<Templates>().copy(path, parent.get(), {listed.x, MapRandomer::ground, listed.y});
    if (!made) return;
    if (isBox) made->get<MonsterSkillController>()->setSkillID(listed.skillId);
    FoodsController& piece = *made->get<FoodsController>();
    piece.id = listed.id;
    listed_[{listed.type, listed.id}] = piece;
}

/// Shows at the chest's place how long it takes until the next one appears.
void FoodsManager::countDown(const Obj& chest) {
    // Chest 3 uses the map part named "eatTime3"; a map without that part shows no countdown.
    Object* clock = MapRandomer::Instance()->part("eatTime" + std::to_string(chest.id));
    if (!clock) return;
    clock->setActive(chest.count != 0);
    if (chest.count != 0) clock->at<Label>("text").setNumber(chest.count);
}

/// Food that the player's hero has eaten is still listed in frames that were already on their way. If it stays listed
/// after that, the server did not accept the meal.
bool FoodsManager::isTaken(const Obj& listed) const {
    constexpr float same = 0.01f;
    const auto taken = taken_.find({listed.type, listed.id});
    // The place is compared as well, without the height, so food that has come back elsewhere
    // under the same id is shown at once.
    return taken != taken_.end() && game().time() < taken->second.until &&
           glm::distance(vec2(taken->second.place.x, taken->second.place.z), vec2(listed.x, listed.y)) < same;
}

void FoodsManager::takeFood(FoodsController& piece, Object& eater) {
    constexpr double patience = 1;
    const Key key{static_cast<int>(piece.kind()), piece.id};
    // Drops notes that have run out, so that the map does not keep growing during a match.
    std::erase_if(taken_, [this](const auto& one) { return one.second.until < game().time(); });
    taken_[key] = {piece.transform().worldPosition(), game().time() + patience};
    // Without this, the next list would lack the piece and `onUpdateObjs` would look for another
    // hero as its eater.
    listed_.erase(key);
    piece.vanish(eater);
}

// Gives only chests that are out now, since those still counting down are not in `listed_`.
std::vector<vec3> FoodsManager::chests() const {
    std::vector<vec3> places;
    for (const auto& [key, piece] : listed_)
        if (piece && key.first == static_cast<int>(EEatType::CHEST))
            places.push_back(piece->transform().worldPosition());
    return places;
}
