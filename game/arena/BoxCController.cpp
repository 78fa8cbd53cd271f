#include "engine/space/Collider.h"

namespace {

/// Lets its object be touched only for a short time after it appears.
class BoxCController final : public Component {
public:
    static auto fields() { return Fields{field("BoxDisableTime", &BoxCController::BoxDisableTime)}; }
    float BoxDisableTime = 0.5f;

    void onBegin() override { after(BoxDisableTime, &BoxCController::disable); }

private:
    void disable() {
        if (BoxCollider* box = object().get<BoxCollider>()) box->setEnabled(false);
        if (SphereCollider* sphere = object().get<SphereCollider>()) sphere->setEnabled(false);
    }
};

const Registered<BoxCController> registered{"BoxCController"};

}  // namespace
