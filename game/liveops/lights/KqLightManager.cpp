/*
 * Drives all bulbs with a single timer. While runEffect is set, each frame adds to curTimer, and
 * effectType decides what happens once the pause is over. The calls for a draw change effectType
 * and start routines, which alter the pause or bring back the resting blink while the frames go
 * on. Despite its name, effect2_speed is a pause in seconds, so a smaller value means faster
 * lights; types 2, 3 and 4 share it.
 */
#include "game/liveops/lights/KqLightManager.h"

static const Registered<KqLightManager> registered{"KqLightManager"};

Fields KqLightManager::fields() {
    using Me = KqLightManager;
    return Fields{field("YelloGO", &Me::YelloGO),
                  field("rewardList", &Me::rewardList),
                  field("runEffect", &Me::runEffect),
                  field("effectType", &Me::effectType),
                  field("effect4_move", &Me::effect4_move),
                  field("effect4_change_show_type", &Me::effect4_change_show_type),
                  field("itemWidth", &Me::itemWidth),
                  field("effect1_max_time", &Me::effect1_max_time),
                  field("effect2_speed", &Me::effect2_speed),
                  field("effect2_change_speed", &Me::effect2_change_speed)};
}

KqLightManager::Colours& KqLightManager::colours() { return Game::current().part<Colours>(); }
KqLightManager* KqLightManager::instance() { return Game::current().part<Ref<KqLightManager>>().get(); }

// Collected once and kept as plain pointers: a line added later gets no calls, and the lines have
// to live as long as the manager is in use.
void KqLightManager::onCreate() { allLine = object().allInChildren<KqLightLine>(); }
// KqLightLine::make finds the bulb template and the spacing through this reference, and creates
// nothing while it is null.
void KqLightManager::onEnable() { game().part<Ref<KqLightManager>>() = this; }

// All bulbs

void KqLightManager::each(void (KqLightItem::*what)()) const {
    for (const KqLightLine* line : allLine) line->each(what);
}

void KqLightManager::refreshAllLight() const {
    for (const KqLightLine* line : allLine) line->refreshAllLight();
}

void KqLightManager::hideAllRewardList() const {
    if (!rewardList) return;
    for (Object* one : rewardList->children()) one->hide();
}

void KqLightManager::setLightType(bool isDouble) {
    colours().Cur_Light_Type2 = isDouble ? SP_BLUE : SP_PURPLE;
    // The bulbs keep their old picture until they are refreshed.
    refreshAllLight();
}

// A draw

void KqLightManager::runEffectAddSpeed() {
    hideAllRewardList();
    effectType = 3;
    runEffect3Sub();
}

void KqLightManager::runEffectReset() {
    // Type 3 only switches colours, so bulbs that a pattern has hidden would stay dark without
    // this.
    each(&KqLightItem::showAll);
    effectType = 3;
    runEffect3Add();
}

void KqLightManager::runEffectOfFlash() {
    constexpr float flash = 0.3f;
    effect4_change_show_type = 1;
    effectType = 4;
    effect2_speed = flash;
    curTimer = 0;  // or the flashes, and so their end, would come early
    run(settle());
    showRewardList();
}

Routine KqLightManager::settle() {
    constexpr float flashes = 3 - Game::stepTime;  // a step later, they would go out once more for a single picture
    co_await seconds(flashes);
    // The last flash may have left the bulbs dark, and type 1 does not light them again.
    each(&KqLightItem::showAll);
    effectType = 1;
}

Routine KqLightManager::reveal() {
    constexpr float pause = 0.5f;
    if (!rewardList) co_return;
    // Holds references of its own, because an object may be destroyed during one of the pauses;
    // the check in the loop skips it.
    const std::vector<Ref<Object>> all(rewardList->children().begin(), rewardList->children().end());
    for (const Ref<Object>& one : all) {
        co_await seconds(pause);
        if (one) one->show();
    }
}

// With the default change of 0.1, the pause goes from 0.5 through 0.4, 0.3 and 0.2 to 0.1, and is
// then halved to 0.05. A fifth subtraction would end at the limit, MAX_SPEED.
Routine KqLightManager::speedUp() {
    constexpr float slow = 0.5f, pause = 0.1f;
    effect2_speed = slow;
    for (int i = 0; i < 4; ++i) {
        co_await seconds(pause);
        changePause(effect2_speed - effect2_change_speed);
    }
    co_await seconds(pause);
    changePause(effect2_speed / 2);
}

// After a full speedUp with the default change, the pause grows from 0.05 to 0.55 in five steps.
// changePause would stop it at MIN_SPEED, which is 1.
Routine KqLightManager::slowDown() {
    constexpr float pause = 0.5f;
    for (int i = 0; i < 5; ++i) {
        co_await seconds(pause);
        changePause(effect2_speed + effect2_change_speed);
    }
}

// Each frame

void KqLightManager::onFrame() {
    // Only the blinking depends on runEffect. The requests to show or hide the rewards are carried
    // out even while the lights stand still.
    if (runEffect) {
        curTimer += Game::stepTime;
        runEffectLogic();
    }
    if (std::exchange(showReward, false)) showRewardList();
    if (std::exchange(hideReward, false)) hideAllRewardList();
}

// A true answer also starts the next pause, so callers check the effect type first; otherwise the
// pause of one type would use up the timer of another.
bool KqLightManager::isDue(float pause) {
    if (curTimer < pause) return false;
    curTimer = 0;
    return true;
}

void KqLightManager::runEffectLogic() {
    if (effectType == 1 && isDue(effect1_max_time)) each(&KqLightItem::change);
    if (effectType == 2) runEffectLogic2();
    if (effectType == 3) runEffectLogic3();
    if (effectType == 4 && isDue(effect2_speed)) runEffectLogic4();
}

void KqLightManager::runEffectLogic2() {
    constexpr float half = 0.5f, more = 1.5f;
    // The requests build on each other in this order: with a pause of 0.5, effect2_addSpeed and
    // effect2_addHalfSpeed together give 0.6 and then 0.9.
    if (std::exchange(effect2_addSpeed, false)) changePause(effect2_speed + effect2_change_speed);
    if (std::exchange(effect2_addHalfSpeed, false)) changePause(effect2_speed * more);
    if (std::exchange(effect2_subSpeed, false)) changePause(effect2_speed - effect2_change_speed);
    if (std::exchange(effect2_subHalfSpeed, false)) changePause(effect2_speed * half);
    // A pause of 0 stops the blinking. It can only be set from outside, as changePause does not go
    // below MAX_SPEED.
    if (effect2_speed != 0 && isDue(effect2_speed)) each(&KqLightItem::change);
}

void KqLightManager::runEffectLogic3() {
    // Requests in effect3_add and effect3_sub stay set during a stop and are carried out after it.
    // Routines that have already started still change the pause.
    if (effect3_stop) return;
    if (std::exchange(effect3_add, false)) runEffect3Add();
    if (std::exchange(effect3_sub, false)) runEffect3Sub();
    if (isDue(effect2_speed)) each(&KqLightItem::change);
}

/// Switches between the two pictures of the current pattern.
void KqLightManager::runEffectLogic4() {
    // `shown` is the mark left in effect4_cur_show_type. The two turns of a pattern need different
    // marks, or the pattern would stay on one picture.
    struct Turn {
        void (KqLightItem::*what)();
        int shown;
    };
    constexpr Turn all{&KqLightItem::showAll, LightType_ALL_HIDE}, none{&KqLightItem::hideAll, LightType_ALL_SHOW},
        yellow{&KqLightItem::showYellow, LightType_YELLOW}, second{&KqLightItem::showPurple, LightType_PURPLE},
        dark{&KqLightItem::hideAll, LightType_ALL_HIDE};
    constexpr std::array<std::pair<Turn, Turn>, 4> patterns{
        {{all, none}, {yellow, second}, {yellow, dark}, {second, dark}}};

    if (effect4_move) each(&KqLightItem::change);
    // Any other number leaves the bulbs as they are, apart from the switch of colours above.
    if (effect4_change_show_type < 1 || effect4_change_show_type > 4) return;
    const auto& [first, other] = patterns.at(static_cast<std::size_t>(effect4_change_show_type - 1));
    // The mark starts at 0, which is LightType_YELLOW, so in a new manager patterns 2 and 3 begin
    // with their second picture.
    const Turn& next = effect4_cur_show_type == first.shown ? other : first;
    each(next.what);
    effect4_cur_show_type = next.shown;
    // Takes back the switch from the start of the method, so the colours move on only with a
    // picture that has lit bulbs.
    if (next.what == &KqLightItem::hideAll && effect4_move) each(&KqLightItem::change);
}
