#pragma once
#include "engine/object/Component.h"

/// A row of buttons. It shows only those that lead somewhere (see `ILayerOutItem`), without gaps, and puts a badge on
/// those with news. The frame behind them is hidden when there are none.
class LoginTopButtonLayoutLogic final : public Component {
public:
    static auto fields() { return Fields{field("frame", &LoginTopButtonLayoutLogic::frame_)}; }

    void onBegin() override;
    void RefreshLayout();

private:
    Ref<Object> frame_;
};
