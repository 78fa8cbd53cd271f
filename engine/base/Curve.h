#pragma once
#include <vector>

/// A value that changes over a time, given by keys and smooth between them.
/// Written as "0:1 0.5:1.4 1:0" (time:value) in templates.
class Curve {
public:
    struct Key {
        float time, value;
        float in = 0, out = 0;  ///< how steeply it comes to this key and leaves it, in values a second
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);

    /// The value at a time; before the first and after the last key, that key's.
    float at(float time) const;
    bool empty() const { return keys_.empty(); }
    const std::vector<Key>& keys() const { return keys_; }

private:
    std::vector<Key> keys_;
};
