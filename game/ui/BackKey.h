#pragma once
#include "engine/object/Component.h"

/// Stands on each button that leads out of something: "close", "no", "home". The back key taps the topmost of them, as a
/// finger could, so that it always leaves what is in front.
class BackKey final : public Component {
public:
    /// False: there is nothing in front that one could leave.
    static bool leave();
};
