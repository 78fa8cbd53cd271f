/*
 * Keeps the object tree consistent while objects are moved, switched, destroyed and given
 * components. Whether an object is shown is cached in each object, so a change is first marked
 * down the branch, and only then are components called. Destroying works the same way: the whole
 * branch is marked dead before any component is ended, and the world's dead list receives its top
 * object.
 */
#include "engine/object/Object.h"

#include <algorithm>

#include "engine/object/World.h"

Object::Object(World& world, std::string_view name) : world_(world), name_(name) {}

Object::~Object() = default;

std::vector<Object*>& Object::siblings() const { return parent_ ? parent_->children_ : world_.roots_; }

static Object* byName(std::span<Object* const> objects, std::string_view name) {
    const auto found = std::ranges::find(objects, name, [](Object* one) -> std::string_view { return one->name(); });
    return found == objects.end() ? nullptr : *found;
}

Object* Object::child(std::string_view path) const {
    const auto end = path.find('/');
    Object* found = byName(children_, path.substr(0, end));
    return found && end != std::string_view::npos ? found->child(path.substr(end + 1)) : found;
}

Object& Object::at(std::string_view path) const {
    Object* found = child(path);
    if (!found) tellMissing(*this, path, typeid(Object));
    return *found;
}

Object& Object::addChild(std::string_view name) { return world_.addObject(name, this); }

void Object::setParent(Object* parent, bool keepWorldPose) {
    if (parent == parent_ || !isAlive()) return;
    for (const Object* above = parent; above; above = above->parent_)
        if (above == this) return;  // it cannot be below itself
    // The world pose depends on the parent, so it is read before the parent changes.
    const vec3 position = transform_.worldPosition();
    const quat rotation = transform_.worldRotation();
    const vec3 scale = transform_.worldScale();
    std::erase(siblings(), this);
    parent_ = parent;
    siblings().push_back(this);
    transform_.touch();
    if (keepWorldPose) {
        transform_.setWorldPosition(position);
        transform_.setWorldRotation(rotation);
        // The local scale is the wanted world scale divided by the parent's: 3 under a parent of 2
        // gives 1.5. The lower bound prevents a division by zero.
        transform_.setScale(parent ? scale / glm::max(parent->transform_.worldScale(), vec3(1e-6f)) : scale);
    }
    refreshShown();
    tellReparented();
}

void Object::tellReparented() {
    // Counting by index still works if a hook adds a component and the vector reallocates.
    for (std::size_t i = 0; i < components_.size(); ++i)
        if (components_[i]->isRunning()) components_[i]->onReparent();
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->tellReparented();
}

int Object::siblingIndex() const {
    const auto& all = siblings();
    return static_cast<int>(std::ranges::find(all, this) - all.begin());
}

void Object::setSiblingIndex(int index) {
    if (!isAlive()) return;
    auto& all = siblings();
    std::erase(all, this);
    // The index counts without this object, which was just taken out: moving A to 1 in A, B, C
    // gives B, A, C. Too large an index puts it last.
    all.insert(all.begin() + std::clamp(index, 0, static_cast<int>(all.size())), this);
    tellReparented();
}

void Object::destroyChildren() {
    // Works on a copy, because destroying a child erases it from the list of children.
    const auto children = children_;
    for (Object* child : children) child->destroy();
}

std::string Object::path() const { return parent_ ? parent_->path() + "/" + name_ : name_; }

void Object::setActive(bool active) {
    if (active == active_) return;
    active_ = active;
    refreshShown();
}

void Object::refreshShown() {
    if (building_) return;
    std::vector<Component*> changed;
    markShown(changed);
    wake(changed);
}

void Object::markShown(std::vector<Component*>& changed) {
    const bool shown = active_ && (!parent_ || parent_->shown_);
    // If the result is unchanged, nothing below can change either, so the walk stops here. A child
    // that is itself switched off therefore stays hidden when its parent is shown.
    if (shown == shown_) return;
    shown_ = shown;
    for (const auto& component : components_) changed.push_back(component.get());
    for (Object* child : children_) child->markShown(changed);
}

void Object::wake(const std::vector<Component*>& components) {
    // Every component of the batch is created before the first one settles. The conditions are
    // tested at each turn, since an earlier call may have destroyed or hidden a later component's
    // object.
    for (Component* component : components)
        if (component->isAlive() && component->object_->shown_) component->create();
    for (Component* component : components)
        if (component->isAlive()) component->settle();
}

void Object::destroy() {
    if (!isAlive()) return;
    std::erase(siblings(), this);
    markDead();
    // Descendants stay attached to this object and are already dead, so a destroy call on one of
    // them returns at once.
    world_.dead_.push_back(this);
    endComponents();
}

void Object::markDead() {
    die();
    for (const auto& component : components_) component->die();
    for (Object* child : children_) child->markDead();
}

void Object::endComponents() {
    for (std::size_t i = 0; i < components_.size(); ++i) components_[i]->end();
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->endComponents();
}

Component& Object::add(const ComponentType& type, std::unique_ptr<Component> component) {
    Component& added = *component;
    added.object_ = this;
    added.type_ = &type;
    components_.push_back(std::move(component));
    // During building the component is only stored; taking children, creating and settling are
    // left out.
    if (building_) return added;
    added.takeChildren();
    if (shown_) added.create();
    added.settle();
    return added;
}
