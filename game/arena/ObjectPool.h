#pragma once
#include <mutex>
#include <string_view>

#include "engine/object/Template.h"
#include "game/core/Singleton.h"
#include "game/data/skills/ESkillType.h"

/// Creates heroes, and the effects and things on them, from their templates. Can log how long that takes; apart from
/// this, `Templates::copy` does the same for everything else. The caller owns the new object and must destroy it.
class ObjectPool : public Singleton<ObjectPool> {
public:
    bool show_log = false;  ///< log how long it takes to create each object

    /// An active copy of the template at that path, or null. It is put below `parent` when it is complete, which also
    /// works while the parent is hidden.
    Object* GetObjectByName(TemplateName name, Object* parent = nullptr);

    /// The template that `GetObjectByType` copies; empty if there is none.
    static TemplateName templateOf(ESkillType type);

    /// Reads all templates again, so that designers see their changes. Existing objects stay as they are.
    void clear();

    // Kept for others: the game itself calls none of these
    /// Creates a pickup from the template that the scene defines for it, or the object of the spikes skill. Null for
    /// other types.
    Object* GetObjectByType(ESkillType type);
    bool ReleaseObject(Object& object) {
        object.destroy();
        return true;
    }

private:
    std::vector<Templates> before_;  // still used by existing objects
    std::recursive_mutex lock_;      // recursive: a new object may create others
};
