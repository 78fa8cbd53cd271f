#pragma once
#include "engine/widget/Widget.h"

/// Keeps the widgets directly below its object side by side, each as wide as it really is, with the middle of the row
/// at the object: a coin and its number, an icon and a word in any language. Hidden ones take no room, and a row wider
/// than its room shrinks: `<sideBySide gap="10" room="300"/>`. One of the widgets can be the ground, which lies behind
/// the others and is wider than them by the margin: `<sideBySide ground="plate" margin="20"/>`.
class SideBySide final : public Component {
public:
    static auto fields() {
        return Fields{field("gap", &SideBySide::gap_), field("room", &SideBySide::room_),
                      field("ground", &SideBySide::ground_), field("margin", &SideBySide::margin_)};
    }

    void onEnable() override { layOut(); }
    void onFrame() override { layOut(); }
    /// For a row that is filled just before it is seen for the first time.
    void layOut();

private:
    const Widget* shown(const Object& child) const;

    float gap_ = 8, room_ = 0;  // 0: as wide as it gets
    Ref<Widget> ground_;
    float margin_ = 20;
};
