#pragma once
#include "engine/object/Component.h"

/// Destroys its object after `destroyTime`, fading it out at the end if asked to.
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
