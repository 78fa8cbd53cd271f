#pragma once
#include "engine/object/Component.h"

/// Lays a shadow at the foot of an obstacle. Its object lies flat, with its y axis to the north, and its scale says how
/// wide and deep the obstacle stands there.
class ObstacleAdder : public Component {
public:
    void onCreate() override;
};

/// The same for obstacles that stand on a broad foot.
class ObstacleAdderWidth : public Component {
public:
    void onCreate() override;
};
