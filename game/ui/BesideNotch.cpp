#include "engine/widget/Panels.h"
#include "engine/widget/layout/Anchor.h"
#include "game/platform/AndroidNativeUtils.h"

namespace {

/// Moves a widget away from the screen's edge when a camera cuts into it: `<besideNotch by="-40 0"/>`, in pixels of the
/// layout.
class BesideNotch final : public Component {
public:
    static auto fields() { return Fields{field("by", &BesideNotch::by_)}; }

    void onBegin() override {
        if (!AndroidNativeUtils::Instance()->isHeteromorphism()) return;
        const float unit = object().parent() ? object().parent()->transform().worldScale().x : 1;
        const vec2 way = by_ * (game().part<Panels>().zoom() / unit);
        if (Anchor* anchor = object().get<Anchor>()) return anchor->shift(way);  // it would undo any other move
        transform().setPosition(transform().position() + vec3(way, 0));
    }

private:
    vec2 by_{0};
};
const Registered<BesideNotch> registered{"besideNotch"};

}  // namespace
