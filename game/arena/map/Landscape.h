#pragma once
#include "engine/object/Component.h"

/// The country of the arena that was played, behind a panel that fills the screen. Its light shines from behind whoever
/// stands there: `<Landscape light="-356"/>` says how far from the middle that is. `bare="yes"` leaves out what grows
/// there, where something else stands.
class Landscape final : public Component {
public:
    static auto fields() { return Fields{field("light", &Landscape::light_), field("bare", &Landscape::isBare_)}; }

    void onCreate() override;
    void setLight(float fromMiddle);

private:
    Ref<Object> ground_;
    float light_ = 0;
    bool isBare_ = false;
};
