#pragma once
#include "engine/object/Component.h"

/// Keeps its object at an edge, a corner or the centre of the screen, whatever the screen's size:
/// `<anchor to="top right" offset="-60 -50"/>`. Nothing is scaled, but a widget on the object can be made to fill the
/// screen.
class Anchor final : public Component {
public:
    static auto fields() {
        return Fields{field("to", &Anchor::to_), field("offset", &Anchor::offset_), field("part", &Anchor::part_),
                      field("fills", &Anchor::fills_)};
    }

    /// Which point of the screen: -1 is left or bottom, 0 the middle, 1 right or top.
    struct Side {
        vec2 way{0};
    };

    /// The distance from there, in the units of its parent.
    void setOffset(vec2 offset);
    void shift(vec2 by) { setOffset(offset_ + by); }
    /// Moves the object to its place. Happens by itself whenever the screen changes.
    void place();

    void onEnable() override;
    void onBegin() override { place(); }  // by now, the panel was fitted to the screen
    void onDisable() override;

private:
    Side to_;
    vec2 offset_{0}, part_{0};
    bool fills_ = false;
};

bool parse(std::string_view text, Anchor::Side& out);
