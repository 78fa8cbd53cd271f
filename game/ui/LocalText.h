#pragma once
#include <string>

#include "game/core/Singleton.h"

/// Gives the label beside it, or an input its placeholder, in the player's language: `<LocalText id="quit"/>`.
class LocalText : public Component {
public:
    static auto fields() { return Fields{field("id", &LocalText::setId, Names::text)}; }

    void setId(std::string_view id);

    void onCreate() override;

private:
    void refresh();

    std::string id_;
};
