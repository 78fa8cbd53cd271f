#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Component.h"
#include "engine/space/Transform.h"

class World;

/// A named thing in the tree of the world: it has a place, children, and components that give it looks and behaviour.
/// Look-ups return null when they find nothing.
class alignas(64) Object final : public Living {
public:
    Object(World& world, std::string_view name);
    ~Object();

    const std::string& name() const { return name_; }
    void setName(std::string_view name) { name_ = name; }
    const std::string& tag() const { return tag_; }
    void setTag(std::string_view tag) { tag_ = tag; }
    Transform& transform() { return transform_; }
    const Transform& transform() const { return transform_; }
    World& world() const { return world_; }

    // Family
    Object* parent() const { return parent_; }
    std::span<Object* const> children() const { return children_; }
    /// A child by its name, or an object further below by its path "a/b/c". Finds hidden ones, too.
    Object* child(std::string_view path) const;
    /// The object at a path that the template is sure to have: `object().at("frame").hide()`. If it is missing, this is
    /// reported and the program ends.
    Object& at(std::string_view path) const;
    Object& addChild(std::string_view name);
    /// Moves it under another parent (null: the top of the world), as its last child. Keeps its pose relative to the
    /// parent, or else its pose in the world.
    void setParent(Object* parent, bool keepWorldPose = false);
    int siblingIndex() const;
    void setSiblingIndex(int index);
    void destroyChildren();
    /// Slash-joined names from the top down to this object.
    std::string path() const;

    // Life
    void show() { setActive(true); }
    void hide() { setActive(false); }
    void setActive(bool active);
    /// Its own switch; `isShown` depends on the parents too.
    bool isActive() const { return active_; }
    bool isShown() const { return shown_; }
    /// Removes it from the tree and from all look-ups at once. Its memory is freed at the end of the frame.
    void destroy();
    /// Keeps it when another scene is loaded. For objects at the top of the world.
    void surviveLoads() { survives_ = true; }

    // Components
    template <class T>
    T& add() {
        return static_cast<T&>(add(typeOf<T>()));
    }
    Component& add(const ComponentType& type) { return add(type, type.make()); }
    template <class T>
    T* get() const;
    /// The same for a component: `object().at<Label>("frame/count").setNumber(3)`.
    template <class T>
    T& at(std::string_view path) const;
    template <class T>
    T* getInParents() const;  ///< this object first
    template <class T>
    T* getInChildren() const;  ///< this object first, then depth first, hidden ones included
    template <class T>
    std::vector<T*> allInChildren() const;
    std::span<const std::unique_ptr<Component>> components() const { return components_; }

private:
    friend class Component;
    friend class Template;
    friend class World;

    Component& add(const ComponentType& type, std::unique_ptr<Component> component);
    std::vector<Object*>& siblings() const;
    void refreshShown();  // after a switch or the parent changed
    void markShown(std::vector<Component*>& changed);
    void markDead();
    void endComponents();
    void tellReparented();
    static void wake(const std::vector<Component*>& components);

    World& world_;
    Transform transform_{*this};
    Object* parent_ = nullptr;
    std::vector<Object*> children_;  // the world owns them, and keeps the destroyed ones for the rest of the frame
    std::size_t place_ = 0;          // in the world's list
    std::vector<std::unique_ptr<Component>> components_;
    std::string name_;
    std::string tag_;
    bool active_ = true;
    bool shown_ = true;
    bool survives_ = false;
    bool building_ = false;  // still being copied from a template: no component is created yet
};

inline Transform& Component::transform() const { return object_->transform_; }

template <class T>
T* Object::get() const {
    for (const auto& component : components_)
        if (component->type_->info == &typeid(T)) return static_cast<T*>(component.get());
    if constexpr (!std::is_final_v<T>)
        for (const auto& component : components_)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
}

[[noreturn]] void tellMissing(const Object& object, std::string_view path, const std::type_info& type);

template <class T>
T& Object::at(std::string_view path) const {
    const Object* found = child(path);
    T* component = found ? found->get<T>() : nullptr;
    if (!component) tellMissing(*this, path, typeid(T));
    return *component;
}

template <class T>
T* Object::getInParents() const {
    for (const Object* object = this; object; object = object->parent_)
        if (T* found = object->get<T>()) return found;
    return nullptr;
}

template <class T>
T* Object::getInChildren() const {
    if (T* found = get<T>()) return found;
    for (const Object* child : children_)
        if (T* found = child->getInChildren<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Object::allInChildren() const {
    std::vector<T*> found;
    const auto visit = [&found](const auto& self, const Object& object) -> void {
        for (const auto& component : object.components_)
            if (auto* one = dynamic_cast<T*>(component.get())) found.push_back(one);
        for (const Object* child : object.children_) self(self, *child);
    };
    visit(visit, *this);
    return found;
}

template <class T>
const void* fields::targetAt(const Object& object) {
    if constexpr (std::same_as<T, Object>)
        return &object;
    else
        return object.get<T>();
}
