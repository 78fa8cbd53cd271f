#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/arena/ObjectPool.h"

/// Marks an object with the pool that it goes back to.
class SpawnPool : public Component {
public:
    std::string name;
    void reset(std::string_view pool) { name = pool; }
};

/// Parks objects that are not needed for now, by pool name, and gives them out again.
class PoolManager : public Singleton<PoolManager> {
public:
    static constexpr std::size_t maxCount = 25;  ///< parked under one name; more are destroyed

    /// A parked object of that name, or a copy of the template at that path.
    Object* getObjectByName(const std::string& name, TemplateName path);
    Object* getObjectByType(ESkillType type);
    void removePoolObject(Object& object);
    void removePoolObjectByName(const std::string& name, Object& object);
    void removePoolObjectByType(ESkillType type, Object& object);
    int getObjectCountByName(const std::string& name) const;
    void clear() { parked_.clear(); }

private:
    std::map<std::string, std::vector<Ref<Object>>> parked_;
};
