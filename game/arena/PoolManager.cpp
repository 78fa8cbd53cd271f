/*
 * Lends objects from one list per name and takes them back. Taking pops the last parked object or
 * copies the template, then shows it and marks it with the name; returning hides and parks it. The
 * mark lets `removePoolObject` find the list by itself.
 */
#include "game/arena/PoolManager.h"

#include "engine/object/Template.h"
#include "game/arena/ObjectPool.h"
#include "game/core/SingletonMade.h"

template class Singleton<PoolManager>;

Object* PoolManager::getObjectByName(const std::string& name, TemplateName path) {
    auto& parked = parked_[name];
    Ref<Object> object;
    // `path` is not looked at if a parked object can be used, so a name must always go with the
    // same template.
    if (!parked.empty()) {
        object = parked.back();
        parked.pop_back();
    }
    if (!object) object = game().part<Templates>().copy(path);
    if (!object) return nullptr;
    object->show();
    SpawnPool* pool = object->get<SpawnPool>();
    (pool ? *pool : object->add<SpawnPool>()).reset(name);
    return object.get();
}

Object* PoolManager::getObjectByType(ESkillType type) {
    const TemplateName path = ObjectPool::templateOf(type);
    return path.empty() ? nullptr : getObjectByName(std::string(path), path);
}

void PoolManager::removePoolObject(Object& object) {
    const SpawnPool* pool = object.get<SpawnPool>();
    removePoolObjectByName(pool ? pool->name : "", object);
}

void PoolManager::removePoolObjectByName(const std::string& name, Object& object) {
    object.hide();
    auto& parked = parked_[name];
    if (parked.size() >= maxCount)
        object.destroy();
    else
        parked.push_back(object);
}

void PoolManager::removePoolObjectByType(ESkillType type, Object& object) {
    // Objects of a type are parked under their template's path, the name that `getObjectByType`
    // asks for.
    removePoolObjectByName(std::string(ObjectPool::templateOf(type)), object);
}

int PoolManager::getObjectCountByName(const std::string& name) const {
    // `find` adds no list for an unknown name, as `[]` would.
    const auto parked = parked_.find(name);
    return parked == parked_.end() ? 0 : static_cast<int>(parked->second.size());
}
