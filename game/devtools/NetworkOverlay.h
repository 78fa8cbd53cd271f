#pragma once
#include "engine/object/Component.h"
#include "engine/widget/Label.h"

/// Shows developers the state of the network and the match, on top of everything else.
class NetworkOverlay : public Component {
public:
    void onCreate() override;
    void onFrame() override;

private:
    void onUpdateDelayTime();

    Ref<Label> label_;
    std::string deltaTimeStr_ = "延迟：";
};
