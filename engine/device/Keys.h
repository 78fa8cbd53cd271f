#pragma once
#include <set>
#include <string>

/// The keys that the game reacts to; typed text arrives separately.
enum class Key { w, a, s, d, up, left, down, right, escape, enter, backspace, remove, home, end };

/// What stands on that key: for `Key::w`, Z on a French keyboard. Empty where letters are not Latin.
std::string letterOn(Key key);

/// Which keys are held, and which went down since the last step. Set by the device, or by a test.
class Keys {
public:
    Keys();

    void press(Key key);
    void release(Key key) { held_.erase(key); }

    bool isHeld(Key key) const { return held_.contains(key); }
    /// True for one step. On a phone the back button is Escape.
    bool wentDown(Key key) const { return down_.contains(key); }

private:
    std::set<Key> held_, down_, next_;
};
