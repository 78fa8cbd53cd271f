#pragma once
#include "engine/object/Component.h"

/// Stands on each button that leads out of something: "close", "no", "home". The back key taps the one that was shown
/// last, as a finger could, so that it always leaves what has come last.
class BackKey final : public Component {
public:
    /// False: there is nothing that one could leave.
    static bool leave();

    void onEnable() override;

private:
    std::uint64_t since_ = 0;  // step of the game
};
