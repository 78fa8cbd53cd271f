/*
 * Lets a hero shine, and the shining object is itself the state: the hero is invincible while
 * `shine_` points to it. `createWudi` ends it by a timer, `updateWudi` by comparing times at each
 * call.
 */
#include "game/hero/Invincibility.h"

#include "game/core/GameConfigs.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/Poses.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/TipsManager.h"

void Invincibility::createWudi(bool isRevived, float seconds) {
    removeWudi();
    // An earlier call's timer would otherwise end the new protection too soon: called again 2
    // seconds into 3, it would last only 1.
    cancel(&Invincibility::removeWudi);
    shine(isRevived);
    after(seconds, &Invincibility::removeWudi);
}

void Invincibility::shine(bool isRevived) {
    Look& look = *object().get<Look>();
    if (isRevived) {
        look.wear("Effect/fuhuo"_template);
        const int above = GameConfigs::shared().height * 36 / 100;  // clear of its name and its bar
        TipsManager::Instance()->showTipOnce(text("tips_revive_success"_tid), {0, above, 0});
    }
    shine_ = look.wear("Effect/wudi"_template);
}

void Invincibility::removeWudi() {
    if (shine_) shine_->destroy();
}

void Invincibility::updateWudi(std::int64_t eTime) {
    object().get<Poses>()->checkMonsterStartAnimation(eTime);
    constexpr std::int64_t ofHeroes = 5000, ofMonsters = 3000;  // milliseconds
    const PlayerEvent& hero = *object().get<PlayerEvent>();
    // Entered at 10000 and now 13000: a hero has 2000 left, a monster 0, which ends it.
    const std::int64_t left = eTime + (hero.isMonster ? ofMonsters : ofHeroes) - Whereabouts::now().serverTime;
    if (!OneMatch::now().herosList || left <= 0) return removeWudi();
    if (!shine_) shine(hero.isRevived());
}
