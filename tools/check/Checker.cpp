/*
 * Compares what templates, clips, tables and code refer to with what exists, and collects a
 * Problem for each mismatch. Templates are walked from the top down, with the chain of objects
 * above the current one at hand, so that relative paths and actions can be resolved. On the way,
 * the names of clips and the paths of children are gathered in sets, which later checks look up
 * through isMade. Whether an object offers what a field needs is tried out on a real object in the
 * world of the running Game.
 */
#include "tools/check/Checker.h"

#include <algorithm>
#include <optional>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"
#include "engine/base/TypeName.h"
#include "engine/draw/Atlas.h"
#include "engine/motion/Clips.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "game/ui/UIManager.h"
#include "tools/check/CodeNames.h"

static constexpr std::string_view xml = ".xml";

// The order matters: templates name clips, so clips_ must be filled first, and code names clips
// and paths, so checkCode has to follow both. The result is moved out, so a Checker serves for one
// run.
std::vector<Problem> Checker::check() {
    tables_.check();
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

// Templates

void Checker::checkTemplates() {
    for (const auto& file : filesIn(root_, xml)) {
        // Clips have a format of their own, which checkClips reads.
        if (file.parent_path().filename() == "clips") continue;
        const auto read = Template::read(file, problems_);
        if (!read) continue;
        // The actions of a reusable piece may belong to the panel that it becomes a part of.
        const std::filesystem::path folder = *std::filesystem::relative(file, root_).begin();
        // The first part of the relative path decides, at whatever depth the file lies:
        // prefab/a/b.xml gives "prefab".
        isPiece_ = folder == "prefab";
        if (file.parent_path().filename() == "scenes") {
            // A scene may have several objects at the top. A nameless node above them makes them
            // siblings, so that paths can lead from one to another.
            const Template::Node world{.children = read->nodes()};
            checkNode({&world});
        } else if (folder == "UIPanels") {
            // Works on a copy, to which OpenPanel is added so that its actions count as available
            // to everything in the panel.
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
    // Stores every ending of the path to this object, because code may start from any object above
    // it. For top, a, b, c these are "c", "b/c" and "a/b/c". The top itself is left out, since it
    // is nobody's child here.
    for (std::size_t above = line.size(); above-- > 1;)
        paths_.insert(path = std::string(line[above]->name) + (path.empty() ? "" : "/") + path);
    for (const Template::ComponentData& data : line.back()->components) {
        for (const auto& setting : data.settings) checkSetting(line, *setting);
        for (const Field& child : data.type->fields.children) checkChild(line, data, child);
    }
    for (const Template::Node& child : line.back()->children) {
        // Each child gets its own copy of the line, so siblings do not see each other in it.
        Line below = line;
        below.push_back(&child);
        checkNode(below);
    }
}

/// Whether a component on one of these objects has that action.
static bool canDo(std::span<const Template::Node* const> line, std::string_view action) {
    // Looks at the object itself and at all those above it, up to the top of the template.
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
    // Each "../" drops the last object of the line. From top, a, b the path "../c" looks for c in
    // a, while "../../../c" runs out of objects and gets no answer.
    for (; path.starts_with("../"); path.remove_prefix(3)) {
        line = line.first(line.size() - 1);
        if (line.empty()) return std::nullopt;
    }
    const Template::Node* at = path.starts_with('/') ? line.front() : line.back();
    if (path.starts_with('/')) path.remove_prefix(1);
    // Nothing is left of a path such as "../" or "/", which means the object reached so far.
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
    // Only the components of the node itself are added, without their settings or children, which
    // is enough to ask the field for its target. The answer must be taken before the object is
    // destroyed.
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
        case Names::text: return tables_.hasText(name);
        case Names::sound: return Assets().find("Sound/" + name, ".ogg").has_value();
        case Names::asset: return Assets().find(name, xml).has_value();
        case Names::clip: return clips_.contains(name);
        // Code does not reveal where a path starts, so it suffices that some object of a template
        // has such a child. A path that starts with a dot is accepted unseen.
        case Names::path: return name.starts_with('.') || paths_.contains(name);
        default: return true;
    }
}

// The kind serves as an index, so the words must stay in the order of Names.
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
        // Within a piece, an action that is not found proves nothing, so it is not looked up.
        if (!isPiece_ && !canDo(line, text)) missing("action", text);
    } else if (kind == Names::path) {
        // Three outcomes: no answer is passed over in silence, null means that the object is
        // missing, and an object that does not suit lacks the wanted type.
        if (const auto found = follow(line, text); found && !*found)
            missing("object at", text);
        else if (found && !suits(**found, *setting.field))
            missing(typeName(*setting.field->target) + " at", text);
    } else {
        // A setting can list several names: "a, b" is looked up as "a" and as "b".
        for (std::string_view name : split(text, ','))
            if (!isMade(kind, std::string(trimmed(name)))) missing(wordFor(kind), trimmed(name));
    }
}

/// Checks that a template has a part that the code of one of its components needs.
void Checker::checkChild(const Line& line, const Template::ComponentData& data, const Field& child) {
    // The line consists of this object alone. A path that leads above it therefore gets no answer,
    // which counts as a missing object here, unlike in checkSetting.
    const auto found = follow(std::span(&line.back(), 1), child.name);
    if (found && *found && suits(**found, child)) return;
    const std::string wanted = found && *found ? typeName(*child.target) : "object";
    tell(*data.file, data.line,
         "there is no " + wanted + " at '" + std::string(child.name) + "' for <" + std::string(data.type->name) +
             ">, which wants it at " + child.place());
}

void Checker::checkClips() {
    for (const auto& file : filesIn(root_ / "clips", xml))
        for (const ClipSet::Clip& clip : ClipSet::read(file, problems_).clips) clips_.emplace(clip.name);
}

// Code

void Checker::checkCode() {
    // Expects the folder of the code next to that of the assets. A name from a table is told at
    // its cell, not at the code that uses the table.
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
        if (name.empty() || Assets().find("UIPanels/" + name, xml)) continue;
        const auto line =
            content.begin() + static_cast<std::ptrdiff_t>(content.find("<" + std::string(kind.name) + ">"));
        tell(file, 1 + static_cast<int>(std::count(content.begin(), line, '\n')),
             "there is no template 'UIPanels/" + name + "'");
    }
}

void Checker::checkRooms() {
    for (const auto& [folder, ending] : {std::pair("UIPanels", ".xml"), std::pair("Sound", ".ogg")}) {
        // Starts afresh for each folder, so a panel and a sound may share a name. As the files
        // come sorted, the first of two namesakes is accepted and the later one is told.
        std::set<std::string> known;
        for (const auto& file : filesIn(root_ / folder, ending))
            if (!known.insert(file.stem()).second) tell(file, 1, "there is another " + file.filename().string());
    }
}
