#pragma once
#include <map>
#include <vector>

#include "engine/draw/Batch.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/View.h"

class Mesh;
class Renderer;

/// Everything visible in the world. Higher layers are drawn later, and so are things nearer to the camera within a
/// layer. What did not change since the last picture is copied instead of drawn again.
///
/// Pictures that stand are turned to the camera, so they lean back over the ground behind them. Each gets the depth of
/// an upright board on its spot instead (see `lean`), so that walls in front hide it and walls behind do not.
class Scenery final : public Surface {
public:
    /// Units in a pixel of text: a name of 22 pixels is about as high as in the interface.
    static constexpr float textPixel = 1.0f / 80;

    void join(Drawable& one) override;
    void leave(Drawable& one) override;
    void changed(Drawable& one) override;
    Plane planeOf(const Drawable& one) const override;
    float longestStep() const override { return 1; }

    /// Brings everything up to date with what a camera sees.
    void refresh(const View& view);
    /// Draws everything as it was `back` steps ago, up to 1.
    void draw(Renderer& to, float back = 0) const;

    /// The camera's last view, and the view `back` steps before that.
    const View& view() const { return view_; }
    View viewBefore(float back) const;
    const Batch& batch() const { return batches_[current_]; }
    /// All the batches that are drawn.
    std::vector<const Batch*> batches() const;

private:
    struct Item {
        Drawable* one = nullptr;  // none: this place is free
        std::uint32_t number = 0;
        std::uint32_t changes = 0;
        int first = 0, count = 0;  // its quads in the current batch
        bool changed = true;
    };
    /// Its place in the drawing order.
    struct Place {
        int layer, depth;
        std::uint32_t number;  // of two things on the same spot, the newer one is on top
        std::uint32_t item;
        auto operator<=>(const Place&) const = default;
    };
    struct Ground {
        Batch solid, flat, blocks;
    };
    void look(const View& view);
    int depthOf(const Drawable& one) const;
    bool findChanges();
    void forgetLeft();
    void sort();
    void fill();
    void fillOne(Item& item, Batch& to);
    void refreshGrounds();
    int end(int layer) const;

    View view_;
    Going eye_;
    vec3 heading_{0, 0, 1};  // the camera's direction on the ground; 0 when it looks straight down
    Batch::Scale scale_;
    bool turned_ = true;  // the camera turned since the last picture, so everything that stands must turn too

    std::vector<Item> items_;
    std::vector<std::uint32_t> free_;
    std::vector<Place> order_;
    std::uint32_t number_ = 0;
    std::size_t joined_ = 0;             // drawables that came since the last picture
    bool left_ = false, moved_ = false;  // whether any left or moved since then
    std::array<Batch, 2> batches_;       // unchanged things are copied from the last to the next
    std::size_t current_ = 0;

    struct MeshEntry {
        Mesh* mesh;
        std::uint32_t changes;
    };
    std::vector<MeshEntry> meshes_;
    std::map<int, Ground> grounds_;  // by layer
    bool groundsChanged_ = true;
};
