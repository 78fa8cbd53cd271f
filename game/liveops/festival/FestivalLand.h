#pragma once
#include "engine/object/Component.h"

/// The country of a festival, behind a panel that fills the screen.
class FestivalLand : public Component {
public:
    void show(int festival);

private:
    TemplateName shown_;
};
