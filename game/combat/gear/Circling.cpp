/*
 * Turns a holder on the hero and fills it with shields or blades according to the skills learned.
 * The things keep their places in the holder, and turning the holder carries them round. Shields
 * also adjust how they look after each turn.
 */
#include "game/combat/gear/Circling.h"

#include "game/arena/ObjectPool.h"
#include "game/hero/Referee.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "game/net/NetUtil.h"

void Circling::onFixedStep() {
    // Either the angle adds up from the speed, or it is read from the room's clock, where only the
    // sign of the speed still counts.
    if (Referee::now().bringsGear())
        angle_ += speed_ * Game::stepTime;
    else
        angle_ = std::copysign(angleByClock(), speed_);
    holder_->transform().setAngles({90, angle_, 0});
}

float Circling::angleByClock() {
    constexpr std::int64_t turn = 3600, perDegree = 10;  // milliseconds
    // The remainder is taken in whole numbers, before a large time could lose precision as a
    // float. A room time of 5000 leaves 1400, which gives 140 degrees.
    return static_cast<float>(NetUtil::GetRoomTime() % turn / perDegree);
}

void Circling::put(TemplateName path, vec2 place) {
    Object* made = ObjectPool::Instance()->GetObjectByName(path, holder_);
    if (made) made->transform().setPosition({place, 0});
}

/// One sees them outside the body of a grown hero, who covered them. They stop shots as close to it as ever.
void Shields::onFixedStep() {
    Circling::onFixedStep();
    const float size = object().get<Look>()->body().transform().scale().x;
    for (const Object* shield : holder_->children()) {
        Transform& look = shield->at("look").transform();
        // At size 1.5, a shield at distance 1 has its look moved 0.5 farther out, while the shield
        // itself stays.
        look.setPosition(shield->transform().position() * (size - 1));
        look.setScale(size);
    }
}

void Shields::getShield() {
    const SkillController& skills = *object().get<SkillController>();
    const int learned = skills.knows(Get_Shield) + skills.knows(Get_Shield1);
    // One call adds one shield at most; the second goes opposite the first.
    if (count() < learned) put("player/weapon/dun"_template, {0, count() == 0 ? 1 : -1});
}

void Blades::getShuriken() {
    constexpr float radius = 2, apart = glm::radians(72.0f);
    const SkillController& skills = *object().get<SkillController>();
    const int learned = skills.knows(Get_Bodyguard) + skills.knows(Get_Bodyguard1) + 3 * skills.knows(Get_Bodyguard33);
    // Counting starts at the blades already there, so a repeated call adds only missing ones. All
    // three skills give 1 + 1 + 3 = 5, and five steps of 72 degrees close the circle.
    for (int i = count(); i < learned; ++i) {
        const float angle = apart * static_cast<float>(i);
        put("player/weapon/biao"_template, vec2(std::cos(angle), std::sin(angle)) * radius);
    }
}
