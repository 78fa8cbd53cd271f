#pragma once
#include "engine/object/Component.h"
#include "game/core/mode/MatchPlan.h"

/// The landscape of an arena, as the background of a full-screen panel: over the lobby that of the chosen arena, after
/// a match that of the last one. Its light shines from behind the figures in front: `<Landscape light="-356"/>` is
/// their distance from the middle. `bare="yes"` leaves out what grows and flies there, to make room for something else.
class Landscape final : public Component {
public:
    static auto fields() { return Fields{field("light", &Landscape::light_), field("bare", &Landscape::isBare_)}; }

    void onCreate() override;
    void show(EArenaType arena);
    void setLight(float fromMiddle);

private:
    Ref<Object> ground_;
    float light_ = 0;
    bool isBare_ = false;
};
