/*
 * Collects the pictures to be packed from tables and drawings into one list, in which a name
 * occurs once. `Reader` takes its steps in a fixed order, since a later table may build on
 * pictures that an earlier step added: `known_` leads from a name to a place in `all_`, and
 * `lay()` copies the layers found there. Colours come first, because drawings and skill tiles need
 * them. A mistake is reported and clears `sound_`, but reading goes on to find further ones; the
 * list is handed out only if nothing failed.
 */
#include "tools/pack/Tables.h"

#include <map>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"
#include "tools/table/Table.h"

namespace {

constexpr int gameHeader = 4;    // header lines in tables that the game reads too
constexpr float heroSide = 128;  // the largest size at which the family's files look good on a fine screen
constexpr float heroOutline = 3.5f;
constexpr float skillSide = 96;
// Negative is up, so the drawing sits a little above the tile's middle.
const Layer onTile{.size = 0.78f, .centre = {0, -0.03f}};
// Reaches from 0.12 to 0.48 rightwards and from 0.09 to 0.45 downwards, so it stays inside the
// picture, whose edge is at 0.5.
const Layer inCorner{.size = 0.36f, .centre = {0.3f, 0.27f}};

/// A picture with the layer `part` becomes the layer `whole` of another picture: returns where `part` lies in that.
Layer within(const Layer& whole, Layer part) {
    // Since y points down, this rotation is clockwise, as `turn` demands. For a whole of size 0.5
    // at (0.2, 0), turned by 90, a part of size 0.5 at (0.4, 0) is first scaled to (0.2, 0), then
    // turned to (0, 0.2), and ends at (0.2, 0.2) with size 0.25 and turn 90.
    const float angle = glm::radians(whole.turn), cosine = std::cos(angle), sine = std::sin(angle);
    const vec2 at = part.centre * whole.size;
    part.centre = whole.centre + vec2(at.x * cosine - at.y * sine, at.x * sine + at.y * cosine);
    part.size *= whole.size;
    part.turn += whole.turn;
    return part;
}

class Reader {
public:
    Reader(const std::filesystem::path& assets, const std::filesystem::path& family)
        : assets_(assets), pictures_(assets / "pictures"), tables_(assets / "CSV"), family_(family) {}

    std::optional<std::vector<Wanted>> read() {
        if (!std::filesystem::exists(family_)) fail(family_.string() + ": not installed; npm ci installs it");
        readColours();
        readDrawings();
        readHeroes();
        readNames();
        readSkills();
        // Comes last, when all names are known. The table is declared in the loop's head so that
        // it outlives the rows, which are only referred to.
        for (const Table props(tables_ / "prop_config.tsv"); const Table::Row& row : rowsOf(props))
            if (!known_.contains(row["propSprite"]))
                fail(row.line() + ": there is no picture " + std::string(row["propSprite"]));
        if (!sound_) return {};
        // Empties the reader, so `read()` can be called only once.
        return std::move(all_);
    }

private:
    void fail(const std::string& message) {
        fault(message);
        sound_ = false;
    }

    const std::vector<Table::Row>& rowsOf(const Table& table) {
        sound_ &= table.isThere();
        return table.rows();
    }

    void readColours() {
        for (const Table colours(pictures_ / "colours.tsv"); const Table::Row& row : rowsOf(colours)) {
            // The sheet has a rule for each of the three classes that a drawing may use: "ff8800"
            // under `light` gives ".light{stop-color:#ff8800;fill:#ff8800}". `valid` serves only
            // as a check; the text itself goes into the sheet.
            std::string& sheet = colours_[std::string(row["name"])];
            for (const char* part : {"light", "strong", "dark"}) {
                const std::string colour(row[part]);
                Colour valid;
                if (!parse(colour, valid)) fail(row.line() + ": " + part + " is no colour: " + colour);
                sheet += "." + std::string(part) + "{stop-color:#" + colour + ";fill:#" + colour + "}";
            }
            if (!row["skills"].empty()) colourOfSkills_[std::string(row["skills"])] = row["name"];
        }
    }

    void readDrawings() {
        std::map<std::string, std::filesystem::path, std::less<>> left;  // by name, whatever subfolder they are in
        // Only SVG files reach `emplace`, which refuses a second file of the same name even from
        // another subfolder, as pictures are known by name alone.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(pictures_))
            if (const auto& file = entry.path(); file.extension() == ".svg" && !left.emplace(file.stem(), file).second)
                fail(file.string() + ":1: there is another " + file.filename().string());
        for (const Table drawings(pictures_ / "own.tsv"); const Table::Row& row : rowsOf(drawings)) {
            const std::string name(row["name"]);
            // Taking the entry out makes a second row for the same drawing fail, and leaves in
            // `left` just the drawings without a row.
            const auto drawing = left.extract(name);
            if (!drawing) {
                fail(row.line() + ": there is no " + name + ".svg, or it has a row already");
                continue;
            }
            const std::filesystem::path& file = drawing.mapped();
            Wanted wanted{name, row.line(), {{file}}};
            int side = 0;
            // The order must be that of the components of `Wanted::border`.
            for (const char* border : {"left", "top", "right", "bottom"})
                sound_ &= row.read(border, wanted.border[side++]);
            sound_ &= row.read("detail", wanted.detail);
            if (row["colours"].empty())
                add(wanted);
            else
                addColoured(wanted, row["colours"]);
        }
        // Drawings without a row are packed with the defaults of `Wanted`: their own size, no
        // borders.
        for (const auto& [name, file] : left) add({name, file.string() + ":1", {{file}}});
    }

    // A drawing "button" with the colours "red blue" becomes "button_red" and "button_blue"; there
    // is no plain "button" then. `wanted` needs its one layer already, and is reused because each
    // round replaces both name and stylesheet.
    void addColoured(Wanted wanted, std::string_view colours) {
        const std::string name = wanted.name;
        for (const std::string_view colour : split(colours, ' ')) {
            const auto sheet = colours_.find(colour);
            if (sheet == colours_.end()) return fail(wanted.line + ": there is no colour " + std::string(colour));
            wanted.name = name + "_" + std::string(colour);
            wanted.layers.front().colours = sheet->second;
            add(wanted);
        }
    }

    void readNames() {
        for (const Table names(pictures_ / "names.tsv"); const Table::Row& row : rowsOf(names)) {
            Wanted wanted{std::string(row["name"]), row.line()};
            // Another name for a drawing of ours keeps its size and borders.
            const auto same = known_.find(row["picture"]);
            // With a size of its own, even a single known picture goes the other way: only its
            // layers are taken over, not its borders or detail.
            if (same != known_.end() && row["size"].empty()) {
                wanted = all_[same->second];
                wanted.name = row["name"];
                wanted.line = row.line();
            } else {
                wanted.side = 64;
                sound_ &= row.read("size", wanted.side);
                sound_ &= row.read("outline", wanted.outline);
                wanted.layers = layersOf(row, row["picture"]);
            }
            add(std::move(wanted));
        }
    }

    /// Each hero has two pictures: one running about, with an outline, and one standing in panels, so large that it
    /// needs none.
    void readHeroes() {
        const Table skins(tables_ / "skin.tsv", gameHeader);
        // Walks through the same table once for each prefix, so all running heroes come before all
        // portraits.
        const auto addAll = [&](std::string_view prefix, float outline) {
            for (const Table::Row& row : rowsOf(skins))
                add({.name = std::string(prefix) + std::string(row["skinId"]),
                     .line = row.line(),
                     .layers = layersOf(row, row["picture"]),
                     .side = heroSide,
                     .outline = outline});
        };
        addAll("char_", heroOutline);
        addAll("portrait_", 0);
    }

    // Each skill's picture lies on a tile in the colour of its family, and so does its card. The suffixes "_2" and up
    // stand for the skill's levels. Weapons that only one hero has lie on tiles, too.
    void readSkills() {
        std::map<std::string, std::vector<Layer>, std::less<>> pictures;
        for (const Table icons(pictures_ / "skills.tsv"); const Table::Row& row : rowsOf(icons))
            pictures[std::string(row["icon"])] = layersOf(row, row["picture"]);
        const auto addTile = [&](const Table::Row& row, std::string icon, std::string_view family) {
            // Several rows may share an icon; the first one makes the tile and the card. An icon
            // that an earlier table named keeps that picture.
            if (known_.contains(icon)) return;
            Wanted wanted{icon, row.line(), {}, skillSide};
            const auto colour = colourOfSkills_.find(family);
            if (colour == colourOfSkills_.end()) return fail(row.line() + ": no colour for " + std::string(family));
            // An empty place changes nothing, so the tile fills the whole picture. It has to be
            // the first layer, since the others lie on it.
            lay(wanted.layers, {}, "tile_" + colour->second);
            std::string level;
            // "sword_3" gives the level "level_3" and the icon "sword", under which skills.tsv
            // lists the picture for all levels. Only one digit is understood, and something must
            // stand before the "_". `wanted.name` was set earlier and keeps the suffix.
            if (icon.size() > 2 && icon[icon.size() - 2] == '_' && std::isdigit(icon.back())) {
                level = "level_" + icon.substr(icon.size() - 1);
                icon.resize(icon.size() - 2);
            }
            const auto picture = pictures.find(icon);
            if (picture == pictures.end()) return fail(row.line() + ": skills.tsv has no picture for " + icon);
            for (const Layer& layer : picture->second) wanted.layers.push_back(within(onTile, layer));
            if (!level.empty()) lay(wanted.layers, inCorner, level);
            Wanted card = all_[known_["card_" + colour->second]];
            // Has to happen before `wanted` is moved away. The card is a copy, as adding to `all_`
            // may move its elements.
            card.name = "card_" + wanted.name;
            add(std::move(wanted));
            add(std::move(card));
        };
        for (const Table skills(tables_ / "skill.tsv", gameHeader); const Table::Row& row : rowsOf(skills))
            addTile(row, std::string(row["icon"]), row["family"]);
        // Skills went first, so an icon that both tables use has the colour of the skill's family.
        // Empty and "-1" both mean that there is no weapon to show.
        for (const Table skins(tables_ / "skin.tsv", gameHeader); const Table::Row& row : rowsOf(skins))
            if (!row["wuqi_icon"].empty() && row["wuqi_icon"] != "-1")
                addTile(row, std::string(row["wuqi_icon"]), "weapons");
    }

    // Reads "gem 0.7 -0.2 0.1 15, coin": for each layer its picture, size, position and rotation.
    std::vector<Layer> layersOf(const Table::Row& row, std::string_view text) {
        std::vector<Layer> layers;
        for (const std::string_view piece : split(text, ',')) {
            const auto words = split(trimmed(piece), ' ');
            Layer place;
            // In the order of the words. Values left out keep the defaults of `Layer`: "coin"
            // alone fills the picture, while "gem 0.7 -0.2 0.1 15" has size 0.7, lies at (-0.2,
            // 0.1) and is turned by 15 degrees.
            const std::array<float*, 4> values{&place.size, &place.centre.x, &place.centre.y, &place.turn};
            bool good = words.size() <= values.size() + 1;
            for (std::size_t i = 1; good && i < words.size(); ++i) good = parse(words[i], *values[i - 1]);
            if (!good)
                fail(row.line() + ": not a picture, its size, place and turn: " + std::string(piece));
            else if (!lay(layers, place, words.front()))
                fail(row.line() + ": there is no picture " + std::string(words.front()));
        }
        return layers;
    }

    // Adds a layer: a picture that is already known, or a file of the family.
    bool lay(std::vector<Layer>& layers, Layer place, std::string_view name) {
        // A known picture goes before a file of the same name. Its layers are copied at once, so
        // the layers in `all_` always name files and never other pictures, and nothing can contain
        // itself.
        if (const auto known = known_.find(name); known != known_.end()) {
            for (const Layer& layer : all_[known->second].layers) layers.push_back(within(place, layer));
            return true;
        }
        place.file = family_ / (std::string(name) + ".webp");
        // Adds nothing on failure and leaves the report to the caller, who knows the row.
        if (name.empty() || !std::filesystem::exists(place.file)) return false;
        layers.push_back(std::move(place));
        return true;
    }

    void add(Wanted wanted) {
        // The size before the push is the index that the new picture gets, so both steps belong
        // together. Indices stay valid when `all_` grows; pointers would not.
        const auto [before, isNew] = known_.emplace(wanted.name, all_.size());
        if (!isNew) return fail(wanted.line + ": " + wanted.name + " is already named at " + all_[before->second].line);
        all_.push_back(std::move(wanted));
    }

    std::filesystem::path assets_, pictures_, tables_, family_;
    // The first leads from a colour's name to its stylesheet, the second from a family of skills
    // to the name of its colour.
    std::map<std::string, std::string, std::less<>> colours_, colourOfSkills_;
    std::vector<Wanted> all_;
    std::map<std::string, std::size_t, std::less<>> known_;
    // Once false, it stays false.
    bool sound_ = true;
};

}  // namespace

std::optional<std::vector<Wanted>> readTables(const std::filesystem::path& assets,
                                              const std::filesystem::path& family) {
    return Reader(assets, family).read();
}
