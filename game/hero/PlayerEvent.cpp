#include "game/hero/PlayerEvent.h"

#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/EatController.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/Legs.h"
#include "game/hero/Look.h"
#include "game/hero/Poses.h"
#include "game/hero/SkillController.h"

static const Registered<PlayerEvent> registered{"PlayerEvent"};

void PlayerEvent::onCreate() {
    legs_ = object().get<Legs>();
    attack_ = object().get<Attack>();
    arrows_ = object().get<ArrowEvent>();
    skills_ = object().get<SkillController>();
    health_ = object().get<HPController>();
    look_ = object().get<Look>();
    poses_ = object().get<Poses>();
    fall_ = object().get<Fall>();
    mouth_ = object().getInChildren<EatController>();
}

Legs& PlayerEvent::legs() const { return *legs_; }
Attack& PlayerEvent::attack() const { return *attack_; }
ArrowEvent& PlayerEvent::arrows() const { return *arrows_; }
SkillController& PlayerEvent::skills() const { return *skills_; }
HPController& PlayerEvent::health() const { return *health_; }
Look& PlayerEvent::look() const { return *look_; }
Poses& PlayerEvent::poses() const { return *poses_; }
Fall& PlayerEvent::fall() const { return *fall_; }
EatController& PlayerEvent::mouth() const { return *mouth_; }

bool PlayerEvent::getIsDead() const { return fall_ && fall_->isDead(); }
