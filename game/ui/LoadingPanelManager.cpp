#include "engine/widget/Label.h"

namespace {

/// Shown while the game loads. Its labels for the user and the result of the first request stay hidden.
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
