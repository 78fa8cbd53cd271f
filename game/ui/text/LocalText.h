#pragma once
#include "game/core/Singleton.h"

/// Fills the label beside it, or an input's placeholder, in the player's language: `<LocalText id="quit"/>`.
class LocalText : public Component {
public:
    static auto fields() { return Fields{field("id", &LocalText::setId)}; }

    void setId(TextId id);

    void onCreate() override;

private:
    void refresh();

    TextId id_;
};
