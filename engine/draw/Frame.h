#pragma once
#include <memory>
#include <string>

#include "engine/draw/Renderer.h"

class Game;

/// Batches and their revisions, which differ whenever something looks different.
using Revisions = std::vector<std::pair<const Batch*, std::uint32_t>>;

/// What is drawn over the world: the panels. The widgets provide it with
/// `game.provide<Interface>(std::make_unique<...>())`.
class Interface {
public:
    virtual ~Interface() = default;
    /// Called before drawing begins, so that everything new reaches the graphics card at once.
    virtual void refresh(const View& view) = 0;
    /// Draws from back to front: `to.draw(batch, view, {first, count})` for each part.
    virtual void draw(Renderer& to, const View& view) = 0;
    virtual void tellRevisions(Revisions& to) const = 0;
    /// Whether nothing of it can be seen yet, but will be in a moment.
    virtual bool isComing() const = 0;
};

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
        Revisions revisions;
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
