/*
 * Turns pictures into quads of four vertices, kept in one growing array. The drawing methods ask a
 * Picture for the Spot that fits the zoom, place corners on a Plane and write them at the end of
 * the array through add. If a clip is set, cut then goes over the quads added since a remembered
 * size, drops or trims them, and puts the remains back by way of Shape. So the size must be read
 * before adding, and a span from add holds only until the next add, which may move the array.
 */
#include "engine/draw/Batch.h"

namespace {

// Clamping comes first, so that a packed channel can't spill into its neighbour: 0.5 gives 128,
// and 1.7 gives 255.
std::uint32_t byte(float part) { return static_cast<std::uint32_t>(glm::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); }

// `part` is in fractions of `area`: if x runs from 10 to 30, a part from 0.25 to 0.5 gives 15 to
// 20.
Rect within(const Rect& area, const Rect& part) {
    const vec2 size = area.size();
    return {area.min + part.min * size, area.min + part.max * size};
}

/// A corner whose values can be interpolated, as needed where a quad is cut.
struct Point {
    vec3 at;
    vec2 uv;
    vec4 colour;
};

Point mixed(const Point& from, const Point& to, float part) {
    return {glm::mix(from.at, to.at, part), glm::mix(from.uv, to.uv, part), glm::mix(from.colour, to.colour, part)};
}

/// A convex shape with few corners: each cut adds at most one.
struct Shape {
    // `add` doesn't check this limit. A quad cut at four edges reaches 8 points and a slice of a
    // pie 7, so further cuts must be counted against the 12.
    std::array<Point, 12> points;
    int count = 0;

    void add(const Point& point) { points[static_cast<std::size_t>(count++)] = point; }
    /// Keeps the side where `distance` is not negative.
    template <class Distance>
    void cut(Distance distance) {
        // Read from a copy, since `add` writes the result over the same points from the start.
        const Shape whole = *this;
        count = 0;
        for (int i = 0; i < whole.count; ++i) {
            const Point& here = whole.points[static_cast<std::size_t>(i)];
            const Point& next = whole.points[static_cast<std::size_t>((i + 1) % whole.count)];
            const float a = distance(here.at), b = distance(next.at);
            if (a >= 0) add(here);
            // Just one end is outside, so the edge crosses the border: a = 3 and b = -1 put the
            // new point 3/4 of the way to `next`. As the signs differ, a - b can't be zero.
            if ((a < 0) != (b < 0)) add(mixed(here, next, a / (a - b)));
        }
    }
    // Only x and y decide what is cut; z, the place on the page and the colour follow by
    // interpolation.
    void cut(const Rect& area) {
        cut([&](vec3 at) { return at.x - area.min.x; });
        cut([&](vec3 at) { return at.y - area.min.y; });
        cut([&](vec3 at) { return area.max.x - at.x; });
        cut([&](vec3 at) { return area.max.y - at.y; });
    }
    void addTo(Batch& batch, const Vertex& like) const;
};

// The channels stay in the range 0 to 255, still premultiplied, so that `vertexOf` only has to
// round them.
Point pointOf(const Vertex& vertex) {
    const std::uint32_t c = vertex.colour;
    return {vertex.at, vec2(vertex.u, vertex.v), vec4(c & 255, c >> 8 & 255, c >> 16 & 255, c >> 24)};
}

// Rounding brings a corner that was not moved back to the same numbers. Whatever a Point doesn't
// hold, such as page and grey, comes from `like`.
Vertex vertexOf(const Point& point, const Vertex& like) {
    Vertex vertex = like;
    vertex.at = point.at;
    vertex.u = static_cast<std::uint16_t>(point.uv.x + 0.5f);
    vertex.v = static_cast<std::uint16_t>(point.uv.y + 0.5f);
    const glm::uvec4 c(point.colour + 0.5f);
    vertex.colour = c.r | c.g << 8 | c.b << 16 | c.a << 24;
    return vertex;
}

// Spreads a fan from point 0, two triangles to a quad. Five points give the quads 0 1 2 3 and 0 3
// 4 4, the last with two equal corners; fewer than three give nothing. `like` must not lie in the
// batch itself, because `add` may move its vertices.
void Shape::addTo(Batch& batch, const Vertex& like) const {
    for (int i = 1; i + 1 < count; i += 2) {
        Vertex* out = batch.add(1).data();
        for (int corner : {0, i, i + 1, std::min(i + 2, count - 1)})
            *out++ = vertexOf(points[static_cast<std::size_t>(corner)], like);
    }
}

/// Where the pixels of a picture lie. Pictures far outside the clip don't have their pixels loaded.
const Spot& spotOf(const Picture& picture, float zoom, const std::optional<Rect>& clip, const Plane& plane,
                   const Rect& area) {
    static const Spot none;
    constexpr float near = 200;  // pixels: a list may be scrolling towards it
    if (!clip) return picture.at(zoom);
    // All four corners count, since the plane may be turned: a square turned by an eighth has two
    // opposite corners at the same x, and these alone would give bounds without width.
    const vec2 one(plane.at(area.min)), other(plane.at(area.max)), third(plane.at({area.min.x, area.max.y})),
        last(plane.at({area.max.x, area.min.y}));
    const Rect bounds{glm::min(glm::min(one, other), glm::min(third, last)),
                      glm::max(glm::max(one, other), glm::max(third, last))};
    return bounds.cut(clip->grown(near)).isEmpty() ? none : picture.at(zoom);
}

}  // namespace

/// An ink, converted for vertices.
struct Batch::Shades {
    std::uint32_t top, bottom;
    Vertex like{};  // what all corners share
    // Only a reference, so the ink must live as long as this does.
    const Ink& ink;
    Rect area;  // the area that a gradient spans

    Shades(const Ink& from, const Spot& spot, const Rect& over)
        : top(pack(from.colour, from.additive)), bottom(top), ink(from), area(over) {
        like.page = spot.page;
        like.grey = static_cast<std::uint8_t>(byte(from.grey));
    }
    /// Member by member: copying a whole vertex right after it was written would stall the processor.
    void put(Vertex& to, vec3 at, std::uint16_t u, std::uint16_t v, std::uint32_t colour) const {
        to.at = at;
        to.u = u;
        to.v = v;
        to.colour = colour;
        to.page = like.page;
        // The zeros must be written too: `add` hands out memory that was never cleared.
        to.flash = 0;
        to.grey = like.grey;
        to.unused = 0;
        to.lean = 0;
        to.way = {};
    }
    // With an area from y = 10 to 30, y = 15 takes a quarter of `ink.colour` and three quarters of
    // `*ink.bottom`. An area without height takes the top colour instead of dividing by zero.
    std::uint32_t at(float y) const {
        if (!ink.bottom) return top;
        const float height = area.max.y - area.min.y;
        return pack(mix(*ink.bottom, ink.colour, height > 0 ? (y - area.min.y) / height : 1), ink.additive);
    }
};

// Half-transparent red becomes 0x80000080. If additive, it becomes 0x00000080: the light is still
// scaled by alpha, but nothing behind it is covered.
std::uint32_t Batch::pack(Colour colour, bool additive) {
    const float alpha = glm::clamp(colour.a, 0.0f, 1.0f);
    return byte(colour.r * alpha) | byte(colour.g * alpha) << 8 | byte(colour.b * alpha) << 16 |
           (additive ? 0 : byte(alpha)) << 24;
}

// The tint is not premultiplied, so its colours are multiplied by its own alpha here. An additive
// colour keeps alpha 0 and stays additive. Parts of the tint must lie within 0 to 1, as the
// channels are not clamped.
std::uint32_t Batch::dyed(std::uint32_t packed, Colour tint) {
    const vec4 by(tint.r * tint.a, tint.g * tint.a, tint.b * tint.a, tint.a);
    const glm::uvec4 c(vec4(packed & 255, packed >> 8 & 255, packed >> 16 & 255, packed >> 24) * by + 0.5f);
    return c.r | c.g << 8 | c.b << 16 | c.a << 24;
}

void Batch::clear() {
    // The memory is kept for the next filling.
    used_ = 0;
    ++revision_;
}

std::span<Vertex> Batch::add(int quads) {
    const std::size_t before = used_;
    used_ += static_cast<std::size_t>(quads) * 4;
    // The room starts at 1024 vertices, which is 256 quads, and then goes to 4096. From here on,
    // earlier spans and pointers into the batch are invalid.
    if (used_ > room_) {
        // Grows in large steps: copying takes long, while memory that is never written to is free.
        room_ = std::max({used_, room_ * 4, std::size_t(1024)});
        auto larger = std::make_unique_for_overwrite<Vertex[]>(room_);
        std::copy_n(vertices_.get(), before, larger.get());
        vertices_ = std::move(larger);
    }
    ++revision_;
    return {vertices_.get() + before, used_ - before};
}

// `first` and `count` are in quads. The copies are not clipped here, even if a clip is set.
void Batch::append(const Batch& other, int first, int count) {
    const auto part =
        other.vertices().subspan(static_cast<std::size_t>(first) * 4, static_cast<std::size_t>(count) * 4);
    std::ranges::copy(part, add(count).begin());
}

/// How many screen pixels a pixel of the picture covers when stretched that much, on the side where it is fewer.
float Batch::zoomOf(const Plane& plane, vec2 stretch) const {
    // With a zoom of 4 and axes that are 2 long, at rest and now, a unit of the plane covers 4
    // pixels; a stretch of 1.5 by 1 then gives 4, from the shorter side.
    const vec2 pixel = vec2(glm::length(plane.right), glm::length(plane.up)) * stretch;
    return pixelsOfUnit() * std::min(pixel.x, pixel.y);
}

// Shows the fraction `where` of the spot on `area`. The gradient in `shades` may span a larger
// area than this one, so that a cropped picture keeps the colours it would have as a whole.
void Batch::piece(const Plane& plane, const Spot& spot, const Rect& area, const Rect& where, const Shades& shades) {
    if (spot.isEmpty()) return;  // there is no such picture
    const vec2 uvSize(spot.right - spot.left, spot.bottom - spot.top);
    const auto left = static_cast<std::uint16_t>(spot.left + where.min.x * uvSize.x + 0.5f);
    const auto right = static_cast<std::uint16_t>(spot.left + where.max.x * uvSize.x + 0.5f);
    // On the page v grows downwards, while y on the plane grows upwards. With a spot from 100 to
    // 200 and `where` from 0.25 to 1, the top is 100 and the bottom 175.
    const auto top = static_cast<std::uint16_t>(spot.bottom - where.max.y * uvSize.y + 0.5f);
    const auto bottom = static_cast<std::uint16_t>(spot.bottom - where.min.y * uvSize.y + 0.5f);
    const vec3 x0 = plane.origin + plane.right * area.min.x, x1 = plane.origin + plane.right * area.max.x;
    const vec3 y0 = plane.up * area.min.y, y1 = plane.up * area.max.y;

    const int before = size();
    Vertex* const out = add(1).data();
    const std::uint32_t high = shades.at(area.max.y), low = shades.at(area.min.y);
    shades.put(out[0], x0 + y1, left, top, high);
    shades.put(out[1], x1 + y1, right, top, high);
    shades.put(out[2], x1 + y0, right, bottom, low);
    shades.put(out[3], x0 + y0, left, bottom, low);
    if (clip_) cut(before);
}

void Batch::picture(const Plane& plane, const Picture& picture, const Rect& area, const Ink& ink) {
    const Spot& spot = spotOf(picture, zoomOf(plane, area.size() / picture.size), clip_, plane, area);
    // The spot holds only the inner part of the picture, so the quad shrinks to that part, while
    // the gradient still spans all of `area`.
    piece(plane, spot, within(area, picture.inner), {vec2(0), vec2(1)}, Shades(ink, spot, area));
}

void Batch::cropped(const Plane& plane, const Picture& picture, const Rect& area, const Rect& part, const Ink& ink) {
    // Both are fractions of the whole picture, but `piece` wants fractions of the inner part: an
    // inner part from 0.2 to 0.8 cropped to 0 to 0.5 is seen from 0.2 to 0.5, and `where` becomes
    // 0 to 0.5.
    const Rect seen = part.cut(picture.inner);
    if (seen.isEmpty()) return;
    const vec2 size = picture.inner.size();
    const Rect where{(seen.min - picture.inner.min) / size, (seen.max - picture.inner.min) / size};
    const Spot& spot = spotOf(picture, zoomOf(plane, area.size() / picture.size), clip_, plane, area);
    piece(plane, spot, within(area, seen), where, Shades(ink, spot, area));
}

namespace {

/// The four lines along one side of a nine-slice: where they lie on the plane, and on the page.
struct Lines {
    using Four = std::array<float, 4>;
    Four at, uv{};

    /// `where` gives the same lines in the picture, from 0 to 1. Its transparent margins, outside of `low` to `high`,
    /// are left out.
    Lines(const Four& where, const Four& stretched, float low, float high, float uvLow, float uvHigh) : at(stretched) {
        for (std::size_t i = 0; i < 4; ++i) {
            const float seen = glm::clamp(where[i], low, high);
            // The line moves on the plane as far as in the picture: if the margin ends at 0.1 and
            // the next line is at 0.25, lying 10 units further on, the first line moves by 4.
            if (seen != where[i]) at[i] = between(where, stretched, seen);
            uv[i] = glm::mix(uvLow, uvHigh, (seen - low) / (high - low));
        }
    }
    /// Leaves out what lies outside this range of the plane.
    void cut(float low, float high) {
        // Each line is interpolated between the old ones, so these must not change meanwhile.
        // Lines beyond the range meet at its end, and `sliced` skips the empty strips between
        // them.
        const Lines before = *this;
        for (std::size_t i = 0; i < 4; ++i) {
            at[i] = glm::clamp(before.at[i], low, high);
            if (at[i] != before.at[i]) uv[i] = between(before.at, before.uv, at[i]);
        }
    }
    std::uint16_t onPage(std::size_t i) const { return static_cast<std::uint16_t>(uv[i] + 0.5f); }

private:
    /// Maps a point from one row of lines to another by interpolating between its neighbours.
    static float between(const Four& lines, const Four& others, float point) {
        // Stops at 2, so that there is always a line after it.
        std::size_t before = 0;
        while (before < 2 && lines[before + 1] < point) ++before;
        const float width = lines[before + 1] - lines[before];
        return glm::mix(others[before], others[before + 1], width > 0 ? (point - lines[before]) / width : 0);
    }
};

}  // namespace

void Batch::sliced(const Plane& plane, const Picture& picture, const Rect& area, const Ink& ink, float scale,
                   const Rect& part) {
    const Spot& spot = spotOf(picture, zoomOf(plane, vec2(scale)), clip_, plane, area);
    if (spot.isEmpty()) return;  // there is no such picture
    const vec4 border = picture.border;
    const vec2 size = area.size();
    // If the area is too small for the corners, they shrink.
    const vec2 corners = vec2(border.x + border.z, border.y + border.w) * scale;
    if (corners.x > size.x && corners.x > 0) scale *= size.x / corners.x;
    if (corners.y > size.y && corners.y > 0) scale *= std::min(1.0f, size.y / corners.y);

    const Rect& inner = picture.inner;
    Lines columns({0, border.x / picture.size.x, 1 - border.z / picture.size.x, 1},
                  {area.min.x, area.min.x + border.x * scale, area.max.x - border.z * scale, area.max.x}, inner.min.x,
                  inner.max.x, spot.left, spot.right);
    // Rows run from the bottom up, so they begin with `border.w` and `spot.bottom`.
    Lines rows({0, border.w / picture.size.y, 1 - border.y / picture.size.y, 1},
               {area.min.y, area.min.y + border.w * scale, area.max.y - border.y * scale, area.max.y}, inner.min.y,
               inner.max.y, spot.bottom, spot.top);
    // Cut only after the lines are placed: a shorter part shows less of the frame instead of
    // squeezing it.
    if (part != whole) {
        const Rect seen = within(area, part);
        columns.cut(seen.min.x, seen.max.x);
        rows.cut(seen.min.y, seen.max.y);
    }
    const Shades shades(ink, spot, area);
    std::array<vec3, 4> x;
    for (std::size_t i = 0; i < 4; ++i) x[i] = plane.origin + plane.right * columns.at[i];

    const int before = this->size();
    for (std::size_t row = 0; row < 3; ++row) {
        // Empty where the border is zero or the strip was cut away.
        if (rows.at[row + 1] <= rows.at[row]) continue;
        const vec3 low = plane.up * rows.at[row], high = plane.up * rows.at[row + 1];
        const std::uint32_t bottom = shades.at(rows.at[row]), top = shades.at(rows.at[row + 1]);
        const std::uint16_t below = rows.onPage(row), above = rows.onPage(row + 1);
        for (std::size_t column = 0; column < 3; ++column) {
            if (columns.at[column + 1] <= columns.at[column]) continue;
            const std::uint16_t left = columns.onPage(column), right = columns.onPage(column + 1);
            Vertex* const out = add(1).data();
            shades.put(out[0], x[column] + high, left, above, top);
            shades.put(out[1], x[column + 1] + high, right, above, top);
            shades.put(out[2], x[column + 1] + low, right, below, bottom);
            shades.put(out[3], x[column] + low, left, below, bottom);
        }
    }
    if (clip_) cut(before);
}

void Batch::pie(const Plane& plane, const Picture& picture, const Rect& area, float from, float amount,
                const Ink& ink) {
    amount = glm::clamp(amount, 0.0f, 1.0f);
    const Spot& spot = spotOf(picture, zoomOf(plane, area.size() / picture.size), clip_, plane, area);
    if (amount <= 0 || spot.isEmpty()) return;
    // Where a clock hand at that angle crosses the rim of the picture, from 0 to 1.
    const auto rim = [](float turns) {
        const float angle = turns * glm::two_pi<float>();
        const vec2 way(std::sin(angle), std::cos(angle));
        // Dividing by the longer side pushes the hand out to the square: a quarter turn gives (1,
        // 0.5), an eighth the corner (1, 1).
        return vec3(way / std::max(std::abs(way.x), std::abs(way.y)) * 0.5f + 0.5f, 0);
    };
    const Shades shades(ink, spot, area);
    const Rect& inner = picture.inner;
    // Until here `point.at` is a fraction of the picture, afterwards a place in space. So this
    // runs once for each point, after the cut to `inner`.
    const auto place = [&](Point& point) {
        const vec2 part(point.at), where = (part - inner.min) / inner.size();
        point.uv = {glm::mix(float(spot.left), float(spot.right), where.x),
                    glm::mix(float(spot.bottom), float(spot.top), where.y)};
        const vec2 at = area.min + part * area.size();
        Vertex coloured{};
        coloured.colour = shades.at(at.y);
        point.colour = pointOf(coloured).colour;
        point.at = plane.at(at);
    };
    const float end = from + amount;
    for (float turn = from; turn < end;) {
        // Up to the picture's next corner. The corners are at an eighth of a turn and every quarter after that.
        const float corner = std::floor((turn + 0.125f) * 4 + 1.0001f) / 4 - 0.125f;
        const float next = std::min(end, corner);
        Shape slice;
        for (vec3 at : {vec3(0.5f, 0.5f, 0), rim(turn), rim(next)}) slice.add({at, {}, {}});
        slice.cut(inner);
        // Must come before the `continue`, or an empty slice would be tried for ever.
        turn = next;
        if (slice.count < 3) continue;
        for (int i = 0; i < slice.count; ++i) place(slice.points[static_cast<std::size_t>(i)]);
        const int before = size();
        slice.addTo(*this, shades.like);
        if (clip_) cut(before);
    }
}

void Batch::quad(const Picture& picture, const std::array<Corner, 4>& corners, bool additive) {
    // Measures the diagonal in pixels of the picture: 30 by 40 pixels shown in full give 50, so a
    // distance of 100 units means 2 units for each pixel. Corners 0 and 2 must show different
    // points, as this is a divisor.
    const float across = glm::length((corners[2].where - corners[0].where) * picture.size);
    const Spot& spot = picture.at(pixelsOfUnit() * glm::distance(corners[0].at, corners[2].at) / across);
    if (spot.isEmpty()) return;
    const int before = size();
    Vertex* out = add(1).data();
    for (const Corner& corner : corners) {
        const vec2 where = glm::clamp(corner.where, vec2(0), vec2(1));
        *out++ = {corner.at, static_cast<std::uint16_t>(glm::mix(float(spot.left), float(spot.right), where.x) + 0.5f),
                  static_cast<std::uint16_t>(glm::mix(float(spot.bottom), float(spot.top), where.y) + 0.5f),
                  pack(corner.colour, additive), spot.page};
    }
    if (clip_) cut(before);
}

void Batch::cut(int from) {
    if (!clip_) return;
    const std::size_t first = static_cast<std::size_t>(from) * 4;
    const auto boundsOf = [](const Vertex* corners) {
        Rect bounds{vec2(corners[0].at), vec2(corners[0].at)};
        for (int i = 1; i < 4; ++i) {
            bounds.min = glm::min(bounds.min, vec2(corners[i].at));
            bounds.max = glm::max(bounds.max, vec2(corners[i].at));
        }
        return bounds;
    };
    const auto isWhole = [&](const Rect& bounds) { return bounds.cut(*clip_) == bounds; };
    // Quads at the front that lie wholly inside stay where they are, so nothing is copied if all
    // of them do.
    std::size_t quad = first;
    while (quad < used_ && isWhole(boundsOf(&vertices_[quad]))) quad += 4;
    if (quad == used_) return;

    // A copy, since a trimmed quad can turn into several, which would overwrite those not yet
    // read. The order of the quads is kept.
    const std::vector<Vertex> rest(vertices_.get() + quad, vertices_.get() + used_);
    used_ = quad;
    for (std::size_t at = 0; at < rest.size(); at += 4) {
        const Vertex* corners = &rest[at];
        const Rect bounds = boundsOf(corners);
        if (bounds.cut(*clip_).isEmpty()) continue;
        Shape shape;
        for (int i = 0; i < 4; ++i) shape.add(pointOf(corners[i]));
        if (!isWhole(bounds)) shape.cut(*clip_);
        // Page, grey, lean and movement are taken from the first corner, so all four corners must
        // share them.
        shape.addTo(*this, corners[0]);
    }
}
