#pragma once
#include "engine/object/Component.h"
#include "engine/widget/Label.h"

/// Shows developers, over everything, how the network and the match are doing.
class NetworkOverlay : public Component {
public:
    void onCreate() override;
    void onFrame() override;

private:
    void onUpdateDelayTime();

    Ref<Label> label_;
    std::string deltaTimeStr_ = "延迟：";
};
