#pragma once
#include "engine/object/Component.h"

/// The ranking board of a match. An offline match has it counted anew in each frame.
class RankManager : public Component {
public:
    void onUpdate() {}
};
