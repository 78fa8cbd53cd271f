#pragma once
#include <mutex>
#include <string_view>

#include "engine/object/Template.h"
#include "game/core/Singleton.h"
#include "game/data/skills/ESkillType.h"

/// Makes match objects from their templates: heroes, shots, effects, food, pets. A template is read once, a missing one
/// is remembered as missing. Whoever asks owns what it gets and destroys it.
class ObjectPool : public Singleton<ObjectPool> {
public:
    bool show_log = false;  ///< tells developers how long each object takes

    /// An active copy of the template at that path, or none.
    Object* GetObjectByName(TemplateName name);
    /// A pickup, made from the template that the scene gives for it, or the object of the spikes skill; none for
    /// others.
    Object* GetObjectByType(ESkillType type);

    /// The template that `GetObjectByType` copies, or none.
    static TemplateName templateOf(ESkillType type);

    bool ReleaseObject(Object& object) {
        object.destroy();
        return true;
    }
    /// From now on templates are read anew: a designer sees what was changed. What was made stays as it is.
    void clear();

private:
    std::vector<Templates> before_;  // on which what was made still leans
    std::recursive_mutex lock_;      // what is made may ask for more while it is made
};
