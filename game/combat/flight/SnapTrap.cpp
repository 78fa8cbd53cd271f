/*
 * Lays traps for a hero and limits how many wait at once. A new trap moves a little ahead and
 * hands itself to the Traps of its owner, which springs one if there are now too many; a hit
 * springs a trap too. A sprung trap plays its clip in a coroutine, lies there briefly and
 * vanishes.
 */
#include "game/combat/flight/SnapTrap.h"

#include "engine/motion/Clips.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/Fall.h"

static const Registered<SnapTrap> registered{"SnapTrap"};

void SnapTrap::onCreate() {
    constexpr float way = 0.033f;  // seconds of its flight
    Flight::onCreate();
    goAhead(way * shot().speed);
    if (shot().owner) shot().owner->gear<Traps>().add(*this);
}

void SnapTrap::spring() {
    if (!isOpen()) return;
    sound("snap"_sound);
    rest();
    setTouchable(false);
    run(shut());
}

Routine SnapTrap::shut() {
    constexpr float lying = 0.2f;
    if (Clips* clips = object().getInChildren<Clips>()) {
        clips->play("attack"_clip);
        co_await clipEnd(*clips);
    }
    co_await seconds(lying);
    vanish();
}

void Traps::onCreate() { object().get<PlayerEvent>()->fall().fell.add(*this, &Traps::clear); }

void Traps::add(SnapTrap& trap) {
    traps_.emplace_back(trap);
    // Traps that have shut since the last call go first, so only open ones count towards the
    // limit.
    std::erase_if(traps_, [](const Ref<SnapTrap>& one) { return !one || !one->isOpen(); });
    const SkillData* skill = SkillTables::shared().find(Change_Trap);
    // Without the skill, or with a value below 1, one trap may still wait.
    const auto most = static_cast<std::size_t>(skill ? std::max(skill->value1, 1.0f) : 1);
    if (traps_.size() <= most) return;
    // The oldest shuts. But if all were laid at once, the last one does, as the first lies where its hero aims.
    const auto extra = traps_.front()->hasBegun() ? traps_.begin() : std::prev(traps_.end());
    (*extra)->spring();
    // spring() does not touch this list, so the trap is taken out here. With a limit of 2, the
    // third trap makes one shut.
    traps_.erase(extra);
}

void Traps::clear() {
    for (const Ref<SnapTrap>& trap : traps_)
        if (trap) trap->object().destroy();
    traps_.clear();
}
