#pragma once
#include "engine/object/Component.h"
#include "game/ui/UIType.h"

struct HeroPrize;

/// Leads from a panel of heroes to the places where heroes and their pieces are won. It is a component of that panel,
/// whose buttons call its actions.
class HeroRoads : public Component {
public:
    static auto fields() {
        return Fields{field("festivals", &HeroRoads::festivals_), field("machine", &HeroRoads::machine_)};
    }
    static auto actions() {
        return Actions{action("pieces", &HeroRoads::OnDoubleDenierClick),
                       action("eggs", &HeroRoads::OpenEggActivityPanelLogic)};
    }

    /// Leads to the place where this hero or its pieces can be won now, or says when it comes back.
    void lead(int hero);
    /// Opens the activities that give pieces, with up-to-date scores. The panel closes.
    void OnDoubleDenierClick() { run(openActivities()); }
    void OpenEggActivityPanelLogic();
    /// Says which festival brings a hero back.
    static std::string whenBack(const HeroPrize& prize);

    void onCreate() override;

private:
    Routine openActivities();
    void refresh();
    void goTo(UIType panel);

    Ref<Object> festivals_, machine_;  // buttons that are shown only while these are open
};
