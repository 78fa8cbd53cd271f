/*
 * Switches between two pages by activating one and deactivating the other.
 */
#include "game/liveops/ViewDoubleActivityPanel.h"

#include "engine/object/Object.h"

static const Registered<ViewDoubleActivityPanel> registered{"ViewDoubleActivityPanel"};

void ViewDoubleActivityPanel::ShowPanelWithPanelType(int panelType) {
    // An unknown type leaves both pages as they are; without this test it would hide both.
    if (panelType != ACTIVITY_EXCHANGE_PANEL && panelType != ACTIVITY_ACHIEVEMENT_PANEL) return;
    fristPanel->setActive(panelType == ACTIVITY_EXCHANGE_PANEL);
    secondPanel->setActive(panelType == ACTIVITY_ACHIEVEMENT_PANEL);
}
