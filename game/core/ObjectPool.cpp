/*
 * Creates objects from templates by name, or by a skill type that is first turned into a name from
 * `GameValues` or a skill's path. Each call asks for a new copy, and none is kept here for reuse.
 */
#include "game/core/ObjectPool.h"

#include "engine/object/Template.h"
#include "game/combat/SkillManager.h"
#include "game/match/GameValues.h"

Object* ObjectPool::GetObjectByName(std::string_view name) {
    // Held during the copying, so that calls from several threads take turns.
    std::scoped_lock hold(lock_);
    Object* made = game().part<Templates>().copy(name);
    if (made) return made;
    game().log().error("生成物体时 原物体为空");
    game().log().error("生成 " + std::string(name) + " prefab 时未能成功生成 prefab不存在");
    return nullptr;
}

Object* ObjectPool::GetObjectByType(ESkillType type) {
    const GameValues& scene = *GameValues::Instance();
    switch (type) {
        case HP: return GetObjectByName(scene.HPObj);
        case Exp: return GetObjectByName(scene.ExpObj);
        case HP2: return GetObjectByName(scene.HP2Obj);
        case Exp2: return GetObjectByName(scene.Exp2Obj);
        case SkillObj: return GetObjectByName(scene.SkillObj);
        case ChestObj: return GetObjectByName(scene.ChestObj);
        case Change_Radial: {
            const SkillData* skill = SkillManager::Instance()->find(type);
            return skill ? GetObjectByName(skill->path) : nullptr;
        }
        // Other types give null without a log entry, unlike an unknown name.
        default: return nullptr;
    }
}
