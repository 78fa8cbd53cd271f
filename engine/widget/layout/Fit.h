#pragma once
#include "engine/object/Component.h"

/// Fits its object, laid out for 1280 × 720, to the screen: as large as fits both ways. Within another one it has
/// nothing to do.
class Fit : public Component {
public:
    void onCreate() override;

private:
    void fit();
};
