#include "game/combat/AIController.h"

#include <algorithm>

#include "engine/object/World.h"
#include "game/combat/AIManager.h"
#include "game/combat/Notice.h"
#include "game/combat/SkillManager.h"
#include "game/core/NativeDataManager.h"
#include "game/core/mode/ArenaRules.h"
#include "game/core/mode/LessonRules.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/LevelManager.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/skills/SkillController.h"

static const Registered<AIController> registered{"AIController"};

static Random& chance() { return Game::current().random(); }

void AIController::onBegin() {
    lastShot_ = game().time();
    // A test player's hero grows by what it eats.
    if (!MatchPlan::now().isOnline && !hero_->IsSelf()) learnAll();
}

void AIController::onDisable() {
    if (hero_->isAlive()) hero_->legs().stand();
}

// Its level and skills

static int levelOfPlayer() {
    const PlayerEvent* own = PlayerEvent::own();
    return own ? own->skills().level : 1;
}

void AIController::setLevel(EAIType type) {
    hero_ = object().get<PlayerEvent>();  // the arena may still be hidden
    aiType = type;
    const int level = levelOfPlayer();
    const auto& rows = AIManager::Instance()->m_AIAttriList;
    const auto next = rows.upper_bound(level);
    if (ArenaRules::now().hasSimpleBots && saved().getABTest() != 2)
        takeLowArena(level);
    else if (next != rows.begin())
        takeRow(std::prev(next)->second);
}

/// Only when it awakes, so that no pet of a sleeping bot disturbs a newcomer's first choice.
void AIController::learnAll() {
    if (ArenaRules::now().firesNonstop) {  // so each shot is aimed less well
        randomAngle_ *= std::sqrt(updateTime_ / hero_->now.updateTime);
        updateTime_ = hero_->now.updateTime;
    }
    if (!ArenaRules::now().hasSimpleBots) skillList_ = SkillManager::Instance()->m_AISkillList;
    learnSkills();

    constexpr int highest = 25;
    if (levelOfPlayer() == highest) {
        hero_->base.hitted *= 0.8f;
        hero_->base.hit *= 1.2f;
        hero_->skills().updateBaseAttributes();
    }
    hero_->setPlayerScale(LevelManager::scaleOf(hero_->skills().level));
}

/// In the first arena bots grow in steps, each after eight levels of the player.
void AIController::takeLowArena(int level) {
    struct Tier {
        int minLevel, maxLevel;
        int minScore, maxScore;  // in tens
    };
    constexpr std::array<Tier, 3> tiers{{{1, 1, 0, 10}, {2, 3, 100, 200}, {5, 6, 150, 250}}};
    const Tier& tier = tiers.at(aiType);
    const int times = level / 8 + 1;
    randomAngle_ = 30;
    hero_->skills().level = times * chance().whole(tier.minLevel, tier.maxLevel + 1);
    hero_->skills().totalCount = 10 * times * chance().whole(tier.minScore, tier.maxScore);
}

void AIController::takeRow(const AIAttributeData& row) {
    constexpr float uneven = 0.2f;
    randomAngle_ = row.randomAngle.at(aiType);
    updateTime_ = row.shootTime.at(aiType);
    findDistance_ = row.findDistance;
    findUpdateTime_ = row.findTime + chance().real(-uneven, uneven);
    hero_->skills().level = chance().whole(row.AIMinLevel.at(aiType), row.AIMaxLevel.at(aiType));

    const PlayerEvent* own = PlayerEvent::own();
    const int experience = own ? own->skills().totalCount : 0;
    const auto part = [experience](float least, float most) {
        return chance().real(least, most) * static_cast<float>(experience);
    };
    const int level = row.playerLevel;
    float score = 0;
    switch (aiType) {
        case Common: score = static_cast<float>(chance().whole(50, 200)) + part(0.1f, 0.5f); break;
        case Middle: score = static_cast<float>(chance().whole(100, 300)) + part(0.4f, 0.8f); break;
        case Heigh: {
            const float ratio = level <= 8 ? 0.8f : level <= 17 ? 0.4f : 1;
            score = static_cast<float>(chance().whole(200, 1000) + chance().whole(25, 100) * level) + part(0.4f, 0.8f) +
                    ratio * part(0.2f, 0.5f);
            break;
        }
    }
    hero_->skills().totalCount = static_cast<int>(score) / 10 * 10;
}

/// As many skills as its level, so that it is as strong as a player of that level.
void AIController::learnSkills() {
    constexpr int strongFrom = 16, highest = 25, champion = 133;
    std::vector<int> strong{Special_ReboundHit, Special_Vampire,          Special_ArrowThrough, Ability_Health,
                            Special_Sniper,     ArenaHeigh_MagicMushroom, Ability_AllUp,        Change_Radial,
                            Melee_Sickle,       Change_Shuriken};
    int left = hero_->skills().level;
    const int strongOnes = left == highest ? 3 : left >= strongFrom ? 2 : 0;
    if (left == highest) {
        learn(champion);
        --left;
    }
    for (int i = 0; i < strongOnes; ++i, --left) {
        const int chosen = chance().any(strong);
        learn(chosen);
        std::erase(strong, chosen);
    }
    for (; left > 0; --left) {
        const int skill = getRandomSkillID();
        if (skill == SkillPool::none) return;
        learn(skill);
    }
}

void AIController::learn(int skill) {
    hero_->skills().switchSkillType(skill, ELearnSkillType::eLevel);
    removeMaskSkill(skill);
}

void AIController::removeMaskSkill(int skill) {
    const auto& masks = SkillManager::Instance()->m_SkillMask;
    if (const auto known = std::ranges::find(skillList_, skill); known != skillList_.end()) skillList_.erase(known);
    if (const auto mask = masks.find(skill); mask != masks.end())
        std::erase_if(skillList_, [&](int one) { return std::ranges::find(mask->second, one) != mask->second.end(); });
}

int AIController::getRandomSkillID() {
    if (ArenaRules::now().hasSimpleBots) return hero_->skills().pool.getRandomV1();
    return skillList_.empty() ? SkillPool::none : chance().any(skillList_);
}

// Its behaviour

void AIController::onFrame() {
    if (!PlayerEvent::own()) return hero_->legs().stand();
    if (hero_->getIsDead()) return;
    const bool sees = findTarget();
    turn();
    if (hero_->IsSelf())
        pullTrigger();
    else if (sees)
        shoot();
    statePatrol();
    if (hero_->IsSelf()) SkillManager::Instance()->choose(0);
}

bool AIController::findTarget() {
    if (game().time() - lastLook_ < findUpdateTime_) return static_cast<bool>(target_);
    lastLook_ = game().time();
    PlayerEvent* const nearest =
        game().world().nearest<PlayerEvent>(transform().worldPosition(), findDistance_,
                                            [this](const PlayerEvent& other) { return notices(*hero_, other); });
    if (target_ != nearest) {
        target_ = nearest;
        noticed_ = game().time();
        aimAnew();
    }
    return static_cast<bool>(target_);
}

/// Turns fast at first and slows down towards its target, so whoever runs past is hard to hit.
void AIController::turn() {
    constexpr float quickness = 7.0f / 90, close = 0.5f;
    if (target_) wanted_ = headingOf(target_->transform().worldPosition() - transform().worldPosition()) + miss_;
    const float now = hero_->attack().heading(), left = std::remainder(wanted_ - now, 360.0f);
    if (std::abs(left) < close) return;
    const float turned = glm::radians(now + left * std::min(std::abs(left) * quickness * Game::stepTime, 1.0f));
    hero_->attack().lean({std::sin(turned), std::cos(turned)});
}

void AIController::shoot() {
    if (game().time() - lastShot_ <= updateTime_) return;
    lastShot_ = game().time();
    constexpr double pause = 1;  // seconds; its arm could not follow if it chose more often
    if (game().time() - aimed_ >= pause) aimAnew();
    // A thrown weapon leaves the hand at the end of the swing, which `playAttack` waits for.
    if (hero_->arrows().inHand().family == eThrown)
        hero_->attack().playAttack();
    else
        hero_->arrows().onNetAttack();
}

/// Its first shots at a new target miss widely, so that nobody falls without a warning. It is clumsier against a player
/// who is still small, or so near that a whole volley would hit. Only in lessons does it turn its back on them.
void AIController::aimAnew() {
    constexpr float surprised = 4, least = 20, most = 45, widest = 60;  // seconds; degrees
    constexpr float near = 1, far = 5;                                  // units
    if (hero_->IsSelf() || !target_) return;                            // a player aims well
    aimed_ = game().time();
    const float lesson = LessonRules::now().clumsiness;
    float clumsiness = 1, nearness = 1;
    if (target_->IsSelf()) {
        const float away = glm::distance(target_->transform().worldPosition(), transform().worldPosition());
        clumsiness = std::max(lesson, 4 - 0.4f * static_cast<float>(levelOfPlayer()));
        nearness = far / std::clamp(away, near, far);
    }
    const float calm = std::min(static_cast<float>(game().time() - noticed_) / (surprised * clumsiness), 1.0f);
    const float usual = chance().real(least, most) * (1 - calm) + chance().real(0, randomAngle_);
    const float aside = std::min(usual * clumsiness * nearness, widest * lesson);
    miss_ = chance().real() < 0.5f ? aside : -aside;
}

/// Uses the stick like a player's thumb: aims while somebody is near, and lets go to shoot.
void AIController::pullTrigger() {
    constexpr float aiming = 0.1f;
    Attack& attack = hero_->attack();
    if (!attack.isHeld()) {
        if (!target_ || !attack.isReady()) return;
        attack.press(attack.lastAim());
        lastShot_ = game().time();
        return;
    }
    const float least = attack.attackType == EAttackType::eXuliActive ? attack.xuliTime + aiming : aiming;
    const bool keepsFiring = attack.autoType != TYPE_END && attack.attackType == EAttackType::eNormal;
    if (!target_ || (!keepsFiring && game().time() - lastShot_ > least)) attack.release();
}

/// Weak bots turn round where the player can no longer see them, so that somebody to fight is never far.
bool AIController::strays() const {
    constexpr float sight = 12;
    const vec3 way = PlayerEvent::own()->transform().worldPosition() - transform().worldPosition();
    return aiType == Common && glm::length(way) > sight && glm::dot(velocity_, vec2(way.x, way.z)) < 0;
}

void AIController::statePatrol() {
    const auto passed = static_cast<float>(game().time() - legBegan_);
    if (passed > legTime_) {
        legBegan_ = game().time();
        const float length = chance().real();
        legTime_ = chance().real(length, 2 * length);
        restTime_ = chance().real(0, 0.3f);
        velocity_ = vec2(chance().real(-1, 1), chance().real(-1, 1)) * chance().real(2, 5);
        if (strays()) velocity_ = -velocity_;
        hero_->legs().stand();
    } else if (passed >= legTime_ - restTime_) {
        hero_->legs().stand();
    } else if (hero_->IsSelf()) {
        hero_->legs().run(velocity_);
    } else {
        hero_->legs().stroll(velocity_);
    }
}
