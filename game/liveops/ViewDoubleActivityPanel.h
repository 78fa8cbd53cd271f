#pragma once
#include "engine/object/Component.h"

/// A panel with two pages, one of which is shown: the exchanges of an activity, and its achievements. Kept for others:
/// no template of the game uses it.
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
