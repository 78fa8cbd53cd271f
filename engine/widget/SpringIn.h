#pragma once
#include "engine/object/Component.h"

/// Lets its object grow into place with a little swing whenever it is shown: dialogs, toasts, prizes.
/// The scale of that object belongs to it.
class SpringIn final : public Component {
public:
    static auto fields() { return Fields{field("duration", &SpringIn::duration_), field("from", &SpringIn::from_)}; }

    void onCreate() override { whole_ = transform().scale(); }
    void onEnable() override;

private:
    float duration_ = 0.2f;
    float from_ = 0.8f;  // of its scale at rest
    vec3 whole_{1};
};
