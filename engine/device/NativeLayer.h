#pragma once
#include <span>
#include <string>
#include <string_view>
#include <variant>

/// The maker's own code on the phone's side, for what no other game has: cards for the maker's other games, ads of its
/// own networks, reports. The game calls it by the names of its methods. On a desktop nobody answers.
class NativeLayer {
public:
    using Value = std::variant<std::monostate, bool, int, float, std::string>;

    virtual ~NativeLayer() = default;

    virtual Value call(std::string_view /*method*/, std::span<const Value> /*arguments*/) { return {}; }
};
