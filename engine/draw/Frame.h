#pragma once
#include <memory>
#include <string>

#include "engine/draw/Renderer.h"

class Game;

/// What is drawn over the world: the panels. The widget room gives the game one:
/// `game.provide<Interface>(std::make_unique<...>())`.
class Interface {
public:
    virtual ~Interface() = default;
    /// Brings itself up to date first, so that everything new reaches the graphics card at once.
    virtual void refresh(const View& view) = 0;
    /// Draws from back to front: `to.draw(batch, view, {first, count})` for each part.
    virtual void draw(Renderer& to, const View& view) = 0;
};

/// Draws the running game: the world as its camera sees it, darkness, then the interface.
class Frame {
public:
    explicit Frame(Game& game, Renderer& renderer) : game_(game), renderer_(renderer) {}

    /// One picture, of how things were that many steps ago, up to 1; the caller presents it.
    void draw(ivec2 size, float back = 0);

private:
    void drawWorld(const View& view, float back);

    Game& game_;
    Renderer& renderer_;
};
