/*
 * Copies templates into the world, by path or by type. `templateOf` first turns a type into a
 * path, from the scene's settings or the skill table, and `GetObjectByName` then finds, copies,
 * times and attaches. One lock covers both copying and `clear`, so no other thread can exchange
 * the templates through `clear` during a copy.
 */
#include "game/arena/ObjectPool.h"

#include "engine/object/World.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/data/skills/SkillTables.h"

template class Singleton<ObjectPool>;

Object* ObjectPool::GetObjectByName(TemplateName name, Object* parent) {
    const std::scoped_lock hold(lock_);
    const Clock& clock = game().clock();
    const double start = clock.real();
    const Template* found = game().part<Templates>().find(name);
    const double loaded = clock.real();
    Object* made = found ? &found->copy(game().world()) : nullptr;
    if (show_log) {
        // A time of 0.0015 seconds is logged as 1500.
        const auto microseconds = [](double seconds) { return std::to_string(std::lround(seconds * 1e6)); };
        Debugger::Log("*&&&*  getobjectbyname name " + std::string(name) +
                      " load file getObjByName Use time  = " + microseconds(loaded - start) +
                      " createGameObject use time = " + microseconds(clock.real() - loaded));
    }
    if (!made) {
        game().log().error("生成物体时 原物体为空");
        game().log().error("生成 " + std::string(name) + " prefab 时未能成功生成 prefab不存在");
    }
    if (made && parent) made->setParent(parent);
    return made;
}

void ObjectPool::clear() {
    const std::scoped_lock hold(lock_);
    before_.push_back(std::exchange(game().part<Templates>(), {}));
}

Object* ObjectPool::GetObjectByType(ESkillType type) {
    const TemplateName path = templateOf(type);
    // Types without a template end here quietly, before `GetObjectByName` can report a missing
    // one.
    return path.empty() ? nullptr : GetObjectByName(path);
}

TemplateName ObjectPool::templateOf(ESkillType type) {
    const GameValues& scene = *GameValues::Instance();
    switch (type) {
        case HP: return scene.HPObj;
        case Exp: return scene.ExpObj;
        case HP2: return scene.HP2Obj;
        case Exp2: return scene.Exp2Obj;
        case SkillObj: return scene.SkillObj;
        case ChestObj: return scene.ChestObj;
        case Change_Radial: {
            // The number of the type is also the skill's id in the table.
            const SkillData* skill = SkillTables::shared().find(type);
            return skill ? "{skill.path}"_templates(skill->path) : TemplateName();
        }
        default: return {};
    }
}
