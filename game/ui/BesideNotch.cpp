#include "engine/space/Transform.h"
#include "game/platform/AndroidNativeUtils.h"

namespace {

/// Moves what stands at the edge, where a camera cuts into the screen: `<besideNotch by="-40 0"/>`.
class BesideNotch final : public Component {
public:
    static auto fields() { return Fields{field("by", &BesideNotch::by_)}; }

    void onBegin() override {
        if (AndroidNativeUtils::Instance()->isHeteromorphism())
            transform().setPosition(transform().position() + vec3(by_, 0));
    }

private:
    vec2 by_{0};
};
const Registered<BesideNotch> registered{"besideNotch"};

}  // namespace
