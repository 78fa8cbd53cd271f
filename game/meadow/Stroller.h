#pragma once
#include "engine/object/Component.h"

/// Walks a hero about for itself: a way, a rest, another way, and now and then an arrow at whoever is near.
class Stroller : public Component {
public:
    void onBegin() override;

private:
    Routine stroll();
};
