#pragma once
#include "game/hero/PlayerEvent.h"

/// Nails all around its hero, which prick whoever comes close.
class BodyNails final : public Component {
public:
    void onCreate() override;
    /// Places them anew, since its hero grew or its nails became sharper.
    void UpdateBodyNail(float scale);

private:
    std::vector<Ref<Object>> nails_;
};
