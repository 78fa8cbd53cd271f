#pragma once
#include <optional>

#include "engine/draw/Batch.h"
#include "engine/draw/Drawable.h"

class Button;
class TouchArea;

/// A layer of the interface, which holds the widgets below it in the tree. Whatever comes later in the tree lies above;
/// a higher depth or layer lifts something above its neighbours, whatever their order. Panels can be nested. A panel
/// keeps what it drew until something below it changes, and can clip its content to a region.
class Panel final : public Component, public Surface {
public:
    static auto fields() { return Fields{field("depth", &Panel::setDepth), field("clip", &Panel::setClip)}; }

    int depth() const { return depth_; }
    void setDepth(int depth);

    /// Shows only what lies in this region: the x and y of its centre, in the panel's own space, then its width and
    /// height.
    void setClip(vec4 region);
    vec4 clip() const { return clip_.value_or(vec4(0)); }
    bool clips() const { return clip_.has_value(); }
    /// Moves the region: a scroll view moves its panel one way and the region the other.
    vec2 clipOffset() const { return clipOffset_; }
    void setClipOffset(vec2 offset);
    /// The region with its offset, in the panel's own space.
    Rect clipArea() const;

    /// Everything visible below it, from back to front.
    struct Item {
        int layer;
        Button* button;  ///< the button that it is part of, with which it sinks and turns grey
        Drawable* drawn = nullptr;
        std::uint32_t changes = 0;  ///< those of its place when it was last drawn
        TouchArea* touched = nullptr;
        Panel* inside = nullptr;
    };
    std::span<const Item> items();
    /// The part of the screen in which this panel can be seen, given that of the panel around it; none: all of the
    /// screen.
    std::optional<Rect> window(const std::optional<Rect>& around) const;

    /// The same when it was last drawn.
    const std::optional<Rect>& region() const { return window_; }

    /// Draws its batch again if anything changed. `zoom` sharpens the letters for a screen larger than the layout.
    void refresh(float zoom, const std::optional<Rect>& around = {});
    const Batch& batch() const { return batch_; }
    /// Whether nothing can be seen of it, nor of the panels within it. What stays of replaced ones does not count.
    bool isEmpty() const;
    /// Whether it will show its content soon, once everything in it is made.
    bool isComing() const { return isRunning() && !hasAppeared_; }
    /// Lets it show its content from the first picture on, even before it has begun.
    void appear() { hasAppeared_ = true; }
    /// Calls `take` with everything that can be seen since the last refresh, including the panels within it: each time
    /// with some quads of a panel's batch. A new panel shows nothing until everything in it is made and in its place.
    /// If it replaces another within the same panel, that stays until then.
    void visit(const std::function<void(const Panel& panel, int first, int count)>& take) const;

    void join(Drawable&) override { rearrange(); }
    void leave(Drawable&) override { rearrange(); }
    void changed(Drawable&) override { changed_ = true; }
    float longestStep() const override;
    void redraw() { changed_ = true; }
    /// Something below it was added, removed or moved in the tree.
    void rearrange() { arranged_ = false; }

    void onEnable() override;
    void onDisable() override;
    void onReparent() override;

private:
    struct Inside {
        int below;  // how many of its own quads lie behind that panel
        Ref<Panel> panel;
    };
    void arrange();
    void collect(Object& object, int layer, Button* button);
    bool hasMoved() const;
    void fill();
    void keepReplaced(std::span<const Inside> earlier);
    bool isWhole() const;
    void takePlace();
    void leavePlace();

    int depth_ = 0;
    Ref<Panel> above_;  // the panel that it lies in
    std::optional<vec4> clip_;
    vec2 clipOffset_{0};
    std::vector<Item> items_;
    bool arranged_ = false, changed_ = true;

    // As it was last drawn
    Batch batch_;
    std::vector<Inside> insides_;
    std::optional<Rect> window_;
    bool isComplete_ = false;  // nothing in it was still being made; see Workshop
    std::uint64_t steps_ = 0;  // the game's steps when it was last refreshed

    bool hasAppeared_ = false;
    Ref<Panel> replaced_;  // it is shown in place of this one until this one appears
};
