#pragma once
#include "engine/object/Component.h"

/// The ways from a panel of heroes to where heroes and their pieces are won. It stands on the panel, whose buttons name
/// what they lead to.
class HeroRoads : public Component {
public:
    static auto fields() {
        return Fields{field("festivals", &HeroRoads::festivals_), field("machine", &HeroRoads::machine_)};
    }
    static auto actions() {
        return Actions{action("pieces", &HeroRoads::OnDoubleDenierClick),
                       action("eggs", &HeroRoads::OpenEggActivityPanelLogic)};
    }

    /// The activities that give pieces, with fresh scores. The panel makes way for them.
    void OnDoubleDenierClick() { run(openActivities()); }
    void OpenEggActivityPanelLogic();

    void onCreate() override;

private:
    Routine openActivities();

    Ref<Object> festivals_, machine_;  // buttons that are only there while these are open
};
