#pragma once
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/base/Image.h"
#include "engine/draw/Batch.h"
#include "engine/draw/View.h"

/// Draws batches on the screen whose GL context is current. The only class that talks to the graphics card.
class Renderer {
public:
    /// None when the context lacks a feature that the game needs; `why` names it in one line.
    static std::unique_ptr<Renderer> make(Pages& pages, std::string& why);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// The system has taken the GL context away and given a new one, as a phone does in the background: everything is
    /// put on the graphics card again.
    bool renew(std::string& why);

    /// Begins a picture of that size, in pixels.
    void begin(ivec2 size, Colour background);

    /// Whether walls of the world cover what lies behind them. The interface has no depth.
    enum class Depth {
        none,
        test,   ///< hidden by walls that were drawn before and stand in front
        write,  ///< hides what is drawn later and lies behind; faces that point away are left out
    };
    /// Which quads of a batch are drawn, and how.
    struct Range {
        int first = 0, count = -1;  ///< quads; -1: to the end
        Depth depth = Depth::none;
        bool isSolid = false;          ///< nothing below shines through, which makes it cheaper to draw
        std::optional<Rect> window{};  ///< of the interface: nothing is drawn outside of it
    };
    /// Shows moving things as they were `back` steps ago, up to 1.
    void setBack(float back);
    /// Draws a batch, or some of it, in one call.
    void draw(const Batch& batch, const View& view, const Range& range);
    void draw(const Batch& batch, const View& view) { draw(batch, view, Range{}); }

    /// A light in the dark: its place, its reach, and how much of that is a soft rim (0 to 1).
    struct Light {
        vec2 at{0};
        float radius = 100;
        float soft = 0.4f;
        bool operator==(const Light&) const = default;
    };
    static constexpr int mostLights = 16;
    /// Covers the picture with a colour, except for soft circles of light. Their places are pixels from the screen's
    /// centre.
    void darken(Colour colour, std::span<const Light> lights);

    /// Whether to draw on a canvas instead of the screen, for pictures that are read back: its edges are smooth even if
    /// the screen's aren't.
    void setAside(bool aside);
    /// The picture as drawn so far, before it is presented.
    Image read() const;
    /// Calls to the graphics card since `begin`.
    int drawCalls() const;

private:
    struct Card;
    explicit Renderer(std::unique_ptr<Card> card);
    std::unique_ptr<Card> card_;
};
