#pragma once
#include "engine/object/Component.h"

/// Lets its object fade in and grow into place with a little swing whenever it is shown: dialogs, toasts, prizes.
/// With a delay nobody sees it until then, so that a row of cards can come one after the other.
/// The scale and the alpha of that object belong to it, and end as the template has them.
class SpringIn final : public Component {
public:
    static auto fields() {
        return Fields{field("delay", &SpringIn::delay_), field("duration", &SpringIn::duration_),
                      field("from", &SpringIn::from_)};
    }

    void onCreate() override;
    void onEnable() override;

private:
    float delay_ = 0, duration_ = 0.2f;
    float from_ = 0.8f;  // of its scale at rest
    vec3 whole_{1};
    float alpha_ = 1;
};
