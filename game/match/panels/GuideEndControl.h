#pragma once
#include "engine/object/Component.h"

/// Tells a new player, in the middle of the first match, that it went well; that match ends with its button.
class GuideEndControl : public Component {
public:
    static auto actions() { return Actions{action("end", &GuideEndControl::OnClickButton)}; }

    /// A level was gained at home. In the guided match the tenth is the last.
    static void onLevelUp();

    void OnClickButton();
};
