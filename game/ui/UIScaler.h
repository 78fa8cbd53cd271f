#pragma once
#include "engine/object/Component.h"

/// Fits a part of the interface, laid out for 1280 × 720, to the screen: as large as fits both ways.
class UIScaler : public Component {
public:
    void onCreate() override;

private:
    void fit();
};
