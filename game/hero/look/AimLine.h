#pragma once
#include "engine/widget/Sprite.h"
#include "game/hero/PlayerEvent.h"

/// Shows the player where a shot would go: as far as it reaches, but not into a wall, and with a ring where a bomb
/// would land. On the own hero's child "jiantou", which is shown while one aims.
class AimLine final : public Component {
public:
    static auto fields() {
        return Fields{field("line", &AimLine::line_), field("tip", &AimLine::tip_), field("ring", &AimLine::ring_)};
    }

    /// With a sight one sees exactly where shots end.
    void changeSightGlass();

    void onBegin() override;
    void onFrame() override { point(); }
    void onEnable() override;

private:
    void point();
    float reach(vec3 from, vec3 way) const;

    Ref<Sprite> line_, tip_, ring_;
    Ref<PlayerEvent> hero_;
};
