#pragma once
#include <string_view>

/// The phone's own shop. Its answers arrive later, as messages of the NativeLayer. A desktop has none.
class Purchases {
public:
    virtual ~Purchases() = default;

    /// False when there is no shop, so that nothing can be sold.
    virtual bool isThere() { return false; }
    /// `productIds` is a JSON list of everything that the game sells.
    virtual void start(std::string_view /*appId*/, std::string_view /*userId*/, std::string_view /*platform*/,
                       std::string_view /*productIds*/) {}
    virtual void askPrices() {}
    virtual void buy(std::string_view /*userId*/, std::string_view /*platform*/, std::string_view /*productId*/) {}
};
