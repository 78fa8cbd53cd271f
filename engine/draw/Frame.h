#pragma once
#include <memory>
#include <string>

#include "engine/draw/Renderer.h"

class Game;

/// Batches and their revisions: other ones whenever something looks different.
using Revisions = std::vector<std::pair<const Batch*, std::uint32_t>>;

/// What is drawn over the world: the panels. The widget room gives the game one:
/// `game.provide<Interface>(std::make_unique<...>())`.
class Interface {
public:
    virtual ~Interface() = default;
    /// Brings itself up to date first, so that everything new reaches the graphics card at once.
    virtual void refresh(const View& view) = 0;
    /// Draws from back to front: `to.draw(batch, view, {first, count})` for each part.
    virtual void draw(Renderer& to, const View& view) = 0;
    virtual void tellRevisions(Revisions& to) const = 0;
    /// Nothing of it is to be seen yet, but will be in a moment.
    virtual bool isComing() const = 0;
};

/// Draws the running game: the world as its camera sees it, darkness, then the interface.
class Frame {
public:
    explicit Frame(Game& game, Renderer& renderer) : game_(game), renderer_(renderer) {}

    /// One picture, of how things were that many steps ago, up to 1; the caller presents it.
    void draw(ivec2 size, float back = 0);
    /// The same, unless it would look like the last one, or show the bare world just before a panel comes: then it does
    /// nothing and answers false.
    bool drawAnew(ivec2 size, float back);
    /// What was shown is gone, as when another window lay over it: the next picture is new whatever it shows.
    void forget() { last_ = {}; }

private:
    /// All that decides what a picture looks like.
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
    bool isLively_ = false;  // something moved in the last step, so the pictures after it show it on its way
    Game& game_;
    Renderer& renderer_;
};
