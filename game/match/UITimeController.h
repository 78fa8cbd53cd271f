#pragma once
#include "engine/object/Component.h"

/// The clock of a match, with the countdown to a fallen hero's return.
class UITimeController : public Component {
public:
    void updateUILanguage() {}
};
