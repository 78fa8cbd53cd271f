#include "game/core/EventDispatcher.h"

namespace {

/// A banner that stays until the warning is over.
class UIWarningController final : public Component {
public:
    void onBegin() override {
        EventDispatcher::shared().AddEventListener(eEventUIWarningEnd, *this, &UIWarningController::onCallBack);
    }

private:
    void onCallBack() { object().destroy(); }
};

const Registered<UIWarningController> registered{"UIWarningController"};

}  // namespace
