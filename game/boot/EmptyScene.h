#pragma once
#include "engine/object/Component.h"

/// Everything that the boot scene does: it settles the consent for ads, starts the ad service, and loads the scene
/// "Main".
class EmptyScene : public Component {
public:
    static auto fields() { return Fields{field("invitationTime", &EmptyScene::invitationTime)}; }

    float invitationTime = 0;  ///< seconds before "Main" is loaded

    void onBegin() override;

private:
    Routine Wait();
};
