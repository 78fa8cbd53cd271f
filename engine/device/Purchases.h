#pragma once
#include <string_view>

/// The phone's own shop. It answers in its own time, by messages of the NativeLayer. A desktop has none.
class Purchases {
public:
    virtual ~Purchases() = default;

    /// False: there is none, and so nothing can be sold.
    virtual bool isThere() { return false; }
    /// `productIds` is a JSON list of all that the game sells.
    virtual void start(std::string_view /*appId*/, std::string_view /*userId*/, std::string_view /*platform*/,
                       std::string_view /*productIds*/) {}
    virtual void askPrices() {}
    virtual void buy(std::string_view /*userId*/, std::string_view /*platform*/, std::string_view /*productId*/) {}
};
