#pragma once
#include "engine/object/Component.h"

/// Two pages of an activity, one of which is shown: what can be exchanged, and what was achieved.
class ViewDoubleActivityPanel : public Component {
public:
    static constexpr int ACTIVITY_EXCHANGE_PANEL = 1, ACTIVITY_ACHIEVEMENT_PANEL = 2;
    static auto fields() {
        return Fields{field("fristPanel", &ViewDoubleActivityPanel::fristPanel),
                      field("secondPanel", &ViewDoubleActivityPanel::secondPanel)};
    }

    Ref<Object> fristPanel, secondPanel;

    void ShowPanelWithPanelType(int panelType);
};
