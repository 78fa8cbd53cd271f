#pragma once
#include "engine/object/Routine.h"
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Money that the server has paid or taken, but of which this device has not heard: the answer to a claim was lost, the
/// game was killed before it came, or the device has lost its latest changes. Some servers take over the balances in
/// the next profile. Then a gift would be gone, and a purchase free. So the server is asked for its balances first.
class Unheard : public Singleton<Unheard> {
public:
    void onCreate() override;

    /// A request for something that the server pays, or sells at this price, goes out. This is saved before it does.
    void expect(int price = 0);
    /// Nothing is missing any more. So many coins came that no answer to a claim had told of.
    void settle(int coins = 0);
    Signal<int> found;  ///< these coins

    /// Whether the server may have paid or sold something unheard.
    bool isMissing() const;

    /// Asks for the balances, if something may be missing. Whatever the server says, the profile can follow.
    Routine fetch();
};
