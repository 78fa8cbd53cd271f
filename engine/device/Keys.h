#pragma once
#include <set>

/// The keys that mean something to the game; what is typed as text comes another way.
enum class Key { w, a, s, d, up, left, down, right, escape, enter, backspace, remove, home, end };

/// Which keys are held, and which went down since the last step. The device tells it, or a test does.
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
