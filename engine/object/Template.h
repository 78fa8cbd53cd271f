#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Object.h"

/// A fault in an asset, and where to find it.
struct Problem {
    std::string file;
    int line = 0;
    std::string message;
    std::string text() const { return file + ":" + std::to_string(line) + ": " + message; }
};

/// An asset such as `assets/prefab/Signpost.xml`, read once and ready to be copied:
///
///     <object name="Signpost" tag="Sign">                          an object; it may also have position,
///                                                                  rotation, scale, alpha and active
///         <sphere radius="2.5" trigger="yes"/>                     a component with its fields
///         <object name="bubble" position="0 1.4 0" active="no"/>   a child
///         <label name="text" position="0 2 0" size="22"/>          short for a child with a component
///         <object name="post" template="prefab/Post">              a copy of another template as a child…
///             <at path="board/text"><label text="hello"/></at>     …with changes below it
///         </object>
///     </object>
///
/// In a copy and in an `at`, naming a component that is there already only changes the given fields.
class Template {
public:
    struct Setting {
        const Field* field;
        Field::Value value;
        std::string text;
        std::shared_ptr<const std::string> file;  // where it is written
        int line;
    };
    struct ComponentData {
        const ComponentType* type;
        std::vector<std::shared_ptr<const Setting>> settings;  // shared by all copies
        std::shared_ptr<const std::string> file;               // where it was written first
        int line;
    };
    struct Node {
        std::string name, tag;
        vec3 position{0}, angles{0}, scale{1};
        float alpha = 1;
        bool active = true;
        bool survives = false;
        std::vector<ComponentData> components;
        std::vector<Node> children;
    };

    /// Reads an asset; anything invalid is left out and reported in `problems`.
    static std::unique_ptr<Template> read(const std::filesystem::path& file, std::vector<Problem>& problems);

    /// A new copy: at that place in its parent, not turned, active, named after the template with "(Clone)".
    Object& copy(World& world, Object* parent = nullptr, vec3 place = vec3(0)) const;
    /// The objects of a scene, exactly as written.
    void copyScene(World& world) const;

    const std::vector<Node>& nodes() const { return nodes_; }

private:
    class Copying;
    std::vector<Node> nodes_;  // one, or all those of a scene
};

/// All templates of the game, each read once, by their paths without extension:
/// `templates.copy("prefab/Signpost"_template)`.
class Templates {
public:
    /// None when there is no such template; that is reported once.
    const Template* find(TemplateName path);
    /// The same, but only if it was read before.
    const Template* known(std::string_view path) const;
    /// The template in that file, which is read unless it was before. None while it is still being read: it contains
    /// itself.
    const Template* read(std::string_view path, const std::filesystem::path& file);
    /// The copy is made at its place, so that its components find it there from the start.
    Object* copy(TemplateName path, Object* parent = nullptr, vec3 place = vec3(0));

private:
    std::map<std::string, std::unique_ptr<Template>, std::less<>> all_;
};
