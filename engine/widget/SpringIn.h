#pragma once
#include "engine/object/Component.h"

/// Makes its object fade in and grow into place with a little swing whenever it is shown: dialogs, toasts, prizes.
/// Until its delay is over the object is invisible, so that a row of cards can appear one after the other. It controls
/// the object's scale and alpha, which end as they are in the template.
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
    float from_ = 0.8f;  // as a part of its scale at rest
    vec3 whole_{1};
    float alpha_ = 1;
};
