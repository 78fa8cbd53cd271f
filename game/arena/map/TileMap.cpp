/*
 * Turns the XML text of a map into cell numbers. TileMap::load finds and reads the file, parse
 * checks the four sizes and makes room for the cells, and readCells fills them from the
 * comma-separated text. A bad size or a value that is no number rejects the whole map, so callers
 * get a complete map or none.
 */
#include "game/arena/map/TileMap.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"
#include "engine/object/Game.h"

/// The first and last lines are empty, and each row of cells ends with a comma.
static bool readCells(std::string_view text, TileMap& map) {
    const auto lines = split(text, '\n');
    for (std::size_t row = 1; row + 1 < lines.size(); ++row) {
        const auto values = split(lines[row], ',');
        for (std::size_t column = 0; column + 1 < values.size(); ++column) {
            const ivec2 cell(column, row - 1);
            int value = 0;
            if (!::parse(trimmed(values[column]), value)) return false;
            // Values beyond the declared size are still parsed, but not stored. Cells for which
            // the text has no value keep the 0 from the resize and count as free.
            if (map.holds(cell)) map.at(cell) = value;
        }
    }
    return true;
}

std::optional<TileMap> TileMap::parse(std::string_view file) {
    pugi::xml_document document;
    if (!document.load_buffer(file.data(), file.size())) return std::nullopt;
    const pugi::xml_node top = document.child("map");
    TileMap map;
    for (const auto& [name, value] :
         {std::pair("width", &map.width), std::pair("height", &map.height), std::pair("tilewidth", &map.tilewidth),
          std::pair("tileheight", &map.tileheight)}) {
        // The limit keeps the allocation below at a million cells at most, however large the
        // numbers in the file.
        constexpr int most = 1000;
        if (!::parse(top.attribute(name).value(), *value) || *value < 1 || *value > most) return std::nullopt;
    }
    map.cells.resize(static_cast<std::size_t>(map.width) * static_cast<std::size_t>(map.height));
    const bool isRead = readCells(top.child("layer").child("data").text().get(), map);
    return isRead ? std::optional(std::move(map)) : std::nullopt;
}

std::optional<TileMap> TileMap::load(int id) {
    const std::string path = "map/map" + std::to_string(id);
    const auto file = Game::current().part<Assets>().find(path, ".tmx");
    const auto text = file ? readFile(*file) : std::nullopt;
    auto map = text ? parse(*text) : std::nullopt;
    if (!map) fault((text ? "no map can be read from '" : "there is no map '") + path + "'");
    return map;
}
