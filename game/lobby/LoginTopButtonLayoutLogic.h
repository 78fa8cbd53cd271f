#pragma once
#include "engine/object/Component.h"

/// A row of the lobby's buttons. It shows those that lead somewhere (see `ILayerOutItem`), without
/// gaps, with a badge where something waits; and what they stand on, its frame, only while there is any.
class LoginTopButtonLayoutLogic final : public Component {
public:
    static auto fields() { return Fields{field("frame", &LoginTopButtonLayoutLogic::frame_)}; }

    void onBegin() override;
    void RefreshLayout();

private:
    Ref<Object> frame_;
};
