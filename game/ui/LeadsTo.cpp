#include "game/ui/LeadsTo.h"

#include "engine/widget/controls/Button.h"
#include "game/ui/UIManager.h"

static const Registered<LeadsTo> registered{"LeadsTo"};

/// One that stands in no row stays as it is.
void ILayerOutItem::onCreate() {
    object().get<Button>()->clicked.add(*this, &ILayerOutItem::open);
    object().setActive(IsActive());
}

void LeadsTo::open() { UIManager::CreateUI(panel_); }
