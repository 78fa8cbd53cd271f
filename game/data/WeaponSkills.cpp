/*
 * Answers questions about skills that change the weapon: whether one triggers, which arrow it
 * shoots and which group it belongs to. The methods keep no state and do not call each other. The
 * arrow comes from a table here and the chance from the table of skills, while the groups are
 * fixed in a switch.
 */
#include "game/data/WeaponSkills.h"

#include "game/data/SkillTables.h"

namespace {

struct Shot {
    ESkillType type;
    const char* path;
};
// Searched from the top, so the first entry for a type wins. A type without an entry shoots the
// plain arrow.
constexpr Shot shots[]{
    {Change_LaserCannon, "prefab/arrow/arrow_jiguang"},
    {Change_BigArrow, "prefab/arrow/arrow_big"},
    {Change_Track, "prefab/arrow/arrow_genzong"},
    {Change_Radial, "prefab/arrow/arrow_dici"},
    {Special_Sniper, "prefab/arrow/arrow_juji"},
    {Change_Boomerang, "prefab/arrow/arrow_huixuan"},
    {Change_FireBall, "prefab/arrowImage/arrow_fireball"},
    {Change_Sickle, "prefab/arrowImage/arrow_sickle"},
    {Change_Shuriken, "prefab/arrowImage/arrow_shuriken"},
    {Change_Wave, "prefab/arrowImage/arrow_wave"},
    {Change_Dumbbell, "prefab/arrowImage/arrow_dumbbell"},
    {Change_BombCircle, "prefab/arrow/arrow_bombcircle"},
    {Change_BombCross, "prefab/arrow/arrow_bombcircle"},
    {ChangeTop_gift, "player/weapon/baoxiang"},
    {Change_Cross, "prefab/arrowImage/arrow_cross"},
    {Change_BigLascon, "prefab/arrow/arrow_siwangjiguang"},
    {Change_Electric, "prefab/arrow/arrow_liuhuanghuo"},
    {Change_Javelin, "prefab/arrow/arrow_biaoqiang"},
    {Change_Trap, "prefab/arrow/arrow_shoujia"},
    {Change_Crescent, "prefab/arrow/arrow_taidao"},
    {Change_BlowArrow, "prefab/arrow/arrow_blowarrow"},
    {Change_ElectricBall, "prefab/arrow/arrow_dianciqiu"},
    {Melee_GoldenCudgel, "prefab/arrow/arrow_jingubang"},
    {Change_SnowBall, "prefab/arrow/arrow_snowball"},
    {Change_FireCracker, "prefab/arrow/arrow_firecracker"},
    {Change_MonsterFireBall, "prefab/arrowImage/arrow_fireball_monster"},
};

}  // namespace

// A skill that the table lacks never triggers. For others each call draws anew, so a caller that
// needs the result twice must keep it.
bool Utils::getRandom(ESkillType type) {
    const SkillData* skill = SkillTables::shared().find(type);
    return skill && Game::current().random().chance(skill->rate);
}

std::string Utils::getArrowPath(ESkillType type) {
    const auto shot = std::ranges::find(shots, type, &Shot::type);
    return shot == std::end(shots) ? "prefab/arrow/arrow" : shot->path;
}

// TYPE_END has two meanings here. As the argument it gives Dec_Throw, the same group as the
// throwing weapons; as the result it says that the skill belongs to no group. So Change_Wave gives
// TYPE_END, and passing that result in again would give Dec_Throw.
ESkillType Utils::getSkillDecType(ESkillType type) {
    switch (type) {
        case TYPE_END:
        case Change_LaserCannon:
        case Change_Track:
        case Change_Boomerang:
        case Change_FireBall:
        case Change_Sickle:
        case Change_Shuriken:
        case Change_Dumbbell:
        case Change_BombCircle:
        case Change_BombCross:
        case Change_Cross:
        case Change_Javelin:
            return Dec_Throw;
        case Melee_Fire:
        case Melee_LightSaber:
        case Melee_Sickle:
        case Change_Crescent:
        case Melee_GoldenCudgel:
            return Dec_Melee;
        case Change_Radial:
        case ChangeTop_gift:
        case Change_Trap:
            return Dec_Trap;
        default:
            return TYPE_END;
    }
}

bool Utils::isTopArrow(ESkillType type) { return type == ChangeTop_gift; }
