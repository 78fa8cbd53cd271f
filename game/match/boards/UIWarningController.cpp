#include "game/core/EventDispatcher.h"

namespace {

/// A banner that stays as long as the danger that it warns of.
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
