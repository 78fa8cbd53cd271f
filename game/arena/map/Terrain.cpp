#include "game/arena/map/Terrain.h"

#include "engine/draw/world/Mesh.h"
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "game/arena/AgeManager.h"
#include "game/arena/map/GrassMapController.h"
#include "game/arena/map/MapRandomer.h"
#include "game/arena/map/TileMapManager.h"

static const Registered<Terrain> registeredTerrain{"Terrain"};
static const Registered<TileSet> registeredTileSet{"TileSet"};
static const Registered<Block> registeredBlock{"Block"};

Fields TileSet::fields() {
    const auto piece = [](std::string_view name, Kind kind) {
        return Field{name, Names::asset, fields::readAs<TemplateName>, [kind](Component& to, const void* value) {
                         static_cast<TileSet&>(to).pieces.at(kind) = *static_cast<const TemplateName*>(value);
                     }};
    };
    return Fields{piece("wall", wall),
                  piece("fence", fence),
                  piece("pond", pond),
                  piece("tree", tree),
                  piece("rock", rock),
                  piece("plant", plant),
                  field("outside", &TileSet::outside),
                  field("beyond", &TileSet::beyond)};
}

void Terrain::onCreate() {
    const TileMap* map = TileMapManager::Instance()->drawn(map_);
    Object* look =
        game().part<Templates>().copy(AgeManager::Instance()->getArenaLook(), &object(), {0, MapRandomer::ground, 0});
    if (!map || !look) return;
    const TileSet& set = *look->get<TileSet>();
    surround(set, *map);
    strew(*look, *map);
    auto pieces = set.pieces;
    pieces[TileSet::landmark] = landmark_;
    plantGrass(*map);
    for (const Patch& patch : patchesOf(*map))
        if (patch.kind > 0 && patch.kind < TileSet::count) raise(pieces.at(patch.kind), patch, *map);
    GrassMapController::Instance()->Init(object());
}

bool Terrain::areAll(const TileMap& map, const Patch& patch) {
    for (int row = 0; row < patch.size.y; ++row)
        for (int column = 0; column < patch.size.x; ++column) {
            const ivec2 cell = patch.first + ivec2(column, row);
            if (!map.holds(cell) || map.at(cell) != patch.kind) return false;
        }
    return true;
}

/// Divides the map into patches, starting at the upper left, each as large as possible. Trees and similar things only
/// form squares.
std::vector<Terrain::Patch> Terrain::patchesOf(TileMap map) {
    std::vector<Patch> patches;
    const auto isAll = [&map](int kind, ivec2 from, ivec2 size) { return areAll(map, {kind, from, size}); };
    for (int row = 0; row < map.height; ++row)
        for (int column = 0; column < map.width; ++column) {
            const ivec2 first(column, row);
            const int kind = map.at(first);
            if (kind == TileSet::ground) continue;
            ivec2 size(1);
            while (isAll(kind, first, size + 1)) ++size.x, ++size.y;
            if (kind <= TileSet::pond || kind == TileSet::landmark) {
                while (isAll(kind, first, size + ivec2(1, 0))) ++size.x;
                while (isAll(kind, first, size + ivec2(0, 1))) ++size.y;
            }
            patches.push_back({kind, first, size});
            for (int taken = 0; taken < size.x * size.y; ++taken)
                map.at(first + ivec2(taken % size.x, taken / size.x)) = TileSet::ground;
        }
    return patches;
}

/// A wall that meets another one extends into it by `joint` and lies lower by `sunk`, which hides the gap between their
/// round corners.
static constexpr float joint = 0.3f, sunk = 0.04f;

Rect Terrain::joined(const Patch& patch, const TileMap& map) {
    const ivec2 first = patch.first, end = first + patch.size;
    Rect area{vec2(first), vec2(end)};
    if (patch.kind > TileSet::fence) return area;
    const auto isWall = [&](ivec2 from, ivec2 size) { return areAll(map, {patch.kind, from, size}); };
    if (isWall(first - ivec2(1, 0), {1, patch.size.y})) area.min.x -= joint;
    if (isWall(first - ivec2(0, 1), {patch.size.x, 1})) area.min.y -= joint;
    if (isWall({end.x, first.y}, {1, patch.size.y})) area.max.x += joint;
    if (isWall({first.x, end.y}, {patch.size.x, 1})) area.max.y += joint;
    return area;
}

void Terrain::raise(TemplateName piece, const Patch& patch, const TileMap& map) {
    Object* made = piece.empty() ? nullptr : game().part<Templates>().copy(piece, &object());
    if (!made) return;
    const Rect area = joined(patch, map);
    const vec2 size = area.size(), middle = area.centre() - vec2(map.width, map.height) * 0.5f;
    const vec2 grown = size - vec2(patch.size);  // two walls that meet must differ in height
    const float height = MapRandomer::ground - sunk * (grown.x > 0 ? 2.0f : grown.y > 0 ? 1.0f : 0.0f);
    made->transform().setPosition({middle.x, height, -middle.y});
    if (Block* block = made->get<Block>())
        block->setSize(size);
    else if (patch.kind != TileSet::landmark)
        made->transform().setScale(made->transform().scale() * size.x);
}

/// Plants the grass in two groups, north and south, so that each mesh is small enough to be rebuilt while a hero walks
/// through it.
void Terrain::plantGrass(const TileMap& map) {
    const Object* groups = object().child("grass");
    for (int i = 0; groups && i < map.width * map.height; ++i) {
        const ivec2 cell(i % map.width, i / map.width);
        if (map.at(cell) != TileSet::grass) continue;
        Object& group = groups->at(cell.y < map.height / 2 ? "grass1" : "grass2");
        const vec2 at = vec2(cell) + 0.5f - vec2(map.width, map.height) * 0.5f;
        game().part<Templates>().copy("prefab/Obstacle/part/GrassTile"_template, &group, {at.x, 0, -at.y});
    }
}

/// Scatters small decorations on free ground, so that no path looks empty. Each kind is used in many places; all are
/// merged into the ground's mesh, and none overlap.
void Terrain::strew(const Object& look, TileMap map) const {
    constexpr int cellsForOne = 45;  // for each kind
    const Object* kinds = look.child("strewn");
    if (!kinds) return;
    const vec2 whole(map.width, map.height);
    Random chance(map_);
    for (Object* kind : kinds->children())
        for (int i = map.width * map.height / cellsForOne; i > 0; --i) {
            const Mesh& piece = *kind->get<Mesh>();
            const vec2 size(piece.size().x, piece.size().z);
            const vec2 corner(chance.real(0, whole.x - size.x), chance.real(0, whole.y - size.y));
            const ivec2 first(corner), cells = ivec2(corner + size) - first + 1;
            if (!areAll(map, {TileSet::ground, first, cells})) continue;
            for (int taken = 0; taken < cells.x * cells.y; ++taken)
                map.at(first + ivec2(taken % cells.x, taken / cells.x)) = TileSet::count;
            const vec2 at = corner + (size - whole) * 0.5f;
            kind->transform().setPosition({at.x, 0, -at.y});
            look.at<Mesh>("ground").take(piece);
        }
}

/// Builds a wall around the map, with plants behind it.
void Terrain::surround(const TileSet& look, const TileMap& map) {
    Templates& templates = game().part<Templates>();
    const vec2 half = vec2(map.width, map.height) * 0.5f;
    constexpr float seen = 40;  // width of the visible area beyond the wall, for the widest view
    look.object().at<Mesh>("ground").setSize({half.x * 2, 0, half.y * 2});
    for (const vec2 side : {vec2(0, 1), vec2(0, -1), vec2(1, 0), vec2(-1, 0)}) {
        const vec2 at = side * (half + 0.5f);
        Object* rim = templates.copy(look.pieces[TileSet::wall], &object(),
                                     {at.x, MapRandomer::ground - (side.x == 0 ? 0 : sunk), at.y});
        if (!rim) return;
        rim->get<Block>()->setSize(side.x == 0 ? vec2(half.x * 2 + 2, 1) : vec2(1, half.y * 2 + 2 * joint));
        rim->setTag("Walls");  // only now, as a long "Wall" is turned to lie along its rim

        const vec2 middle = side * (half + seen / 2);
        Object* ground = templates.copy(look.outside, &object(), {middle.x, MapRandomer::ground, middle.y});
        if (!ground) return;
        ground->get<Mesh>()->setSize(side.x == 0 ? vec3((half.x + seen) * 2, 0, seen) : vec3(seen, 0, half.y * 2));
    }
    constexpr float nearest = 2.5f, farthest = 12, apart = 3.2f;
    Random chance(map_);
    for (float x = -half.x - farthest; x <= half.x + farthest; x += apart)
        for (float z = -half.y - farthest; z <= half.y + farthest; z += apart) {
            const vec2 at = vec2(x, z) + vec2(chance.real(-1, 1), chance.real(-1, 1));
            const bool isOutside = std::abs(at.x) > half.x + nearest || std::abs(at.y) > half.y + nearest;
            if (isOutside) templates.copy(look.beyond, &object(), {at.x, MapRandomer::ground, at.y});
        }
}

void Block::setSize(vec2 size) {
    if (object().tag() == "Wall" && size.x > size.y) {
        std::swap(size.x, size.y);
        transform().setAngles({0, 90, 0});
    }
    if (size.x > 1 && object().tag() == "Wall") object().setTag("Walls");
    // Heroes are wider than their colliders, so walls need some extra room to keep them apart.
    constexpr float room = 0.2f;
    if (BoxCollider* box = object().get<BoxCollider>()) box->setSize({size.x + room, box->size().y, size.y + room});
    for (Mesh* mesh : object().allInChildren<Mesh>())  // other meshes lie on top of it
        mesh->setSize({size.x, &mesh->object() == &object() ? height_ : 0, size.y});
}
