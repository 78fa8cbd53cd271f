/*
 * Turns XML assets into trees of nodes, and these into live objects. `Templates` keeps one entry
 * for each path and has a `Reader` fill it, which in turn asks `Templates` for the templates that
 * its file refers to. Nodes hold field values that are already read, while references to other
 * objects are followed by their text in each copy. Copying therefore takes two passes: `add`
 * creates the objects and gives them plain values, then `finish` resolves the references and wakes
 * the components. `finish` must come once, after the last `add`.
 */
#include "engine/object/Template.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/Assets.h"
#include "engine/base/TypeName.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

namespace {

/// Turns one XML file into nodes.
class Reader {
public:
    Reader(const std::filesystem::path& file, std::vector<Problem>& problems)
        : file_(std::make_shared<std::string>(file.string())), problems_(problems) {}

    std::vector<Template::Node> read() {
        const auto content = readFile(*file_);
        if (!content) {
            problems_.push_back({*file_, 0, "cannot be read"});
            return {};
        }
        text_ = *content;
        pugi::xml_document document;
        if (const auto result = document.load_buffer(text_.data(), text_.size()); !result) {
            problems_.push_back({*file_, lineAt(result.offset), result.description()});
            return {};
        }
        const pugi::xml_node top = document.document_element();
        std::vector<Template::Node> nodes;
        if (std::string_view(top.name()) == "scene") {
            Template::Node scene;
            // `this->` is needed because the local `content` hides the method. The scene is read
            // like an object, so that named components become children as usual; only its children
            // are kept, and attributes of <scene> itself are not looked at.
            this->content(scene, top);
            if (!scene.components.empty()) report(top, "a component of a scene needs a name, for an object of its own");
            if (scene.children.empty()) report(top, "a scene without objects");
            nodes = std::move(scene.children);
        } else if (std::string_view(top.name()) == "object") {
            nodes.push_back(object(top));
        } else {
            report(top, "a template begins with <object> or <scene>");
        }
        return nodes;
    }

private:
    /// Continues counting from the last position that was asked for, since positions are hardly ever asked for
    /// backwards.
    int lineAt(std::ptrdiff_t offset) {
        if (offset < counted_) counted_ = 0, line_ = 1;
        line_ += static_cast<int>(std::count(text_.begin() + counted_, text_.begin() + offset, '\n'));
        counted_ = offset;
        return line_;
    }
    // Reading goes on after a report, so one pass can name several faults.
    void report(const pugi::xml_node& at, const std::string& message) {
        problems_.push_back({*file_, lineAt(at.offset_debug()), message});
    }

    Template::Node object(const pugi::xml_node& xml) {
        Template::Node node;
        // The template's node comes first and is then changed, so what is written here wins, and
        // what is not, such as the name, stays as in the template.
        if (const auto base = xml.attribute("template")) node = nested(xml, base.value());
        change(node, xml, "template");
        return node;
    }

    Template::Node nested(const pugi::xml_node& xml, const std::string& path) {
        Templates& all = Game::current().part<Templates>();
        // Nothing is found either for a template that is still being read or that failed. `read`
        // then meets the existing entry and returns null as well, which ends the recursion of a
        // template that contains itself.
        const Template* found = all.known(path);
        if (!found) {
            const auto file = Game::current().part<Assets>().find(path, ".xml");
            found = file ? all.read(path, *file) : nullptr;
            if (!found)
                report(xml, file ? "template '" + path + "' contains itself or cannot be read"
                                 : "there is no template '" + path + "'");
        }
        // Of a scene only the first object is taken. After a failure an empty node stands in, so
        // that the attributes and children written here are still read and checked.
        return found ? found->nodes().front() : Template::Node();
    }

    /// Gives a node the attributes, components and children in the XML. The attribute `known` was read already.
    void change(Template::Node& node, const pugi::xml_node& xml, std::string_view known) {
        for (const pugi::xml_attribute one : xml.attributes())
            if (one.name() != known && !attribute(node, one.name(), one.value()))
                report(xml, "<" + std::string(xml.name()) + "> cannot have " + one.name() + "=\"" + one.value() + "\"");
        content(node, xml);
    }

    void content(Template::Node& node, const pugi::xml_node& xml) {
        // Elements apply in the order they are written: an <at> reaches only children that came
        // with the template or stand above it.
        for (const pugi::xml_node child : xml.children()) {
            const std::string_view name = child.name();
            if (child.type() != pugi::node_element) continue;
            if (name == "object")
                node.children.push_back(object(child));
            else if (name == "at")
                changeBelow(node, child);
            else if (child.attribute("name"))
                named(node, child);
            else
                component(node, child);
        }
    }

    /// A component with a name gets a child object of its own, which takes the attributes that belong to objects.
    void named(Template::Node& parent, const pugi::xml_node& xml) {
        Template::Node node;
        // The component goes first and takes the attributes; the elements inside it then belong to
        // the new object, not to the component.
        component(node, xml, &node);
        content(node, xml);
        parent.children.push_back(std::move(node));
    }

    // False both for a name that objects do not have and for a value that cannot be read.
    static bool attribute(Template::Node& node, std::string_view name, std::string_view value) {
        if (name == "name") return parse(value, node.name);
        if (name == "tag") return parse(value, node.tag);
        if (name == "active") return parse(value, node.active);
        if (name == "position") return parse(value, node.position) || parseFlat(value, node.position);
        if (name == "rotation") return parse(value, node.angles);
        if (name == "scale") return parse(value, node.scale);
        if (name == "alpha") return parse(value, node.alpha);
        if (name == "survives") return parse(value, node.survives);
        return false;
    }

    /// Reads "40 20": positions in the interface have no depth.
    static bool parseFlat(std::string_view value, vec3& out) {
        vec2 flat;
        if (!parse(value, flat)) return false;
        out = vec3(flat, 0);
        return true;
    }

    void changeBelow(Template::Node& node, const pugi::xml_node& xml) {
        Template::Node* target = &node;
        for (std::string_view name : split(xml.attribute("path").value(), '/')) {
            // If several children share a name, the first is taken. With the path "board/text",
            // the search goes on among the children of "board".
            const auto child = std::ranges::find(target->children, name, &Template::Node::name);
            if (child == target->children.end()) {
                report(xml, "there is no object at '" + std::string(xml.attribute("path").value()) + "'");
                return;
            }
            target = &*child;
        }
        change(*target, xml, "path");
    }

    /// If `object` is given, it takes the attributes that belong to objects.
    void component(Template::Node& node, const pugi::xml_node& xml, Template::Node* object = nullptr) {
        const ComponentType* type = ComponentType::named(xml.name());
        if (!type || !type->make) {
            report(xml, "unknown component <" + std::string(xml.name()) + ">");
            return;
        }
        // A node has at most one component of each type: a second <sphere> in the same object
        // changes the first instead of adding another.
        auto data = std::ranges::find(node.components, type, &Template::ComponentData::type);
        if (data == node.components.end())
            data = node.components.insert(data, {type, {}, file_, lineAt(xml.offset_debug())});
        // For a named component the object is asked first, so `alpha` goes to the object even if
        // the component has a field of that name. What the object does not accept is tried as a
        // field.
        for (const pugi::xml_attribute one : xml.attributes())
            if (!object || !attribute(*object, one.name(), one.value())) set(*data, xml, one);
        if (const pugi::xml_node inside = xml.find_child(isElement); inside && !object)
            report(inside, "<" + std::string(xml.name()) + "> needs a name before something can stand in it");
    }
    static bool isElement(const pugi::xml_node& node) { return node.type() == pugi::node_element; }

    void set(Template::ComponentData& data, const pugi::xml_node& xml, const pugi::xml_attribute& attribute) {
        const std::string name = attribute.name(), text = attribute.value();
        const auto field = std::ranges::find(data.type->fields, name, &Field::name);
        if (field == data.type->fields.end()) {
            const auto& known = data.type->fields;
            const std::string place = known.empty() ? "" : "; those it has are declared at " + known.front().place();
            report(xml, "<" + std::string(xml.name()) + "> has no field '" + name + "'" + place);
            return;
        }
        // Read once here, where the line is known for a report, and not again for each copy.
        auto value = field->read(text);
        if (!value) {
            report(xml, "'" + text + "' is no value for " + xml.name() + "." + name);
            return;
        }
        // The last value wins. Only this node's list changes, as the settings are shared and
        // constant: if a template has radius 2.5 and a nested copy says 4, the copy's list holds
        // just the 4 and the template keeps its 2.5.
        std::erase_if(data.settings, [&](const auto& old) { return old->field == &*field; });
        // The setting points into the type's list of fields, so a field must stay where it is in
        // memory as long as the template lives.
        data.settings.push_back(std::make_shared<const Template::Setting>(&*field, std::move(value), text, file_,
                                                                          lineAt(xml.offset_debug())));
    }

    // Shared with components and settings, which outlive the reader and name the file in later
    // faults.
    std::shared_ptr<const std::string> file_;
    std::string text_;
    std::vector<Problem>& problems_;
    // `line_` is always one more than the number of line breaks in the first `counted_` characters
    // of the text.
    std::ptrdiff_t counted_ = 0;
    int line_ = 1;
};

}  // namespace

/// Creates the objects of one copy. Their components' hooks are only called once all objects exist.
class Template::Copying {
public:
    explicit Copying(World& world) : world_(world) {}

    /// `top`: the topmost object of a copy, which is active and not turned whatever the template says.
    Object& add(const Node& node, Object* parent, bool top = false) {
        Object& object = world_.addObject(node.name, parent);
        // Stays set until `finish` has resolved the references of the whole copy.
        object.building_ = true;
        object.tag_ = node.tag;
        object.active_ = node.active || top;
        object.survives_ = node.survives;
        // The parent was made before, so its own value is already right. An active child of an
        // inactive parent is active but not shown.
        object.shown_ = object.active_ && (!parent || parent->shown_);
        Transform& transform = object.transform_;
        transform.setScale(node.scale);
        if (node.alpha != 1) transform.setAlpha(node.alpha);
        // Scale and alpha still come from the template; the position is set by `Template::copy`.
        if (!top) {
            transform.setPosition(node.position);
            if (node.angles != vec3(0)) transform.setAngles(node.angles);
        }
        objects_.push_back(&object);
        object.components_.reserve(node.components.size());
        for (const ComponentData& data : node.components) {
            Component& component = object.add(*data.type);
            components_.push_back(&component);
            for (const auto& setting : data.settings) {
                // Put off, since the path may lead to an object that does not exist yet, such as a
                // sibling further down in the file.
                if (setting->field->target)
                    paths_.push_back({&component, setting.get()});
                else
                    setting->field->give(component, setting->value.get());
            }
        }
        object.children_.reserve(node.children.size());
        // Children follow when the components of this object are complete, so both lists have
        // parents before their children.
        for (const Node& child : node.children) add(child, &object);
        return object;
    }

    /// Paths that begin with a slash start at `top`. A scene has none: there they begin with the name of a topmost
    /// object.
    void finish(const Object* top) {
        for (const auto& [component, setting] : paths_) {
            const Field& field = *setting->field;
            const Object* found = follow(component->object(), top, setting->text);
            const void* target = found ? field.targetAt(*found) : nullptr;
            // An empty path that leads nowhere is no fault; the field is simply given null. After
            // a fault it is given null too.
            if (!target && !setting->text.empty()) {
                // Tells apart a path that leads to no object from one whose object lacks the
                // wanted component.
                const std::string wanted = found ? typeName(*field.target) : "object";
                const std::string message = "there is no " + wanted + " at '" + setting->text + "'";
                fault(Problem{*setting->file, setting->line, message}.text());
            }
            field.give(*component, target);
        }
        for (Component* component : components_) component->takeChildren();
        for (Object* object : objects_) object->building_ = false;
        // Last of all, so that hooks find the fields given and no object of the copy still marked
        // as being built.
        Object::wake(components_);
    }

private:
    struct Path {
        Component* component;
        const Setting* setting;
    };

    // Each "../" goes up one parent and follows the rest from there: "../../post" is a child of
    // the grandparent, and "../." the parent itself. From a topmost object, "../lamp" is looked up
    // in the world. In a copy "/" alone is its top, and "/board/text" is searched below it. Going
    // up can also leave the copy, into the objects it was placed in.
    const Object* follow(const Object& from, const Object* top, std::string_view path) const {
        if (path == ".") return &from;
        if (path.starts_with("../")) {
            path.remove_prefix(3);
            return from.parent() ? follow(*from.parent(), top, path) : world_.find(path);
        }
        if (!path.starts_with('/')) return from.child(path);
        path.remove_prefix(1);
        return top ? path.empty() ? top : top->child(path) : world_.find(path);
    }

    World& world_;
    std::vector<Object*> objects_;
    std::vector<Component*> components_;
    std::vector<Path> paths_;
};

std::unique_ptr<Template> Template::read(const std::filesystem::path& file, std::vector<Problem>& problems) {
    auto made = std::make_unique<Template>();
    made->nodes_ = Reader(file, problems).read();
    // An empty list becomes null, so a template always has a first node, which `copy` and
    // `Reader::nested` take without asking.
    return made->nodes_.empty() ? nullptr : std::move(made);
}

Object& Template::copy(World& world, Object* parent, vec3 place) const {
    Copying copying(world);
    const Node& node = nodes_.front();
    Object& object = copying.add(node, parent, true);
    // Name and place are set before `finish`, so that hooks find the final ones.
    object.setName(node.name + "(Clone)");
    object.transform().setPosition(place);
    copying.finish(&object);
    return object;
}

void Template::copyScene(World& world) const {
    Copying copying(world);
    // All topmost objects are added before the one `finish`, so they can refer to each other in
    // either direction.
    for (const Node& node : nodes_) copying.add(node, nullptr);
    copying.finish(nullptr);
}

const Template* Templates::known(std::string_view path) const {
    const auto known = all_.find(path);
    return known == all_.end() ? nullptr : known->second.get();
}

const Template* Templates::find(TemplateName path) {
    // An entry may be null, from an earlier failure or while its file is being read; it is
    // returned as it is, without another attempt.
    if (const auto known = all_.find(path); known != all_.end()) return known->second.get();
    if (const auto file = Game::current().part<Assets>().find(path, ".xml")) return read(path, *file);
    fault("there is no template '" + std::string(path) + "'");
    // The empty entry remembers the failure, so the next search ends above without a fault.
    all_.try_emplace(std::string(path));
    return nullptr;
}

const Template* Templates::read(std::string_view path, const std::filesystem::path& file) {
    // The entry is made before the file is read, which lets a template that contains itself be
    // noticed. Nested templates add entries of their own meanwhile; `made` stays valid because
    // inserting into a std::map does not move the others.
    const auto [made, isNew] = all_.try_emplace(std::string(path));
    if (isNew) {
        std::vector<Problem> problems;
        made->second = Template::read(file, problems);
        // A nested template reports its own faults in its own call, so they come before those of
        // the file that refers to it.
        for (const Problem& problem : problems) fault(problem.text());
    }
    return made->second.get();
}

Object* Templates::copy(TemplateName path, Object* parent, vec3 place) {
    const Template* found = find(path);
    return found ? &found->copy(Game::current().world(), parent, place) : nullptr;
}
