#pragma once
#include "engine/object/Component.h"
#include "game/ui/UIType.h"

/// A button of the lobby that leads somewhere. While there is nothing behind it, its row hides it and closes the gap.
class ILayerOutItem : public Component {
public:
    virtual bool IsActive() const = 0;              ///< false: the row hides it
    virtual bool hasNews() const { return false; }  ///< true: its "badge" is shown
    virtual void open() = 0;                        ///< called when it is pressed

    void onCreate() override;
};

/// A button that opens a panel: `<LeadsTo panel="UI_SettingPanel"/>`. With `online="yes"` it is offered only where a
/// server is configured, since there would be nothing behind it.
///
/// A feature that needs more than that defines a class of its own, which its button carries instead:
///
///     /// Offers the first purchase until it has been made.
///     class FirstChargeEntry final : public LeadsTo {
///         bool IsActive() const override { return !profile().HasFirstCharge(); }
///         void open() override { Promotions::Instance()->openFirstCharge(); }
///     };
///     const Registered<FirstChargeEntry> registered{"FirstChargeEntry"};
class LeadsTo : public ILayerOutItem {
public:
    static auto fields() { return Fields{field("panel", &LeadsTo::panel_), field("online", &LeadsTo::isOnline_)}; }

    bool IsActive() const override;
    void open() override;

private:
    UIType panel_ = UI_Null;
    bool isOnline_ = false;
};
