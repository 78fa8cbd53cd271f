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
#include "engine/draw/Plane.h"

/// How a picture is coloured. Plain white shows it as it is.
struct Ink {
    Colour colour;
    std::optional<Colour> bottom{};  ///< makes a gradient from `colour` at the top to this
    bool additive = false;           ///< adds light instead of covering: glows, sparks
    float grey = 0;                  ///< 1: without colours, as disabled things look
};

/// One corner of a quad as the graphics card reads it.
struct Vertex {
    vec3 at;
    std::uint16_t u, v;    ///< in 65536ths of the page
    std::uint32_t colour;  ///< premultiplied, red in the lowest byte; alpha 0 adds light
    std::uint8_t page;
    std::uint8_t flash;  ///< 255: only its shape is left, all in `colour`
    std::uint8_t grey, unused;
    float lean;  ///< how far it leans back from the upright board that it stands for; see Scenery
    /// How far it moved in the last step, as half floats, the last one unused; see Going.
    std::array<std::uint16_t, 4> way;
};
static_assert(sizeof(Vertex) == 36);

/// Pictures ready to be drawn in one call, in the order in which they were added. A batch can be kept: as long as it
/// does not change, drawing it again costs nothing but the call.
class Batch {
public:
    static constexpr Rect whole{vec2(0), vec2(1)};

    /// Empties the batch, so that it can be filled again.
    void clear();
    /// The number of quads. Two such numbers mark a part that can be drawn alone.
    int size() const { return static_cast<int>(used_ / 4); }

    /// A whole picture, stretched over an area of the plane.
    void picture(const Plane& plane, const Picture& picture, const Rect& area, const Ink& ink = {});
    /// Only the part of the picture within `part`, from 0 to 1, as for a progress bar.
    void cropped(const Plane& plane, const Picture& picture, const Rect& area, const Rect& part, const Ink& ink = {});
    /// Only a slice of the picture, like that of a pie: clockwise, in turns. `from` 0 is the top, `amount` 1 all of it.
    void pie(const Plane& plane, const Picture& picture, const Rect& area, float from, float amount,
             const Ink& ink = {});
    /// As a nine-slice: the corners are not stretched, but drawn at `scale` times their natural size. All of it, or a
    /// part.
    void sliced(const Plane& plane, const Picture& picture, const Rect& area, const Ink& ink = {}, float scale = 1,
                const Rect& part = whole);

    /// A quad with free corners, given in order around it; two equal ones make a triangle. `where` is the point of the
    /// picture that the corner shows, from (0, 0), the lower left, to (1, 1).
    struct Corner {
        vec3 at;
        vec2 where;
        Colour colour;
    };
    void quad(const Picture& picture, const std::array<Corner, 4>& corners, bool additive = false);
    /// Adds quads that the caller fills in itself, each as upper left, upper right, lower right, lower left. They are
    /// not clipped until `cut` is called with the `size` that the batch had before.
    std::span<Vertex> add(int quads);
    void cut(int from);
    /// Copies quads from another batch.
    void append(const Batch& other, int first, int count);
    /// Everything added since the batch had that size, to be moved or coloured once more: a pressed button sinks with
    /// its text.
    std::span<Vertex> since(int size) {
        const std::size_t first = static_cast<std::size_t>(size) * 4;
        return {vertices_.get() + first, used_ - first};
    }

    /// Cuts off everything added from now on outside an area of the x–y plane; none ends that. For flat things in the
    /// interface. Costs no extra draw call.
    void clip(std::optional<Rect> area) { clip_ = area; }
    const std::optional<Rect>& clip() const { return clip_; }

    /// What is needed to draw letters sharp for the screen.
    struct Scale {
        float pixel = 1;  ///< units in a pixel of text: 1 in the interface, less in the world
        float rest = 1;   ///< length of a plane's axes while nothing swells or shrinks
        float zoom = 1;   ///< pixels of the screen in a pixel of text, at rest
    };
    const Scale& scale() const { return scale_; }
    void setScale(const Scale& scale) { scale_ = scale; }

    std::span<const Vertex> vertices() const { return {vertices_.get(), used_}; }
    /// Different after every change.
    std::uint32_t revision() const { return revision_; }

    static std::uint32_t pack(Colour colour, bool additive = false);
    /// A packed colour multiplied by a tint.
    static std::uint32_t dyed(std::uint32_t packed, Colour tint);

private:
    friend class Renderer;
    struct Store;  // its copy on the graphics card

    struct Shades;
    float pixelsOfUnit() const { return scale_.zoom / scale_.rest; }  // on the screen
    float zoomOf(const Plane& plane, vec2 stretch) const;
    void piece(const Plane& plane, const Spot& spot, const Rect& area, const Rect& where, const Shades& shades);

    std::unique_ptr<Vertex[]> vertices_;  // not a vector, which would clear the memory before it is written
    std::size_t used_ = 0, room_ = 0;
    std::optional<Rect> clip_;
    Scale scale_;
    std::uint32_t revision_ = 1;
    mutable std::shared_ptr<Store> store_;
};
