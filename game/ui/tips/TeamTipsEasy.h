#pragma once
#include "game/ui/text/LocalText.h"

/// A message that the team modes show for a moment, each by its number.
class TeamTipsEasy : public Component {
public:
    static auto fields() { return Fields{child("text", &TeamTipsEasy::text_)}; }

    void setTips(int code);
    void destroyme() { object().destroy(); }

private:
    Ref<LocalText> text_;
};
