#pragma once
#include "engine/object/Component.h"

/// All that the boot scene does: settles the consent for ads, starts them, and goes on to the scene "Main".
class EmptyScene : public Component {
public:
    static auto fields() { return Fields{field("invitationTime", &EmptyScene::invitationTime)}; }

    float invitationTime = 0;  ///< seconds before "Main" is loaded

    void onBegin() override;

private:
    Routine Wait();
};
