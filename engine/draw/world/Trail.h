#pragma once
#include <string>
#include <vector>

#include "engine/draw/Drawable.h"

/// The ribbon that a fast object draws behind itself. It lies flat, and narrows and fades towards its end. In the world
/// it also fades out after its object was destroyed.
/// `<trail picture="streak" width="0.2" life="0.3" tint="ffd27a" end="ff7a0000" glows="yes"/>`
class Trail final : public Drawable {
public:
    static Fields fields();

    /// Forgets the path so far, for an object that jumps to another place.
    void clear() { way_.clear(); }

    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override;
    void draw(Batch& out) override;
    bool goesWhole() const override { return false; }

private:
    struct Spot {
        vec3 at;
        float age;
    };

    PictureName picture_;
    float width_ = 0.4f;
    float life_ = 0.3f;  // seconds that each piece stays visible
    Colour end_ = {1, 1, 1, 0};
    bool glows_ = false;
    std::vector<Spot> way_;     // the oldest first
    std::uint32_t seen_ = 0;    // the transform's `changes` when its place was last read
    bool isSuccessor_ = false;  // left behind by a destroyed object: stays in place, and ends when it has faded
};
