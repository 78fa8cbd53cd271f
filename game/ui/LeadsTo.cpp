#include "game/ui/LeadsTo.h"

#include "engine/widget/controls/Button.h"
#include "game/ui/UIManager.h"

static const Registered<LeadsTo> registered{"LeadsTo"};

/// A button outside of a row keeps the state that it gets here.
void ILayerOutItem::onCreate() {
    object().get<Button>()->clicked.add(*this, &ILayerOutItem::open);
    object().setActive(IsActive());
}

void LeadsTo::open() { UIManager::CreateUI(panel_); }
