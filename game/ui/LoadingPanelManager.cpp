#include "engine/widget/Label.h"

namespace {

/// What one sees while the game loads. Of the request behind it, it shows the step and the error.
class LoadingPanelManager final : public Component {
public:
    static auto fields() {
        return Fields{field("userIdlabel", &LoadingPanelManager::userIdlabel),
                      field("hardId", &LoadingPanelManager::hardId),
                      field("resultLabel", &LoadingPanelManager::resultLabel)};
    }
    void onBegin() override {
        for (const Ref<Label>& label : {userIdlabel, hardId, resultLabel})
            if (label) label->object().hide();
    }

private:
    Ref<Label> userIdlabel, hardId, resultLabel;
};

const Registered<LoadingPanelManager> registered{"LoadingPanelManager"};

}  // namespace
