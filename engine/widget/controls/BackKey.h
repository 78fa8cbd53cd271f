#pragma once
#include "engine/object/Component.h"

/// Marks a button that leaves something: "close", "no", "home". The back key presses the marked button that appeared
/// last, if nothing covers it, so it always leaves what was opened last.
///
/// Where the back key should ask first, it runs another action instead: `<BackKey action="close"/>` on "stop looking".
class BackKey final : public Component {
public:
    static auto fields() { return Fields{field("action", &BackKey::action_)}; }

    /// Returns false when there is nothing to leave.
    static bool leave();

    void onEnable() override;

private:
    ActionName action_;
    std::uint64_t since_ = 0;  // the step in which it appeared
};
