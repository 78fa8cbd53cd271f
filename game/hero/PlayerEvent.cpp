/*
 * Ties a hero's components together and gives it its start in a match. `onCreate` looks the
 * components up once, `check` sets the fighting numbers and registers the player's own hero for
 * `own`, and `onBegin` shows the bar and sees to the health and skills of the skin. The remaining
 * methods mostly pass a request on to the component that does the work.
 */
#include "game/hero/PlayerEvent.h"

#include "engine/base/Parse.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/EatController.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/Invincibility.h"
#include "game/hero/Referee.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/GrassSight.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/Poses.h"
#include "game/hero/skills/SkillController.h"

static const Registered<PlayerEvent> registered{"PlayerEvent"};

namespace {
// The reference becomes null with the hero, so ask `own` anew each time and check the result.
struct Own {  // in each game
    Ref<PlayerEvent> hero;
};
}  // namespace

PlayerEvent* PlayerEvent::own() { return Game::current().part<Own>().hero.get(); }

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

void PlayerEvent::check(bool isRevived) {
    m_bReliveFlag = isInitSkinData_ = isRevived;  // its old skills, with those of its skin, are taught again
    now = base;
    if (!IsSelf()) return;
    game().part<Own>().hero = *this;
    if (ModeRules::now().hidesInGrass) gear<GrassSight>();
    // At home nobody can hurt a new hero for a moment; online this depends on the server's clock.
    constexpr float peace = 3;
    if (Referee::now().bringsGear() && !profile().getIsFirstGame()) gear<Invincibility>().createWudi(isRevived, peace);
}

void PlayerEvent::onBegin() {
    if (!look_) return;
    Debugger::Log("PlayerEvent.start" + object().name());
    HpSliderManager::shared().ShowHpSlider(*this);
    if (playerType != eEnemy) initSkinData();
}

const SkinItemConfig* PlayerEvent::getCurSkinItemConfig() const {
    return isMonster ? nullptr : ConditionManager::Instance()->getSkinItemConfig(skinId);
}

void PlayerEvent::initSkinData() {
    const SkinItemConfig* skin = getCurSkinItemConfig();
    // The flag is set before any skill is taught, so a call that comes back here in the meantime
    // returns at once. It is also set for monsters, which have no skin.
    if (std::exchange(isInitSkinData_, true) || !skin) return;
    health().takeSkinMaximum();
    // The maximum is taken in every match, the skills only where no server brings them.
    if (!Referee::now().bringsGear()) return;
    for (const std::string_view text : split(skin->skillIds, ';')) {
        int skill = 0;
        // An unreadable number ends the whole list: of "4;x;7" only 4 is taught.
        if (!parse(text, skill)) return;
        if (!skills().knows(skill)) skills().switchSkillType(skill, ELearnSkillType::eMonster);
    }
}

bool PlayerEvent::getIsDead() const { return fall_ && fall_->isDead(); }

bool PlayerEvent::getIsWudi() const {
    // `gear` would add the component to a hero that is merely asked.
    const Invincibility* peace = object().get<Invincibility>();
    return peace && peace->getIsWudi();
}

void PlayerEvent::playFellGround() { fall_->playFellGround(); }
void PlayerEvent::setPlayerScale(float scale) { look_->setPlayerScale(scale); }

void PlayerEvent::setName(std::string_view name) {
    object().setName(name);
    // `onBegin` asks for the bar, so a name given earlier may find none.
    if (HpSlider* bar = HpSliderManager::shared().find(object())) bar->setName(name);
}

void PlayerEvent::setHP(float hp) {
    health_->setMaxHP(hp);
    health_->setHP(hp);
}
