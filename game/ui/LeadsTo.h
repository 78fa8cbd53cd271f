#pragma once
#include "game/ui/UIType.h"

/// A button of the lobby that leads somewhere, as long as there is something behind it: its row closes up meanwhile.
class ILayerOutItem : public Component {
public:
    virtual bool IsActive() const = 0;              ///< there is something behind it now
    virtual bool hasNews() const { return false; }  ///< its "badge" says that something waits there
    virtual void open() = 0;                        ///< it was pressed

    void onCreate() override;
};

/// One that opens a panel: `<LeadsTo panel="UI_EmailPanel"/>`.
///
/// A feature that has more to say brings a class of its own, and its button carries that instead:
///
///     /// The first purchase is offered until it was made.
///     class FirstChargeEntry final : public LeadsTo {
///         bool IsActive() const override { return !profile().HasFirstCharge(); }
///         void open() override { Promotions::Instance()->openFirstCharge(); }
///     };
///     const Registered<FirstChargeEntry> registered{"FirstChargeEntry"};
class LeadsTo : public ILayerOutItem {
public:
    static auto fields() { return Fields{field("panel", &LeadsTo::panel_)}; }

    bool IsActive() const override { return true; }
    void open() override;

private:
    UIType panel_ = UI_Null;
};
