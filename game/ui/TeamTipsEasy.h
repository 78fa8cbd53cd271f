#pragma once
#include "engine/object/Component.h"

/// A message that the team modes show for a moment, each by its number.
class TeamTipsEasy : public Component {
public:
    void setTips(int code);
    void destroyme() { object().destroy(); }
};
