#pragma once
#include <map>
#include <string>
#include <string_view>
#include <variant>

/// Reports what players do to the makers of the game. A desktop reports nothing.
class Analytics {
public:
    using Parameters = std::map<std::string, std::variant<int, std::string>>;
    /// Money paid for something in the game.
    struct Charge {
        std::string orderId, iapId;
        double currencyAmount = 0;
        std::string currencyType;
        double virtualCurrencyAmount = 0;
        std::string paymentType;
    };

    virtual ~Analytics() = default;

    virtual void start(std::string_view /*appId*/, std::string_view /*channel*/) {}
    virtual void event(std::string_view /*name*/, const Parameters&) {}
    virtual void requestCharge(const Charge&) {}
    virtual void confirmCharge(std::string_view /*orderId*/) {}
};
