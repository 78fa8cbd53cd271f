#pragma once
#include <optional>

#include "engine/draw/Drawable.h"
#include "engine/draw/Going.h"

class Button;
class Renderer;
class TouchArea;
struct View;

/// A layer of the interface, which holds the widgets below it. What comes later in the tree lies above; a higher depth
/// or layer lifts something above its neighbours whatever their place. A panel can lie within another one.
/// It keeps what it drew until something below it changes, and may cut off what leaves its clip.
class Panel final : public Component, public Surface {
public:
    static auto fields() { return Fields{field("depth", &Panel::setDepth), field("clip", &Panel::setClip)}; }

    int depth() const { return depth_; }
    void setDepth(int depth);

    /// Shows only what lies in this region: x and y of its centre in the panel's own space, width and height.
    void setClip(vec4 region);
    vec4 clip() const { return clip_.value_or(vec4(0)); }
    bool clips() const { return clip_.has_value(); }
    /// Moves the region; a scroll view moves its panel one way and this the other.
    vec2 clipOffset() const { return clipOffset_; }
    void setClipOffset(vec2 offset);
    /// The region with its offset, in the panel's own space.
    Rect clipArea() const;

    /// Everything below that is shown, from back to front.
    struct Item {
        Transform* place;
        std::uint32_t changes;
        int layer;
        Button* button;  ///< sinks and turns grey with it
        Drawable* drawn = nullptr;
        TouchArea* touched = nullptr;
        Panel* inside = nullptr;
        Going going{};
    };
    std::span<const Item> items();
    /// The part of the screen in which it shows anything, within that of the panel around it; none: all of it.
    std::optional<Rect> window(const std::optional<Rect>& around) const;

    /// Fills its batch anew if anything changed. `zoom` sharpens the letters for a screen larger than the layout; a
    /// panel that lies in a button is marked as that one is.
    void refresh(float zoom, const std::optional<Rect>& around = {}, const Button* button = nullptr);
    void draw(Renderer& to, const View& view) const;
    const Batch& batch() const { return batch_; }
    /// Whether there is nothing to be seen of it, nor of the panels within it.
    bool isEmpty() const;
    /// It shows something from its first picture on, even before it has begun.
    void appear() { hasAppeared_ = true; }
    /// All that it shows since it was last refreshed, with the panels within it: so many quads of a batch at a time.
    /// A new one shows nothing until all of that is made and has its place.
    void visit(const std::function<void(const Batch& batch, int first, int count)>& take) const;

    void join(Drawable&) override { rearrange(); }
    void leave(Drawable&) override { rearrange(); }
    void changed(Drawable&) override { changed_ = true; }
    void redraw() { changed_ = true; }
    /// Something below came, went or moved in the tree.
    void rearrange() { arranged_ = false; }

    void onEnable() override;
    void onDisable() override;
    void onReparent() override;

private:
    struct Inside {
        int below;  // so many of its own quads lie behind that panel
        Panel* panel;
        const Button* button;
    };
    void arrange();
    void collect(Object& object, int layer, Button* button);
    bool hasMoved() const;
    void fill();
    bool isWhole() const;
    void takePlace();
    void leavePlace();

    int depth_ = 0;
    Ref<Panel> above_;  // that it lies in
    std::optional<vec4> clip_;
    vec2 clipOffset_{0};
    std::vector<Item> items_;
    std::vector<Inside> insides_;
    bool arranged_ = false, changed_ = true;
    int missing_ = 0;  // of what it shows, since that is still being made; see Workshop
    bool hasAppeared_ = false;
    bool isGoing_ = false;                  // anything in it, when it was filled
    std::uint64_t steps_ = 0, passed_ = 0;  // of the game, and since the last picture
    std::uint32_t ownChanges_ = 0;
    Batch batch_;
    float zoom_ = 1;
    std::optional<Rect> window_;
    const Button* button_ = nullptr;  // that it lay in when it was filled
};
