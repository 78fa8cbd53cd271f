#pragma once
#include <string>
#include <vector>

#include "engine/draw/Drawable.h"

/// The ribbon that something fast draws behind itself. It lies level, and narrows and fades towards its end. In the
/// world it does so too when its object is destroyed.
/// `<trail picture="streak" width="0.2" life="0.3" tint="ffd27a" end="ff7a0000" glows="yes"/>`
class Trail final : public Drawable {
public:
    static Fields fields();

    void setWidth(float width) { width_ = width; }
    /// Forgets the way so far, for one that jumps to another place.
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
    float life_ = 0.3f;  // seconds that each piece is seen
    Colour end_ = {1, 1, 1, 0};
    bool glows_ = false;
    std::vector<Spot> way_;     // the oldest first
    std::uint32_t seen_ = 0;    // the place that was last looked at
    bool isSuccessor_ = false;  // of one whose object ended: goes nowhere, and ends when the last piece has faded
};
