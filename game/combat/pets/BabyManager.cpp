/*
 * Keeps the pets of a room under an id made of the pet's and its owner's ids. `checkBaby` makes
 * and records a pet, `updateBaby` hands later frames to it, and `getMyBabiesJsonData` gathers the
 * states of the own ones.
 */
#include "game/combat/pets/BabyManager.h"

#include <nlohmann/json.hpp>

#include "game/arena/map/MapRandomer.h"
#include "game/combat/gear/Pets.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"

template class Singleton<BabyManager>;

void BabyManager::checkBaby(const Baby& listed, PlayerEvent& hero) {
    Known& known = m_BabyBaseList[Utils::getBabyId(listed.entityId, listed.topEntityId)];
    // The lookup has already made an empty entry. If no pet can be made, it stays empty and the
    // next call tries again.
    if (known.hero) return;
    const float edge = MapRandomer::Instance()->mapSize / 2;
    const vec3 beside = hero.transform().worldPosition();
    // Each coordinate is checked by itself: with an edge of 20, x = 25 gives way to the hero's x,
    // while y = 5 stays.
    const vec3 place{listed.point.x > edge ? beside.x : listed.point.x, PlayerEvent::playerY,
                     listed.point.y > edge ? beside.z : listed.point.y};
    Pet* pet = hero.gear<Pets>().OnNetBaby(static_cast<ESkillType>(listed.skillId), place);
    if (!pet) return;
    pet->enter(listed);
    known = {*pet, hero};
    if (hero.IsSelf()) m_MyBabyList.emplace_back(*pet);
}

void BabyManager::updateBaby(const Baby& listed) {
    const auto known = m_BabyBaseList.find(Utils::getBabyId(listed.entityId, listed.topEntityId));
    if (known == m_BabyBaseList.end()) return;
    const auto& [pet, hero] = known->second;
    if (!pet || !hero || !pet->object().isActive()) return;
    pet->OnNetMove(listed.point);
    pet->OnNetShoot(listed.atk);
}

const Json* BabyManager::getMyBabiesJsonData() {
    if (m_MyBabyList.empty()) return nullptr;
    if (!m_MyBabies) m_MyBabies = std::make_shared<Json>(Json::array());
    for (std::size_t i = 0; i < m_MyBabyList.size(); ++i) {
        if (i == m_MyBabies->size()) m_MyBabies->push_back(Json::object());
        // A pet that is gone keeps its slot and last state, so the indices of both lists still
        // match.
        if (m_MyBabyList[i]) m_MyBabyList[i]->updateJsonData((*m_MyBabies)[i]);
    }
    return m_MyBabies.get();
}

void BabyManager::clear() {
    std::erase_if(m_BabyBaseList, [](const auto& one) { return !one.second.hero; });
    m_MyBabyList.clear();
    m_MyBabies.reset();
}
