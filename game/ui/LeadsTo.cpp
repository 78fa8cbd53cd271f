#include "game/ui/LeadsTo.h"

#include "engine/widget/controls/Button.h"
#include "game/net/NetConfig.h"
#include "game/ui/UIManager.h"

static const Registered<LeadsTo> registered{"LeadsTo"};

/// A button outside of a row keeps the state that it gets here.
void ILayerOutItem::onCreate() {
    object().get<Button>()->clicked.add(*this, &ILayerOutItem::open);
    object().setActive(IsActive());
}

bool LeadsTo::IsActive() const { return !isOnline_ || NetConfig::shared().hasServer(); }
void LeadsTo::open() { UIManager::CreateUI(panel_); }
