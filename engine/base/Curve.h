#pragma once
#include <vector>

/// A value that changes over time, given by keys and smooth between them.
/// Written as "0:1 0.5:1.4 1:0" (time:value) in templates.
class Curve {
public:
    struct Key {
        float time, value;
        float in = 0, out = 0;  ///< the slope before and after this key, in values a second
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);

    /// The value at a time. Before the first key and after the last one it stays constant.
    float at(float time) const;
    bool empty() const { return keys_.empty(); }
    const std::vector<Key>& keys() const { return keys_; }

private:
    std::vector<Key> keys_;
};
