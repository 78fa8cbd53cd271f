#pragma once
#include "engine/object/Component.h"

/// Ends its object after a time, fading it out at the last if asked.
class AutoDestroy : public Component {
public:
    static auto fields() {
        return Fields{field("time", &AutoDestroy::destroyTime), field("fadeOut", &AutoDestroy::fadeOut)};
    }

    bool fadeOut = false;
    float destroyTime = 1;  ///< seconds

    void onBegin() override;
    void onFinish() { object().destroy(); }
};
