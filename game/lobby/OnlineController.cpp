#include "engine/widget/controls/Toggle.h"
#include "game/core/NativeDataManager.h"

namespace {

/// A toggle for playing online, which is remembered for next time. Kept for others: no template of the game uses it.
class OnlineController final : public Component {
public:
    void onBegin() override {
        Toggle& toggle = *object().get<Toggle>();
        toggle.setOn(saved().getOnline());
        toggle.changed.add(*this, &OnlineController::onClick);
    }

private:
    void onClick(bool isOn) { saved().setOnline(isOn); }
};
const Registered<OnlineController> registered{"OnlineController"};

}  // namespace
