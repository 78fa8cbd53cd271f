#pragma once
#include <string_view>

/// The phone's own shop. It answers in its own time, by messages of the NativeLayer. A desktop has none, and so nothing
/// is ever for sale.
class Purchases {
public:
    virtual ~Purchases() = default;

    /// `productIds` is a JSON list of all that the game sells.
    virtual void start(std::string_view /*appId*/, std::string_view /*userId*/, std::string_view /*platform*/,
                       std::string_view /*productIds*/) {}
    virtual void askPrices() {}
    virtual void buy(std::string_view /*userId*/, std::string_view /*platform*/, std::string_view /*productId*/) {}
};
