#pragma once
#include "engine/object/Signal.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/tables/ExChangeShipDicDataManager.h"
#include "game/data/ClaimReplies.h"
#include "game/ui/shop/PriceTag.h"

/// Something in a festival's shop. What it costs and brings stands in the table; the server says how often the player
/// has swapped it, and whether that goes on.
class ExchangeItem : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("buy", &ExchangeItem::buy)}; }

    /// `entry` belongs to the festival, whose shop that is, and lasts longer than this. It is in the table.
    void InitNew(int festival, AllActivityExchangeItem& entry);

    /// It was swapped, and the player has what it brings.
    Signal<const DoubleActivityExchangePropData&> swapped;

    void onBegin() override;

private:
    void buy() { run(exchange()); }
    Routine exchange();
    void refresh();
    bool isOwned() const;

    int festival_ = 0;
    AllActivityExchangeItem* aaeItem = nullptr;
    ExChangeShipDicItem dicItem;
    Ref<Label> desc_, limit_;
    Ref<Sprite> picture_;
    Ref<Object> piece_, light_, unable_;
    Ref<PriceTag> price_;
};
