#pragma once
#include "engine/object/Component.h"

/// Adds a shadow at the base of an obstacle. Its object lies flat, with its y axis pointing north, and its scale is the
/// width and depth of the obstacle's base.
class ObstacleAdder : public Component {
public:
    void onCreate() override;
};

/// The same for obstacles with a wide base.
class ObstacleAdderWidth : public Component {
public:
    void onCreate() override;
};
