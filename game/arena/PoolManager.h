#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/skills/ESkillType.h"

/// Marks an object with the name of the pool to which it returns.
class SpawnPool : public Component {
public:
    std::string name;
    void reset(std::string_view pool) { name = pool; }
};

/// Stores unused objects by pool name, and reuses them.
class PoolManager : public Singleton<PoolManager> {
public:
    static constexpr std::size_t maxCount = 25;  ///< limit for each name; further objects are destroyed

    // Kept for others: the game itself calls none of these
    /// Returns a stored object of that name, or else a new copy of the template at that path.
    Object* getObjectByName(const std::string& name, TemplateName path);
    void removePoolObjectByName(const std::string& name, Object& object);
    void clear() { parked_.clear(); }
    Object* getObjectByType(ESkillType type);
    void removePoolObject(Object& object);
    void removePoolObjectByType(ESkillType type, Object& object);
    int getObjectCountByName(const std::string& name) const;

private:
    std::map<std::string, std::vector<Ref<Object>>> parked_;
};
