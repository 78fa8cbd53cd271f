#include "tools/check/Checker.h"

#include <optional>
#include <regex>

#include "engine/base/Assets.h"
#include "engine/base/Letters.h"
#include "engine/base/Parse.h"
#include "engine/base/TypeName.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/text/Font.h"
#include "engine/motion/Clips.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "game/activities/Festival.h"
#include "game/data/ActivityConstant.h"
#include "game/data/skills/LoadSkill.h"
#include "game/hero/skills/SkillEffect.h"
#include "game/ui/UIManager.h"
#include "tools/check/CodeNames.h"

namespace {

constexpr std::string_view endings = ".xml";

struct Language {
    std::string_view column, font;
};
constexpr Language languages[]{
    {"ChineseSimplified", "zh_cn"},  {"English", "en"},  {"Portuguese", "pt"}, {"Spanish", "es"}, {"Russian", "ru"},
    {"ChineseTraditional", "zh_tw"}, {"Japanese", "ja"}, {"Korean", "ko"}};

/// Whether a cell contains a value of that kind. An empty one stands for the default.
bool isOf(std::string_view kind, const std::string& cell) {
    static const std::regex whole("-?[0-9]+"), real("-?[0-9]+(\\.[0-9]+)?"), list("-?[0-9]+([;.]-?[0-9]+)*");
    if (cell.empty() || kind.empty() || kind == "text") return true;
    if (kind == "template") return Assets().find(cell, endings).has_value();
    if (kind == "sound") return Assets().find("Sound/" + cell, ".ogg").has_value();
    if (kind == "component") return ComponentType::named(cell) != nullptr;
    return std::regex_match(cell, kind == "int" ? whole : kind == "real" ? real : list);
}

/// A column whose numbers are rows of another table.
struct Reference {
    std::string_view table, column, to, known;
};
constexpr Reference references[]{
    {"integral_config", "exchangePropId", "prop_config", "propId"},
    {"integral_config", "propId", "prop_config", "propId"},
    {"box_config", "propId", "prop_config", "propId"},
    {"box_config", "boxType", "box_limit_config", "boxId"},
    {"box_limit_config", "boxId", "box_config", "boxType"},  // every box has something in it
    {"skin_piece_config", "pieceId", "prop_config", "propId"},
    {"skin_piece_config", "skinId", "skin", "id"},
    {"hero_skin_config", "hero", "skin", "id"},
    {"skill", "ContentID", "skillcontent", "id"},
    {"pet", "type", "skill", "type"},
};

/// The placeholders in a text, "{0}" and the like, in order.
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
    checkSkills();
    checkClips();
    checkTemplates();
    checkCode();
    checkPanels();
    checkRooms();
    return std::move(problems_);
}

void Checker::tell(const std::filesystem::path& file, int line, std::string message) {
    // A fault in a template is found again in every template that uses it.
    const bool isTold = std::ranges::any_of(
        problems_, [&](const Problem& one) { return one.file == file && one.line == line && one.message == message; });
    if (!isTold) problems_.push_back({file.string(), line, std::move(message)});
}

// Tables

void Checker::readTexts() {
    const Sheet table(root_ / "CSV/language.tsv");
    const int id = table.column("id");
    for (std::size_t i = table.headerLines(); i + 1 < table.lines.size(); ++i) {
        const auto& cells = table.lines[i];
        if (static_cast<int>(cells.size()) > id && !texts_.insert(cells[id]).second)
            tell(table.file, static_cast<int>(i) + 1, "the text '" + cells[id] + "' is there twice");
    }
}

void Checker::checkTables() {
    for (const auto& file : filesIn(root_ / "CSV", ".tsv")) {
        Sheet table(file);
        if (table.lines.back() != std::vector<std::string>{""})
            tell(file, static_cast<int>(table.lines.size()), "the last line has no line feed, so the game loses it");
        else
            table.lines.pop_back();
        if (table.lines.size() < 2) tell(file, 1, "the table has no rows");
        checkKinds(table);
        if (file.stem() == "language") checkTexts(table);
    }
    checkReferences();
    checkProps();
    checkFestivals();
}

void Checker::checkReferences() {
    for (const Reference& one : references) {
        const auto read = [this](std::string_view name) { return Sheet(root_ / "CSV" / (std::string(name) + ".tsv")); };
        const Sheet table = read(one.table), other = read(one.to);
        const int column = table.column(one.column), key = other.column(one.known);
        std::set<std::string> known;
        for (std::size_t i = other.headerLines(); i + 1 < other.lines.size(); ++i) known.insert(other.cell(i, key));
        for (std::size_t i = table.headerLines(); i + 1 < table.lines.size(); ++i)
            if (const std::string number = table.cell(i, column); !number.empty() && !known.contains(number))
                tell(table.file, static_cast<int>(i) + 1,
                     std::string(one.column) + " " + number + " has no row in " + std::string(one.to));
    }
}

/// Whatever a player is given arrives with its name. Heroes have theirs elsewhere.
void Checker::checkProps() {
    const Sheet props(root_ / "CSV/prop_config.tsv");
    const int id = props.column("propId"), type = props.column("propType");
    for (std::size_t i = props.headerLines(); i + 1 < props.lines.size(); ++i) {
        const std::string name = "exchange_item_" + props.cell(i, id);
        if (props.cell(i, type) != std::to_string(ActivityConstant::SKIN_ROLE_TYPE) && !texts_.contains(name))
            tell(props.file, static_cast<int>(i) + 1, "there is no text '" + name + "'");
    }
}

/// Goods and eggs of a festival that the code does not know would appear as those of the weekend.
void Checker::checkFestivals() {
    for (const auto& [name, column] :
         {std::pair("integral_config", "activityType"), std::pair("box_limit_config", "boxId")}) {
        const Sheet table(root_ / "CSV" / (std::string(name) + ".tsv"));
        for (std::size_t i = table.headerLines(); i + 1 < table.lines.size(); ++i)
            if (const std::string number = table.cell(i, table.column(column));
                !Festival::find(std::atoi(number.c_str())))
                tell(table.file, static_cast<int>(i) + 1,
                     std::string(column) + " " + number + " has no row in game/activities/Festival.cpp");
    }
}

/// Every skill must do something: its row says what, or there is code that uses its name.
void Checker::checkSkills() {
    const auto names = root_.parent_path() / "game/data/skills/ESkillType.h";
    std::string code;
    for (const char* ending : {".h", ".cpp"})
        for (const auto& file : filesIn(root_.parent_path() / "game", ending))
            if (file != names) code += readFile(file).value_or("");
    std::set<int> known;
    static const std::regex numbered("(\\w+) = (\\d+)");
    const std::string list = readFile(names).value_or("");
    for (std::sregex_iterator one(list.begin(), list.end(), numbered), end; one != end; ++one)
        if (code.find((*one)[1].str()) != code.npos) known.insert(std::stoi((*one)[2]));

    const auto factors = [](const SkillData& skill) {
        return std::tie(skill.ModiHit, skill.ModiDefence, skill.ModiSpeed, skill.ModiDistance, skill.ModiArrowSpeed,
                        skill.ModiHitInter, skill.ModiHP, skill.repel, skill.arrowScale);
    };
    const SkillData neutral;
    const Sheet table(root_ / "CSV/skill.tsv");
    for (std::size_t i = table.headerLines(); i + 1 < table.lines.size(); ++i) {
        const int number = std::atoi(table.cell(i, table.column("type")).c_str());
        const auto row = LoadSkill::shippedSkills().find(number);
        const auto tellOf = [&](const char* fault) {
            tell(table.file, static_cast<int>(i) + 1, "skill " + std::to_string(number) + fault);
        };
        if (row == LoadSkill::shippedSkills().end())
            tellOf(" is left out by the game");
        else if (!known.contains(number) && !isReSpin(number) && !SkillEffect::of(number) &&
                 factors(row->second) == factors(neutral))
            tellOf(" does nothing: no factor in its row, and no code that knows it");
    }
}

void Checker::checkKinds(const Sheet& table) {
    const auto& names = table.lines.front();
    const auto kinds = table.tellsKinds() ? table.lines[Sheet::kindLine] : std::vector<std::string>();
    const bool isList = names.size() == 1;  // a list of words, any number of them in a line
    for (std::size_t i = table.headerLines(); i < table.lines.size(); ++i) {
        const auto& cells = table.lines[i];
        const int line = static_cast<int>(i) + 1;
        if (cells.size() != names.size() && !isList)
            tell(table.file, line, std::to_string(cells.size()) + " cells instead of " + std::to_string(names.size()));
        for (std::size_t c = 0; c < std::min(cells.size(), kinds.size()); ++c)
            if (!isOf(kinds[c], cells[c])) tell(table.file, line, names[c] + " is no " + kinds[c] + ": " + cells[c]);
    }
}

void Checker::checkTexts(const Sheet& table) {
    const int english = table.column("English");
    for (std::size_t i = table.headerLines(); i < table.lines.size(); ++i) {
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

void Checker::checkGlyphs(std::string_view text, std::string_view language, const Sheet& table, int line) {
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
        // The actions of a reusable piece may belong to the panel that it becomes a part of.
        const std::filesystem::path folder = *std::filesystem::relative(file, root_).begin();
        isPiece_ = folder == "prefab";
        if (file.parent_path().filename() == "scenes") {
            const Template::Node world{.children = read->nodes()};
            checkNode({&world});
        } else if (folder == "UIPanels") {
            Template::Node panel = read->nodes().front();
            panel.components.push_back({&typeOf<OpenPanel>(), {}});
            checkNode({&panel});
        } else {
            checkNode({&read->nodes().front()});
        }
    }
}

void Checker::checkNode(const Line& line) {
    std::string path;
    for (std::size_t above = line.size(); above-- > 1;)
        paths_.insert(path = std::string(line[above]->name) + (path.empty() ? "" : "/") + path);
    for (const Template::ComponentData& data : line.back()->components) {
        for (const auto& setting : data.settings) checkSetting(line, *setting);
        for (const Field& child : data.type->fields.children) checkChild(line, data, child);
    }
    for (const Template::Node& child : line.back()->children) {
        Line below = line;
        below.push_back(&child);
        checkNode(below);
    }
}

/// Whether a component on one of these objects has that action.
static bool canDo(std::span<const Template::Node* const> line, std::string_view action) {
    return std::ranges::any_of(line, [action](const Template::Node* node) {
        return std::ranges::any_of(node->components, [action](const Template::ComponentData& data) {
            return std::ranges::find(data.type->actions, action, &Action::name) != data.type->actions.end();
        });
    });
}

/// The object at a path that starts at the last object of the line; null if there is none. No answer if the path leads
/// above the first object, since what lies there is not known here.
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

/// Whether an object has what a field needs from the object that it refers to.
static bool suits(const Template::Node& node, const Field& field) {
    const FaultCatcher quiet;  // without their template, components miss their children
    Object& object = Game::current().world().addObject(node.name);
    object.hide();  // so that its components stay inactive
    for (const Template::ComponentData& data : node.components) object.add(*data.type);
    const bool suits = field.targetAt(object) != nullptr;
    object.destroy();
    return suits;
}

bool Checker::isMade(Names kind, const std::string& name) const {
    switch (kind) {
        case Names::picture: return Game::current().part<Atlas>().find(name);
        case Names::text: return texts_.contains(name);
        case Names::sound: return Assets().find("Sound/" + name, ".ogg").has_value();
        case Names::asset: return Assets().find(name, endings).has_value();
        case Names::clip: return clips_.contains(name);
        case Names::path: return name.starts_with('.') || paths_.contains(name);
        default: return true;
    }
}

static std::string_view wordFor(Names kind) {
    constexpr std::array words{"", "text", "picture", "sound", "template", "clip", "action", "object"};
    return words[static_cast<std::size_t>(kind)];
}

void Checker::checkSetting(const Line& line, const Template::Setting& setting) {
    const auto missing = [&](std::string_view what, std::string_view name) {
        tell(*setting.file, setting.line, "there is no " + std::string(what) + " '" + std::string(name) + "'");
    };
    const std::string& text = setting.text;
    const Names kind = setting.field->names;
    if (text.empty() || kind == Names::nothing) return;
    if (kind == Names::action) {
        if (!isPiece_ && !canDo(line, text)) missing("action", text);
    } else if (kind == Names::path) {
        if (const auto found = follow(line, text); found && !*found)
            missing("object at", text);
        else if (found && !suits(**found, *setting.field))
            missing(typeName(*setting.field->target) + " at", text);
    } else {
        for (std::string_view name : split(text, ','))
            if (!isMade(kind, std::string(trimmed(name)))) missing(wordFor(kind), trimmed(name));
    }
}

/// Checks that a template has a part that the code of one of its components needs.
void Checker::checkChild(const Line& line, const Template::ComponentData& data, const Field& child) {
    const auto found = follow(std::span(&line.back(), 1), child.name);
    if (found && *found && suits(**found, child)) return;
    const std::string wanted = found && *found ? typeName(*child.target) : "object";
    tell(*data.file, data.line,
         "there is no " + wanted + " at '" + std::string(child.name) + "' for <" + std::string(data.type->name) +
             ">, which wants it at " + child.place());
}

void Checker::checkClips() {
    for (const auto& file : filesIn(root_ / "clips", endings))
        for (const ClipSet::Clip& clip : ClipSet::read(file, problems_).clips) clips_.emplace(clip.name);
}

// Code

void Checker::checkCode() {
    for (const CodeName& one : namesInCode(root_.parent_path() / "game", root_ / "CSV", problems_))
        if (!isMade(one.kind, one.name))
            tell(one.file, one.line, "there is no " + std::string(wordFor(one.kind)) + " '" + one.name + "'");
}

/// Checks that every panel of the list has a template. `checkCode` looks after each `OwnPanel`.
void Checker::checkPanels() {
    const auto file = root_.parent_path() / "game/ui/UIType.cpp";
    const std::string content = readFile(file).value_or("");
    for (const PanelKind& kind : panelKinds().first(UI_Count)) {
        const std::string name(kind.panelTemplate);
        if (name.empty() || Assets().find("UIPanels/" + name, endings)) continue;
        const auto line =
            content.begin() + static_cast<std::ptrdiff_t>(content.find("<" + std::string(kind.name) + ">"));
        tell(file, 1 + static_cast<int>(std::count(content.begin(), line, '\n')),
             "there is no template 'UIPanels/" + name + "'");
    }
}

void Checker::checkRooms() {
    for (const auto& [folder, ending] : {std::pair("UIPanels", ".xml"), std::pair("Sound", ".ogg")}) {
        std::set<std::string> known;
        for (const auto& file : filesIn(root_ / folder, ending))
            if (!known.insert(file.stem()).second) tell(file, 1, "there is another " + file.filename().string());
    }
}
