#pragma once
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

/// The maker's own code on the phone's side, for features that only this game needs: cards for the maker's other games,
/// ads from the maker's own networks, reports. The game calls its methods by name, and receives messages in the same
/// way. On a desktop nothing answers.
class NativeLayer {
public:
    using Value = std::variant<std::monostate, bool, int, float, std::string>;
    using Listener = std::function<void(std::string_view message, std::string_view text)>;

    virtual ~NativeLayer() = default;

    /// The answer is empty when the method fails or doesn't exist.
    virtual Value call(std::string_view /*method*/, std::span<const Value> /*arguments*/) { return {}; }
    /// The listener receives the phone's messages from now on, on the game's thread.
    virtual void listen(Listener) {}
};
