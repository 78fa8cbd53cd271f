#include "engine/draw/world/Mesh.h"

#include "engine/draw/Atlas.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Game.h"

static const Registered<Mesh> registered{"mesh"};

Fields Mesh::fields() {
    return Fields{Drawable::fields(),
                  field("size", &Mesh::setSize),
                  field("picture", &Mesh::setPicture),
                  field("front", &Mesh::setFront),
                  field("shadow", &Mesh::setShadow),
                  field("tile", &Mesh::setTile),
                  field("solid", &Mesh::setSolid)};
}

void Mesh::clear() {
    pieces_.clear();
    changed();
}

void Mesh::take(const Mesh& other) {
    const mat4 way = transform().toLocal() * other.transform().toWorld();
    for (Piece piece : other.pieces_) {
        piece.place = way * piece.place;
        pieces_.push_back(std::move(piece));
    }
    changed();
}

void Mesh::draw(Batch& out) {
    drawFloors(out, true);
    drawFloors(out, false);
    drawShadows(out);
    drawBlocks(out);
}

/// The ground plane of a piece: the top of a picture on it points north.
static Plane groundOf(const mat4& place, float height = 0) {
    return {vec3(place * vec4(0, height, 0, 1)), vec3(place[0]), vec3(place[2])};
}

/// Large floors are not lit evenly: here and there lies soft shade. It is stored in the corners, so it costs nothing
/// once uploaded, but corners may lie no farther apart than this.
static constexpr float finest = 3;

static Colour lightAt(vec3 spot) {
    const float across = std::sin(spot.x * 0.43f + 1.3f * std::sin(spot.z * 0.29f));
    const float along = std::sin(spot.z * 0.51f + 1.1f * std::sin(spot.x * 0.23f));
    return mix(Colour::hex(0xbcbccc), Colour(), 0.5f + 0.5f * across * along);
}

void Mesh::drawFloor(Batch& out, const Piece& piece, const mat4& place) const {
    const Picture& picture = game().part<Atlas>().get(piece.picture);
    const Plane plane = groundOf(place);
    const Rect whole = Rect::around(vec2(0), {piece.size.x, piece.size.z});
    if (piece.tile <= 0) return out.sliced(plane, picture, whole, {shade()}, Scenery::textPixel);
    const int parts = std::max(1, static_cast<int>(piece.tile / finest));
    for (float y = whole.min.y; y < whole.max.y; y += piece.tile)
        for (float x = whole.min.x; x < whole.max.x; x += piece.tile) {
            const Rect tile{{x, y}, vec2(x, y) + piece.tile};
            const vec2 seen = glm::min((whole.max - tile.min) / piece.tile, vec2(1));
            for (int i = 0; i < parts * parts; ++i) {
                const vec2 from = vec2(i % parts, i / parts) / static_cast<float>(parts);
                const Rect part{from, glm::min(from + 1.0f / static_cast<float>(parts), seen)};
                const int before = out.size();
                if (!part.isEmpty()) out.cropped(plane, picture, tile, part, {shade()});
                for (Vertex& corner : out.since(before)) corner.colour = Batch::dyed(corner.colour, lightAt(corner.at));
            }
        }
}

void Mesh::drawFloors(Batch& out, bool solid) const {
    const bool isWhole = shade().a >= 1;
    for (const Piece& piece : pieces_)
        if (piece.size.y <= 0 && !piece.picture.empty() && (piece.solid && isWhole) == solid)
            drawFloor(out, piece, transform().toWorld() * piece.place);
}

void Mesh::drawShadows(Batch& out) const {
    for (const Piece& piece : pieces_) {
        if (piece.shadow.empty()) continue;
        const Picture& shadow = game().part<Atlas>().get(piece.shadow);
        const vec2 rim = vec2(shadow.border.x, shadow.border.y) * Scenery::textPixel;
        Plane ground = groundOf(transform().toWorld() * piece.place);
        // The light comes from the far left, however the block is turned.
        ground.origin += vec3(0.16f, 0, -0.26f) * std::max(piece.size.y, 0.5f);
        out.sliced(ground, shadow, Rect::around(vec2(0), vec2(piece.size.x, piece.size.z) + rim), {shade()},
                   Scenery::textPixel);
    }
}

namespace {

/// A point on the rim of a block with round corners, seen from above, and the direction that leads straight out there.
struct Rim {
    vec2 at, out;
};

/// The whole rim, counterclockwise from the near right corner.
std::vector<Rim> rimOf(vec2 half) {
    constexpr int pieces = 4;  // of each corner
    // Slightly rounder than the picture on top, or the ground would show between its corners and the sides.
    const float radius = std::min({16 * Scenery::textPixel, half.x, half.y});
    std::vector<Rim> rim;
    for (const vec2 corner : {vec2(1, -1), vec2(1, 1), vec2(-1, 1), vec2(-1, -1)})
        for (int piece = 0; piece <= pieces; ++piece) {
            // A quarter of a turn, whose middle points to the corner.
            const float turn = (static_cast<float>(piece) / pieces - 0.5f) * glm::half_pi<float>();
            const vec2 way = corner * std::sqrt(0.5f);
            const vec2 out(way.x * std::cos(turn) - way.y * std::sin(turn),
                           way.x * std::sin(turn) + way.y * std::cos(turn));
            rim.push_back({corner * (half - radius) + out * radius, out});
        }
    return rim;
}

/// Sides that face the camera and the left are brightest.
Colour lit(Colour colour, vec3 outwards) {
    const float light = 0.84f + 0.16f * glm::dot(glm::normalize(outwards), vec3(-0.6f, 0, -0.8f));
    return {colour.r * light, colour.g * light, colour.b * light, colour.a};
}

}  // namespace

void Mesh::drawBlocks(Batch& out) const {
    Atlas& atlas = game().part<Atlas>();
    for (const Piece& piece : pieces_) {
        if (piece.size.y <= 0) continue;
        const mat4 place = transform().toWorld() * piece.place;
        const vec2 half = vec2(piece.size.x, piece.size.z) * 0.5f;
        if (!piece.front.empty()) {
            const Picture& front = atlas.get(piece.front);
            const std::vector<Rim> rim = rimOf(half);
            const auto corner = [&](const Rim& point, float height, float across) {
                return Batch::Corner{vec3(place * vec4(point.at.x, height * piece.size.y, point.at.y, 1)),
                                     {across, height},
                                     lit(shade(), vec3(place * vec4(point.out.x, 0, point.out.y, 0)))};
            };
            // The graphics card skips the sides that face away.
            for (std::size_t i = 0; i < rim.size(); ++i) {
                const Rim &left = rim[i], &right = rim[(i + 1) % rim.size()];
                out.quad(front, {corner(left, 1, 0.4f), corner(right, 1, 0.6f), corner(right, 0, 0.6f),
                                 corner(left, 0, 0.4f)});
            }
        }
        if (!piece.picture.empty())
            out.sliced(groundOf(place, piece.size.y), atlas.get(piece.picture), Rect::around(vec2(0), half * 2.0f),
                       {shade()}, Scenery::textPixel);
    }
}
