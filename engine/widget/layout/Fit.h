#pragma once
#include "engine/object/Component.h"

/// Scales its object, laid out for 1280 × 720, to be as large as the screen allows. Within another Fit it does nothing.
class Fit : public Component {
public:
    void onCreate() override;

private:
    void fit();
};
