#pragma once
#include "engine/widget/Sprite.h"
#include "game/hero/PlayerEvent.h"

/// Shows the player how far a shot would fly, up to the next wall, with a ring where a bomb would land. It is on the
/// own hero's child "jiantou", which is shown while the player aims.
class AimLine final : public Component {
public:
    static auto fields() {
        return Fields{field("line", &AimLine::line_), field("tip", &AimLine::tip_), field("ring", &AimLine::ring_)};
    }

    /// The hero has learned a sight: from now on the exact end of the shot is marked.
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
