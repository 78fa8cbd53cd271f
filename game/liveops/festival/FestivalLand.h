#pragma once
#include "engine/object/Component.h"

/// The landscape of a festival, behind a panel that fills the screen.
class FestivalLand : public Component {
public:
    static auto fields() { return Fields{field("isCovered", &FestivalLand::isCovered_)}; }

    void show(int festival);

private:
    TemplateName shown_;
    bool isCovered_ = false;  ///< a stall hides the hills, so nothing is placed on them
};
