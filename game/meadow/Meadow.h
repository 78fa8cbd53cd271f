#pragma once
#include "engine/object/Component.h"

/// A place to run about in until a match begins: gems grow on it, and some heroes stroll between them.
class Meadow : public Component {
public:
    static auto fields() {
        return Fields{field("side", &Meadow::side_), field("gems", &Meadow::gems_), field("strollers", &Meadow::strollers_)};
    }

    void onBegin() override;
    /// Somewhere on it, not within a wall.
    vec3 freePlace() const;

private:
    float side_ = 30;
    int gems_ = 60;
    std::vector<std::string> strollers_;  // their pictures
};
