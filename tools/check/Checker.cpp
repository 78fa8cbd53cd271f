#include "tools/check/Checker.h"

#include <optional>
#include <regex>

#include "engine/base/Assets.h"
#include "engine/base/Letters.h"
#include "engine/base/Parse.h"
#include "engine/base/TypeName.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Font.h"
#include "engine/motion/Clips.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "game/ui/UIManager.h"

namespace {

constexpr int headerLines = 4;  // of a table that tells the kinds of its columns: names, meanings, defaults, kinds
constexpr int kindLine = 3;
constexpr std::string_view endings = ".xml";

struct Language {
    std::string_view column, font;
};
constexpr Language languages[]{
    {"ChineseSimplified", "zh_cn"},  {"English", "en"},  {"Portuguese", "pt"}, {"Spanish", "es"}, {"Russian", "ru"},
    {"ChineseTraditional", "zh_tw"}, {"Japanese", "ja"}, {"Korean", "ko"}};

std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder, std::string_view ending) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == ending) files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

/// Whether a cell is such a value; an empty one stands for the default.
bool isOf(std::string_view kind, const std::string& cell) {
    static const std::regex whole("-?[0-9]+"), real("-?[0-9]+(\\.[0-9]+)?"), list("[0-9]+([;.][0-9]+)*");
    if (cell.empty() || kind.empty() || kind == "text") return true;
    if (kind == "template") return Assets().find(cell, endings).has_value();
    if (kind == "sound") return Assets().find("Sound/" + cell, ".ogg").has_value();
    if (kind == "component") return ComponentType::named(cell) != nullptr;
    return std::regex_match(cell, kind == "int" ? whole : kind == "real" ? real : list);
}

/// The places that a text leaves for values, "{0}" and its like, in order.
std::vector<std::string> placesIn(const std::string& text) {
    static const std::regex place("\\{[0-9]\\}");
    std::vector<std::string> all(std::sregex_token_iterator(text.begin(), text.end(), place), {});
    std::ranges::sort(all);
    return all;
}

}  // namespace

std::vector<Problem> Checker::check() {
    readTexts();
    checkTables();
    checkTemplates();
    checkClips();
    checkCode();
    checkPanels();
    return std::move(problems_);
}

void Checker::tell(const std::filesystem::path& file, int line, std::string message) {
    problems_.push_back({file.string(), line, std::move(message)});
}

// Tables

int Checker::Table::column(std::string_view name) const {
    const auto found = std::ranges::find(lines.front(), name);
    return found == lines.front().end() ? -1 : static_cast<int>(found - lines.front().begin());
}

Checker::Table Checker::read(const std::filesystem::path& file) const {
    Table table{file, {}};
    const std::string text = readFile(file).value_or("");
    for (std::string_view line : split(text, '\n')) {
        auto& cells = table.lines.emplace_back();
        for (std::string_view cell : split(line, '\t')) cells.emplace_back(cell);
    }
    return table;
}

void Checker::readTexts() {
    const Table table = read(root_ / "CSV/language.tsv");
    const int id = table.column("id");
    for (std::size_t i = headerLines; i + 1 < table.lines.size(); ++i) {
        const auto& cells = table.lines[i];
        if (static_cast<int>(cells.size()) > id && !texts_.insert(cells[id]).second)
            tell(table.file, static_cast<int>(i) + 1, "the text '" + cells[id] + "' is there twice");
    }
}

void Checker::checkTables() {
    for (const auto& file : filesIn(root_ / "CSV", ".tsv")) {
        Table table = read(file);
        if (table.lines.back() != std::vector<std::string>{""})
            tell(file, static_cast<int>(table.lines.size()), "the last line has no line feed, so the game loses it");
        else
            table.lines.pop_back();
        if (table.lines.size() < 2) tell(file, 1, "the table has no rows");
        checkKinds(table);
        if (file.stem() == "language") checkTexts(table);
    }
}

void Checker::checkKinds(const Table& table) {
    if (table.lines.size() <= kindLine || table.lines[kindLine].front() != "text") return;
    const auto &names = table.lines.front(), &kinds = table.lines[kindLine];
    for (std::size_t i = headerLines; i < table.lines.size(); ++i) {
        const auto& cells = table.lines[i];
        const int line = static_cast<int>(i) + 1;
        if (cells.size() != names.size())
            tell(table.file, line, std::to_string(cells.size()) + " cells instead of " + std::to_string(names.size()));
        for (std::size_t c = 0; c < std::min(cells.size(), kinds.size()); ++c)
            if (!isOf(kinds[c], cells[c])) tell(table.file, line, names[c] + " is no " + kinds[c] + ": " + cells[c]);
    }
}

void Checker::checkTexts(const Table& table) {
    const int english = table.column("English");
    for (std::size_t i = headerLines; i < table.lines.size(); ++i) {
        const auto& cells = table.lines[i];
        for (const auto& [column, font] : languages) {
            const int line = static_cast<int>(i) + 1, at = table.column(column);
            if (at < 0 || at >= static_cast<int>(cells.size()) || cells[at].empty()) {
                tell(table.file, line, "no " + std::string(column));
                continue;
            }
            if (placesIn(cells[at]) != placesIn(cells[english]))
                tell(table.file, line, std::string(column) + " has other places for values than English");
            checkGlyphs(cells[at], font, table, line);
        }
    }
}

void Checker::checkGlyphs(std::string_view text, std::string_view language, const Table& table, int line) {
    Font& font = Game::current().part<Fonts>().of(language);
    for (std::size_t at = 0; at < text.size();) {
        const auto [code, length] = firstLetter(text.substr(at));
        at += length;
        if (font.has(code)) continue;
        std::array<char, 16> hex;
        std::snprintf(hex.data(), hex.size(), "U+%04X", static_cast<unsigned>(code));
        tell(table.file, line, "no letter " + std::string(hex.data()) + " in the font of " + std::string(language));
    }
}

// Templates

void Checker::checkTemplates() {
    for (const auto& file : filesIn(root_, endings)) {
        if (file.parent_path().filename() == "clips") continue;
        const auto read = Template::read(file, problems_);
        if (!read) continue;
        // A piece of an interface asks for actions of whoever it becomes a part of.
        isPiece_ = *std::filesystem::relative(file, root_).begin() == "prefab";
        if (file.parent_path().filename() == "scenes") {
            const Template::Node world{.children = read->nodes()};
            checkNode({&world});
        } else if (file.parent_path().filename() == "UIPanels") {
            Template::Node panel = read->nodes().front();
            panel.components.push_back({&typeOf<OpenPanel>(), {}});
            checkNode({&panel});
        } else {
            checkNode({&read->nodes().front()});
        }
    }
}

void Checker::checkNode(const Line& line) {
    for (const Template::ComponentData& data : line.back()->components)
        for (const Template::Setting& setting : data.settings) checkSetting(line, setting);
    for (const Template::Node& child : line.back()->children) {
        Line below = line;
        below.push_back(&child);
        checkNode(below);
    }
}

/// Whether a component on one of these objects does that for a button.
static bool canDo(std::span<const Template::Node* const> line, std::string_view action) {
    return std::ranges::any_of(line, [action](const Template::Node* node) {
        return std::ranges::any_of(node->components, [action](const Template::ComponentData& data) {
            return std::ranges::find(data.type->actions, action, &Action::name) != data.type->actions.end();
        });
    });
}

/// The object at a path from the last of the line, or none. No answer where it leads above the first: what lies there
/// is not known here.
static std::optional<const Template::Node*> follow(std::span<const Template::Node* const> line, std::string_view path) {
    if (path == ".") return line.back();
    for (; path.starts_with("../"); path.remove_prefix(3)) {
        line = line.first(line.size() - 1);
        if (line.empty()) return std::nullopt;
    }
    const Template::Node* at = path.starts_with('/') ? line.front() : line.back();
    if (path.starts_with('/')) path.remove_prefix(1);
    if (path.empty()) return at;
    for (std::string_view name : split(path, '/')) {
        const auto child = std::ranges::find(at->children, name, &Template::Node::name);
        if (child == at->children.end()) return nullptr;
        at = &*child;
    }
    return at;
}

/// Whether an object has what a field wants of the one that it names.
static bool suits(const Template::Node& node, const Field& field) {
    Object& object = Game::current().world().addObject(node.name);
    object.hide();  // so that its components do not come to life
    for (const Template::ComponentData& data : node.components) object.add(*data.type);
    const bool suits = field.targetAt(object) != nullptr;
    object.destroy();
    return suits;
}

void Checker::checkSetting(const Line& line, const Template::Setting& setting) {
    const std::string& name = setting.text;
    const auto missing = [&](const std::string& what) {
        tell(*setting.file, setting.line, "there is no " + what + " '" + name + "'");
    };
    if (name.empty()) return;
    switch (setting.field->names) {
        case Names::picture:  // some fields take several
            for (const std::string_view one : split(name, ','))
                if (!Game::current().part<Atlas>().find(trimmed(one))) missing("picture");
            break;
        case Names::text:
            if (!texts_.contains(name)) missing("text");
            break;
        case Names::sound:
            if (!Assets().find(name, ".ogg")) missing("sound");
            break;
        case Names::asset:
            if (!Assets().find(name, endings)) missing("template");
            break;
        case Names::action:
            if (!isPiece_ && !canDo(line, name)) missing("action");
            break;
        case Names::path:
            if (const auto found = follow(line, name); found && !*found)
                missing("object at");
            else if (found && !suits(**found, *setting.field))
                missing(typeName(*setting.field->target) + " at");
            break;
        case Names::nothing:
            break;
    }
}

void Checker::checkClips() {
    for (const auto& file : filesIn(root_ / "clips", endings)) ClipSet::read(file, problems_);
}

/// Texts that code asks for by a fixed id.
void Checker::checkCode() {
    static const std::regex asked(
        "(?:getLanguageByTID|getLanguageByTIDWithLine|showTipOfTID|[^.\\w]text)\\(\"(\\w+)\"\\)");
    for (const char* ending : {".cpp", ".h"})
        for (const auto& file : filesIn(root_.parent_path() / "game", ending)) {
            const std::string content = readFile(file).value_or("");
            for (std::sregex_iterator at(content.begin(), content.end(), asked), end; at != end; ++at)
                if (const std::string id = (*at)[1]; !texts_.contains(id))
                    tell(file,
                         1 + static_cast<int>(std::count(content.begin(), content.begin() + at->position(), '\n')),
                         "there is no text '" + id + "'");
        }
}

/// Panels that code can open.
void Checker::checkPanels() {
    const auto file = root_.parent_path() / "game/ui/UIType.cpp";
    const std::string content = readFile(file).value_or("");
    for (const PanelKind& kind : panelKinds()) {
        const std::string name(kind.panelTemplate);
        const bool isThere = !name.empty() && Assets().find("UIPanels/" + name, endings);
        if (isThere == kind.isMade) continue;
        const auto line =
            content.begin() + static_cast<std::ptrdiff_t>(content.find("<" + std::string(kind.name) + ">"));
        tell(file, 1 + static_cast<int>(std::count(content.begin(), line, '\n')),
             isThere ? "the panel '" + name + "' is there, but marked as still to come"
                     : "there is no template 'UIPanels/" + name + "'");
    }
}
