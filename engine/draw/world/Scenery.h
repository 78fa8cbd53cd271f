#pragma once
#include <map>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/Going.h"
#include "engine/draw/View.h"

class Mesh;
class Renderer;

/// Everything of the world that can be seen. What lies on a higher layer is drawn later, and on one layer whatever is
/// nearer to the camera. What did not change since the last picture is not drawn anew, only copied.
///
/// Pictures that stand are turned to the camera, so they lean back over the ground behind them. To be covered by a wall
/// in front of them, and not by one behind, their depth is that of an upright board on their spot: their `lean`.
class Scenery final : public Surface {
public:
    /// Units in a pixel of text: a name of 22 pixels is about as high as in the interface.
    static constexpr float textPixel = 1.0f / 80;

    void join(Drawable& one) override;
    void leave(Drawable& one) override;
    void changed(Drawable& one) override;
    Plane planeOf(const Drawable& one) const override;

    /// Brings everything up to date with what a camera sees.
    void refresh(const View& view);
    /// As it was that many steps ago, up to 1.
    void draw(Renderer& to, float back = 0) const;

    /// How the world was last seen, and how so many steps before.
    const View& view() const { return view_; }
    View viewBefore(float back) const;
    const Batch& batch() const { return batches_[current_]; }
    /// All that it draws.
    std::vector<const Batch*> batches() const;

private:
    struct Item {
        Drawable* one = nullptr;  // none: this place is free
        std::uint32_t number = 0;
        std::uint32_t changes = 0;
        int first = 0, count = 0;  // its quads in the current batch
        bool changed = true;
        Going going{};
    };
    /// Where it lies among the others.
    struct Place {
        int layer, depth;
        std::uint32_t number;  // of two on the same spot, the one that came later lies above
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
    std::uint64_t steps_ = 0, passed_ = 0;  // of the game, and since the last picture
    vec3 heading_{0, 0, 1};  // which way the camera looks, level; none (0) when it looks straight down
    Batch::Scale scale_;
    bool turned_ = true;  // since the last picture: whatever stands has to turn too

    std::vector<Item> items_;
    std::vector<std::uint32_t> free_;
    std::vector<Place> order_;
    std::uint32_t number_ = 0;
    std::size_t joined_ = 0;              // how many, since the last picture
    bool left_ = false, moved_ = false;   // anything since then
    std::array<Batch, 2> batches_;                        // the last picture is the source of the next
    std::size_t current_ = 0;

    struct MeshEntry {
        Mesh* mesh;
        std::uint32_t changes;
    };
    std::vector<MeshEntry> meshes_;
    std::map<int, Ground> grounds_;  // by layer
    bool groundsChanged_ = true;
};
