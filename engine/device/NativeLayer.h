#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

/// The maker's own code on the phone's side, for what no other game has: cards for the maker's other games, ads of its
/// own networks, reports. The game calls it by the names of its methods, and hears from it in the same way. On a
/// desktop nobody answers.
class NativeLayer {
public:
    using Value = std::variant<std::monostate, bool, int, float, std::string>;
    using Listener = std::function<void(std::string_view message, std::string_view text)>;

    virtual ~NativeLayer() = default;

    /// A method that fails there, or that it does not have, gives no answer.
    virtual Value call(std::string_view /*method*/, std::span<const Value> /*arguments*/) { return {}; }
    /// Hears from now on, on the game's thread, what the phone has to tell.
    virtual void listen(Listener) {}
};
