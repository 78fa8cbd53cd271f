#pragma once
#include "engine/object/Component.h"

/// Congratulates a new player in the middle of the first match. Its button ends that match.
class GuideEndControl : public Component {
public:
    static auto actions() { return Actions{action("end", &GuideEndControl::OnClickButton)}; }

    /// The player gained a level at home, which may be the last one of the guided match.
    static void onLevelUp();

    void OnClickButton();
};
