#pragma once
#include <utility>
#include <vector>

#include "engine/draw/Renderer.h"

class Game;

/// Draws the running game: the world as its camera sees it, then darkness, then the interface.
class Frame {
public:
    explicit Frame(Game& game, Renderer& renderer) : game_(game), renderer_(renderer) {}

    /// Draws one picture, as things were `back` steps ago (up to 1); the caller presents it.
    void draw(ivec2 size, float back = 0);
    /// The same, unless the picture would look like the last one, or would show the bare world just before a panel
    /// appears: then it draws nothing and returns false.
    bool drawAnew(ivec2 size, float back);
    /// To be called when the screen lost its picture, as when another window covered it: the next one is drawn in any
    /// case.
    void forget() { last_ = {}; }

private:
    /// Everything that decides what a picture looks like.
    struct Look {
        ivec2 size{0};
        Colour background, dark;
        mat4 view{0}, viewBefore{0};
        std::vector<Renderer::Light> lights;
        std::vector<std::pair<const Batch*, std::uint32_t>> revisions;  // which differ whenever a batch does
        bool operator==(const Look&) const = default;
    };
    Look refresh(ivec2 size);
    void paint(const Look& look, float back);

    Look last_;
    std::uint64_t steps_ = 0;
    bool isLively_ = false;  // something moved in the last step, so pictures between two steps differ
    Game& game_;
    Renderer& renderer_;
};
