#pragma once
#include "game/hero/PlayerEvent.h"

/// Nails all around its hero, which prick heroes who come close.
class BodyNails final : public Component {
public:
    void onCreate() override;
    /// Makes the nails again, because the hero grew or they became sharper.
    void UpdateBodyNail();

private:
    std::vector<Ref<Object>> nails_;
};
