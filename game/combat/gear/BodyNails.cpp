/*
 * Surrounds a hero with eight lasting nails that hang on its body. Their size and distance are
 * worked out once, when they are made, so each resize destroys the whole ring and builds a new
 * one.
 */
#include "game/combat/gear/BodyNails.h"

#include "game/hero/Shot.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"

void BodyNails::onCreate() {
    object().get<Look>()->resized.add(*this, [this](float) { UpdateBodyNail(); });
    UpdateBodyNail();
}

void BodyNails::UpdateBodyNail() {
    constexpr int count = 8;
    constexpr float radius = 0.6f, low = -0.3f, size = 1.25f;
    for (const Ref<Object>& nail : nails_)
        if (nail) nail->destroy();
    nails_.clear();

    PlayerEvent& hero = *object().get<PlayerEvent>();
    const float scale = hero.look().playerCurrentScale();  // mushrooms do not move them
    const SkillData* skill = hero.skills().learned(Get_Nail);
    for (int i = 0; i < count; ++i) {
        Shot* nail = Shot::make(hero, Weapon::of(Change_Radial), "prefab/arrow/arrow_dingzi"_template);
        // Nails made before a failure stay in the list, so the next call removes them.
        if (!nail) return;
        const float angle = glm::radians(360.0f / count * static_cast<float>(i));
        nail->object().setParent(&object().at("baby"));
        nail->transform().setScale(size * scale);
        nail->isLasting = true;
        nail->hit = skill ? skill->value1 : 0;
        // The nails are 45 degrees apart: nail 2 is at 90 degrees, where sine is 1 and cosine 0,
        // so it lies 0.6 times the scale along x. The height does not scale.
        nail->lie(transform().worldPosition() +
                  vec3(std::sin(angle) * radius * scale, low, std::cos(angle) * radius * scale));
        nails_.emplace_back(nail->object());
    }
}
