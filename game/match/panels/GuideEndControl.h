#pragma once
#include "engine/object/Component.h"

/// Congratulates a new player in the middle of the first match. Its button ends that match.
class GuideEndControl : public Component {
public:
    static auto actions() { return Actions{action("end", &GuideEndControl::OnClickButton)}; }

    /// The player gained a level in an offline match. In the guided match the tenth level is the last.
    static void onLevelUp();

    void OnClickButton();
};
