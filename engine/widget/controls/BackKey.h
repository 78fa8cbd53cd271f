#pragma once
#include "engine/object/Component.h"

/// Marks a button that leaves something: "close", "no", "home". The back key presses the marked button that appeared
/// last, if nothing covers it, so it always leaves what was opened last.
class BackKey final : public Component {
public:
    /// Returns false when there is nothing to leave.
    static bool leave();

    void onEnable() override;

private:
    std::uint64_t since_ = 0;  // the step in which it appeared
};
