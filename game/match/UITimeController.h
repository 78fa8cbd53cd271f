#pragma once
#include "game/core/EventDispatcher.h"

/// The clock of a match, with the countdown to a fallen hero's return.
class UITimeController : public Component {
public:
    void onCreate() override {
        EventDispatcher::shared().AddEventListener(eEventRefreshLanguage, *this, &UITimeController::updateUILanguage);
    }
    void updateUILanguage() {}
};
