#pragma once
#include "game/ui/UIManager.h"

/// Reports trouble with the network. Its button closes the panel in front.
class NetBadTips : public Component {
public:
    static auto actions() { return Actions{action("_onConformBtnClicked", &NetBadTips::_onConformBtnClicked)}; }

    void _onConformBtnClicked() { UIManager::PopUI(); }
};
