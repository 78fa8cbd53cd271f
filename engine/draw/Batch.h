#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Rect.h"
#include "engine/draw/Pages.h"

/// The flat ground that something is drawn on: a point of it and the ways that lead one unit right and one unit up.
/// Widgets and sprites measure in it and need not know whether they lie in the interface or stand in the world.
struct Plane {
    vec3 origin{0}, right{1, 0, 0}, up{0, 1, 0};

    Plane() = default;
    Plane(vec3 from, vec3 toRight, vec3 toTop) : origin(from), right(toRight), up(toTop) {}
    /// The x–y plane of an object.
    explicit Plane(const mat4& place) : origin(place[3]), right(place[0]), up(place[1]) {}

    vec3 at(vec2 point) const { return origin + right * point.x + up * point.y; }
    Plane moved(vec2 by) const { return {at(by), right, up}; }
    Plane scaled(float by) const { return {origin, right * by, up * by}; }
};

/// How a picture is coloured. Plain white shows it as it is.
struct Ink {
    Colour colour;
    std::optional<Colour> bottom{};  ///< makes a gradient from `colour` at the top to this
    bool additive = false;           ///< adds light instead of covering: glows, sparks
    float flash = 0;                 ///< 1: all of it in the colour, only its outline is left
    float grey = 0;                  ///< 1: without its own colours, as disabled things look
};

/// One corner as the graphics card reads it.
struct Vertex {
    vec3 at;
    std::uint16_t u, v;    ///< in 65536ths of the page
    std::uint32_t colour;  ///< premultiplied, red in the lowest byte; alpha 0 adds light
    std::uint8_t page, flash, grey, unused;
    float lean;  ///< how far it leans back from the upright spot that it stands for; see Scenery
    /// The way that it went in the last step, as half floats, the last one unused; see Going.
    std::array<std::uint16_t, 4> way;
};
static_assert(sizeof(Vertex) == 36);

/// Pictures ready to be drawn in one call, in the order in which they were added. Whoever fills one may keep it: as
/// long as it does not change, drawing it again costs nothing but the call.
class Batch {
public:
    static constexpr Rect whole{vec2(0), vec2(1)};

    /// Empties it, to be filled anew.
    void clear();
    /// How many quads there are; two such numbers tell a part that can be drawn alone.
    int size() const { return static_cast<int>(used_ / 4); }

    /// A whole picture, stretched over an area of the plane.
    void picture(const Plane& plane, const Picture& picture, const Rect& area, const Ink& ink = {});
    /// Only what lies in `part` of it, from 0 to 1: progress along a line.
    void cropped(const Plane& plane, const Picture& picture, const Rect& area, const Rect& part, const Ink& ink = {});
    /// Only a slice of the pie, clockwise, in turns: `from` 0 is the top, `amount` 1 all of it.
    void pie(const Plane& plane, const Picture& picture, const Rect& area, float from, float amount,
             const Ink& ink = {});
    /// With the picture's corners unstretched, which are `scale` times their natural size; all of it, or a part.
    void sliced(const Plane& plane, const Picture& picture, const Rect& area, const Ink& ink = {}, float scale = 1,
                const Rect& part = whole);

    /// Free corners, in order around the quad; equal ones make a triangle. `where` is from (0, 0), the lower left of
    /// the picture, to (1, 1).
    struct Corner {
        vec3 at;
        vec2 where;
        Colour colour;
    };
    void quad(const Picture& picture, const std::array<Corner, 4>& corners, bool additive = false);
    /// Room for quads that the caller fills itself: upper left, upper right, lower right, lower left of each.
    /// They are not clipped until `cut` is called, with the `size` that the batch had before.
    std::span<Vertex> add(int quads);
    void cut(int from);
    /// Quads of another one.
    void append(const Batch& other, int first, int count);
    /// What was added since it had that size, to be moved or coloured once more: a pressed button sinks with its text.
    std::span<Vertex> since(int size) {
        const std::size_t first = static_cast<std::size_t>(size) * 4;
        return {vertices_.get() + first, used_ - first};
    }

    /// Cuts off whatever is added from now on outside of an area of the x–y plane, until it is set to none.
    /// For what lies flat in the interface; costs no further call.
    void clip(std::optional<Rect> area) { clip_ = area; }
    const std::optional<Rect>& clip() const { return clip_; }

    /// What the owner of a batch knows of the screen, so that letters come out sharp.
    struct Scale {
        float pixel = 1;  ///< units in a pixel of text: 1 in the interface, less in the world
        float rest = 1;   ///< how long a plane's axes are there once nothing swells or shrinks
        float zoom = 1;   ///< pixels of the screen in a pixel of text, at rest
    };
    const Scale& scale() const { return scale_; }
    void setScale(const Scale& scale) { scale_ = scale; }

    std::span<const Vertex> vertices() const { return {vertices_.get(), used_}; }
    /// Another number after every change.
    std::uint32_t revision() const { return revision_; }

    static std::uint32_t pack(Colour colour, bool additive = false);
    /// A packed colour with a tint over it.
    static std::uint32_t dyed(std::uint32_t packed, Colour tint);

private:
    friend class Renderer;
    struct Store;  // its copy on the graphics card

    struct Shades;
    float pixelsOfUnit() const { return scale_.zoom / scale_.rest; }  // on the screen
    float zoomOf(const Plane& plane, vec2 stretch) const;
    void piece(const Plane& plane, const Spot& spot, const Rect& area, const Rect& where, const Shades& shades);

    std::unique_ptr<Vertex[]> vertices_;  // not a vector, which would clear what is written to at once
    std::size_t used_ = 0, room_ = 0;
    std::optional<Rect> clip_;
    Scale scale_;
    std::uint32_t revision_ = 1;
    mutable std::shared_ptr<Store> store_;
};
