#include "game/core/Utils.h"

#include "engine/base/Files.h"
#include "engine/base/Letters.h"
#include "engine/base/Parse.h"
#include "engine/widget/Label.h"
#include "game/combat/EnemyMove.h"
#include "game/combat/SkillManager.h"
#include "game/core/Debugger.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/ModeManager.h"
#include "game/core/TimeHelper.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/GameLogic.h"
#include "game/net/QualifyingConfig.h"
#include "game/net/TempNetData.h"
#include "game/platform/DeviceHelper.h"

namespace {

struct Shot {
    ESkillType type;
    const char* path;
};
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

constexpr std::array titles{"First Blood!",  "Double kill!!", "Killing Spree!!!",        "Dominating!!!", "Mega-Kill!!!",
                            "Unstoppable!!!", "Wicked Sick!!!", "M-m-m-m…Monster Kill!!!", "God like!!!",   "Holy Shit!!!"};

constexpr const char* logName = "log.txt";

}  // namespace

float Utils::getAngle(float x, float y) {
    constexpr float degrees = 57.29578f;
    const float angle = std::atan2(y, x) * degrees;
    return angle > 90 && angle < 180 ? angle - 90 : angle + 270;
}

bool Utils::getRandom(ESkillType type) {
    const SkillData* skill = SkillManager::Instance()->find(type);
    return skill && Game::current().random().chance(skill->rate);
}

std::string Utils::getArrowPath(ESkillType type) {
    const auto shot = std::ranges::find(shots, type, &Shot::type);
    return shot == std::end(shots) ? "prefab/arrow/arrow" : shot->path;
}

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
        case Change_Javelin: return Dec_Throw;
        case Melee_Fire:
        case Melee_LightSaber:
        case Melee_Sickle:
        case Change_Crescent:
        case Melee_GoldenCudgel: return Dec_Melee;
        case Change_Radial:
        case ChangeTop_gift:
        case Change_Trap: return Dec_Trap;
        default: return TYPE_END;
    }
}

bool Utils::isTopArrow(ESkillType type) { return type == ChangeTop_gift; }

std::string Utils::getTitle(int index) {
    if (index <= 0) return "";
    return titles[std::min<std::size_t>(index, titles.size()) - 1];
}

std::string Utils::GetHeroIconName(int skinID) { return "char_" + std::to_string(skinID); }
std::string Utils::GetHeroIconName(std::string_view skinID) {
    return GetHeroIconName(std::atoi(std::string(skinID).c_str()));
}

std::string Utils::getBabyId(int id, std::int64_t entityId) {
    return std::to_string(id) + " " + std::to_string(entityId);
}
int Utils::getBabyId2(std::string_view key) { return std::atoi(std::string(key).c_str()); }

// The server numbers the heroes of the second team right after those of the first.
bool Utils::isBlue(std::int64_t entityId) {
    const std::int64_t own = TempNetData::Instance()->entityId;
    if (entityId == own) return true;
    const ModeManager* mode = GameLogic::shared().ModeManager();
    const bool ranked = mode && mode->getModeType() == eQualifying;
    const std::int64_t team = ranked ? QualifyingConfig::shared().TeamNumber : GameConfigs::shared().TeamNumber;
    const auto isSecond = [team](std::int64_t id) { return id > team && id <= 2 * team; };
    return isSecond(entityId) == isSecond(own);
}

bool Utils::isRed(std::int64_t entityId) { return !isBlue(entityId); }
bool Utils::isMyTeam(std::int64_t myEntityId, std::int64_t other) { return isBlue(myEntityId) == isBlue(other); }

static bool isOwn(const Object& hero) {
    const PlayerEvent* event = hero.get<PlayerEvent>();
    return event && event->IsSelf();
}

static std::optional<std::int64_t> entityOf(const Object& hero) {
    if (isOwn(hero)) return TempNetData::Instance()->entityId;
    const EnemyMove* remote = hero.get<EnemyMove>();
    return remote ? std::optional(remote->entityId) : std::nullopt;
}

bool Utils::isMyTeam(const Object* me, const Object* other) {
    if (!me || !other) return true;
    const ModeManager* mode = GameLogic::shared().ModeManager();
    const bool teams = mode && (mode->getModeType() == e5V5Limited || mode->getModeType() == eQualifying);
    if (!teams || !GameValues::Instance()->OnNet || (isOwn(*me) && isOwn(*other))) return false;
    const auto mine = entityOf(*me), theirs = entityOf(*other);
    return mine && theirs && isMyTeam(*mine, *theirs);
}

void Utils::resetLabelText(Label* label) {
    if (!label || label->text().empty()) return;
    const std::string_view text = label->text(), part = label->fitting(text);
    if (part.size() == text.size() || part.empty()) return;
    label->setText(std::string(part.substr(0, letterBefore(part, part.size()))) + "...");
}

void Utils::saveLog(std::string_view strLog) {
    constexpr std::uintmax_t longest = 5'242'880;
    Files& files = Game::current().part<Files>();
    std::string line = TimeHelper::getCurTimeString() + " : " + DeviceHelper::getUniqueIdentifier() + " " +
                       DeviceHelper::getDeviceId() + " ";
    line.append(strLog).append("\n");
    if (files.length(logName) > longest)
        files.replace(logName, line);
    else
        files.append(logName, line);
}

std::string Utils::getLogFilePath() { return (Game::current().part<Files>().folder() / logName).string(); }

void Utils::readLog() {
    std::string text = Game::current().part<Files>().read(logName).value_or("");
    if (text.ends_with('\n')) text.pop_back();
    for (std::string_view line : split(text, '\n')) Debugger::Log("log is " + std::string(line));
}
