#pragma once
#include "engine/object/Signal.h"
#include "game/activities/tables/ExChangeShipDicDataManager.h"
#include "game/data/ClaimReplies.h"
#include "game/ui/shop/PriceTag.h"

/// An item in a festival's shop. The table has its price and contents. The server says how often the player has bought
/// it, and whether it is still available.
class ExchangeItem : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("buy", &ExchangeItem::buy)}; }

    /// The table must have a row for the exchange.
    void InitNew(int festival, int exchange);

    /// The player has bought the item, and already owns it.
    Signal<const DoubleActivityExchangePropData&> swapped;

    void onBegin() override;

private:
    void buy() { run(exchange()); }
    Routine exchange();
    void refresh();
    bool isOwned() const;

    int festival_ = 0;
    ExChangeShipDicItem dicItem;
    Ref<Label> desc_, limit_;
    Ref<Sprite> picture_;
    Ref<Object> piece_, light_, unable_;
    Ref<PriceTag> price_;
};
